const legalForm = /株式会社|有限会社|合同会社|[(（][株有同][)）]|㈱|㈲/g

/** Removes the legal form from a company's name: people omit, abbreviate or misplace it. */
export const withoutForm = (name: string) => name.replace(legalForm, ' ').trim() || name

/** Short name of a company; its full name if it has none. */
export const briefName = ({ shortName, name }: { shortName?: string; name?: string } = {}) => shortName || name || ''
