import { loadOnce } from './lazy.ts'

/**
 * Lazy tables of lines and stations, the largest part of the app's data: `const { StationTable } = await railways()`.
 */
export const railways = loadOnce(() => import('./places/railways.ts'))

/** Lazy coordinates of the stations: larger than all their names, and few screens need them. */
export const coordinates = loadOnce(() => import('./places/coordinates.ts'))
