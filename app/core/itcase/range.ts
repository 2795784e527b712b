/** Text of a range with optional ends: A〜B, A〜, 〜B, or A if both are equal. */
export const openRange = (from: string, to: string) => (from === to ? from : `${from}〜${to}`)
