import type { loadSdk as phone } from './imSdk'

export const loadSdk: typeof phone = async () => {
  try {
    const { default: sdk } = await import('@yxim/nim-web-sdk/dist/SDK/NIM_Web_SDK.js')
    return sdk
  } catch (cause) {
    throw new Error('The NIM SDK is not installed', { cause })
  }
}
