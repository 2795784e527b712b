import type { Form } from './keptForms'

/** Where the sheet on which a text is written says what has been begun there, as a form that can be kept. */
export const sheetText: { begun?: () => Form | undefined } = {}
