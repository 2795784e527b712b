/** Creator of system entries. */
export const SYSTEM = '000000000000000000000001'

/** `type` of the positions for each kind of work. */
export const positionTypes = { employee: '0', arbeit: '1', itcase: '2' } as const
