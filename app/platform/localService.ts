import { os } from '#/platform/os'

/** Address of the local service on this machine; Android emulators use 10.0.2.2. */
export const localService = os === 'android' ? 'http://10.0.2.2:4000' : 'http://127.0.0.1:4000'
