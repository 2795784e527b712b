const zone = 9 * 3_600_000

/** A moment by the clocks of Japan: the day as "2026-03-04", the time as "23:30". */
export const inJapan = (moment: string | number = Date.now()) => {
  const written = new Date(new Date(moment).getTime() + zone).toISOString()
  return { day: written.slice(0, 10), clock: written.slice(11, 16) }
}
