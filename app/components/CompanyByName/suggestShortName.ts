/** Removes legal form and blanks from a company's full name. */
export const suggestShortName = (name: string) => name.replace(/株式会社|\(株\)|（株）/g, '').replace(/\s/g, '')
