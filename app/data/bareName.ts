import { typedName } from './characters.ts'
import { withoutForm } from './companyName.ts'

/** Normalised name of a company, independent of the notation. */
export const bareName = (name = '') => typedName(withoutForm(name))
