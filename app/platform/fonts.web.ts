/** The page's stylesheet names the fonts, and the browser fetches what it needs of them. */
export const loadFonts = () => Promise.resolve()
