import { os } from '#/platform/os'

/** Where a phone on this machine finds the local service. An Android emulator knows its host as 10.0.2.2. */
export const localService = os === 'android' ? 'http://10.0.2.2:4000' : 'http://127.0.0.1:4000'
