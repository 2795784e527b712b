import type { NimSdk } from './imNim'

export const loadSdk = async (): Promise<NimSdk> => {
  try {
    const { default: sdk } = await import('@yxim/nim-web-sdk/dist/SDK/NIM_Web_SDK.js')
    return sdk
  } catch (cause) {
    throw new Error('The NIM SDK is not installed', { cause })
  }
}
