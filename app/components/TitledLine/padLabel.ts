/** The labels stand under one another: blanks spread the short ones. */
export const padLabel = (first: string, last: string) => `${first} \u3000 ${last}`
