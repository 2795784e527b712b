/** Two ends of a range in words, of which either may be missing: A〜B, A〜, 〜B, or A alone when both are equal. */
export const openRange = (from: string, to: string) => (from === to ? from : `${from}〜${to}`)
