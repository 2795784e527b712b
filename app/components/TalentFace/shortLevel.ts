/** Shortens "ビジネスレベル（N1相当）" to "N1相当". */
export const shortLevel = (text: string) => text.match(/（(.+)）$/)?.[1] ?? text
