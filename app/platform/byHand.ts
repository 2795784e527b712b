/** Offers something to whoever tries the app out in a browser, as `kivo.…` in the page's console. */
export const byHand = (offers: object) => {
  const page = globalThis as { kivo?: object }
  page.kivo = Object.assign(page.kivo ?? {}, offers)
}
