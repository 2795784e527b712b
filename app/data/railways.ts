import { loadOnce } from './lazy.ts'

/**
 * The tables of lines and stations. They are the largest part of the app's data, so they load when a screen first asks:
 * `const { StationTable } = await railways()`.
 */
export const railways = loadOnce(() => import('./places/railways.ts'))
