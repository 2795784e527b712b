/** Offers something to whoever tries the app out in a browser, as `kivo.…` in the page's console. */
export const byHand = (_offers: object) => {}
