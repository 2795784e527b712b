/** Pads short labels with blanks, so that all have the same width. */
export const padLabel = (first: string, last: string) => `${first} \u3000 ${last}`
