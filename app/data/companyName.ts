const legalForm = /株式会社|有限会社|合同会社|[(（][株有同][)）]|㈱|㈲/g

/** A company's name without its legal form, which people leave out, abbreviate or put at the other end. */
export const withoutForm = (name: string) => name.replace(legalForm, ' ').trim() || name

/** What a company is called in brief: not every one has chosen a short name. */
export const briefName = ({ shortName, name }: { shortName?: string; name?: string } = {}) => shortName || name || ''
