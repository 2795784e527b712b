/** "ビジネスレベル（N1相当）" as "N1相当", where there is no room for both. */
export const shortLevel = (text: string) => text.match(/（(.+)）$/)?.[1] ?? text
