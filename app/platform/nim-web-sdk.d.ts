/** The SDK is there only where a deployment has installed it. */
declare module '@yxim/nim-web-sdk/dist/SDK/*' {
  const sdk: import('./imNim').NimSdk
  export default sdk
}
