/** The page's own styles name the letters of the first screens. */
export const loadFonts = () => Promise.resolve()

/** Those of all others: the browser fetches what it needs of them. */
export const loadOtherLetters = () => {
  if (document.getElementById('letters')) return
  const link = Object.assign(document.createElement('link'), {
    id: 'letters',
    rel: 'stylesheet',
    href: '/fonts/fonts.css',
  })
  document.head.append(link)
}
