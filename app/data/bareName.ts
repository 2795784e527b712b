import { typedName } from './characters.ts'
import { withoutForm } from './companyName.ts'

/** What tells a company, however its name is typed. */
export const bareName = (name = '') => typedName(withoutForm(name))
