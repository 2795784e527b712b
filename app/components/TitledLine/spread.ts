/** The labels stand under one another: blanks spread the short ones. */
export const spread = (first: string, last: string) => `${first} \u3000 ${last}`
