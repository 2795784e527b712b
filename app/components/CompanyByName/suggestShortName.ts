/** A company's full name without its legal form and without blanks. */
export const suggestShortName = (name: string) => name.replace(/株式会社|\(株\)|（株）/g, '').replace(/\s/g, '')
