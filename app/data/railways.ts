import { loadOnce } from './lazy.ts'

/**
 * Lazy tables of lines and stations, the largest part of the app's data: `const { StationTable } = await railways()`.
 */
export const railways = loadOnce(() => import('./places/railways.ts'))
