const legalForm = /株式会社|有限会社|合同会社|[(（][株有同][)）]|㈱|㈲/g

/** A company's name without its legal form, which people leave out, abbreviate or put at the other end. */
export const withoutForm = (name: string) => name.replace(legalForm, ' ').trim() || name

/** Whether two names may be of one company. */
export const isSameCompany = (name = '', other = '') => {
  const [one, two] = [name, other].map(text => withoutForm(text).normalize('NFKC').toLowerCase().replace(/\s/g, ''))
  return Boolean(one) && one === two
}
