/** Midnight, where the device is, of the day so many days before the given moment. */
export const startOfDay = (now: number, daysBefore = 0) => {
  const day = new Date(now)
  return new Date(day.getFullYear(), day.getMonth(), day.getDate() - daysBefore).getTime()
}

/** How long ago something was. What lies on a later day was noted while the clock was wrong, and counts as long past. */
export const timeSince = (moment: number, now: number) => (moment < startOfDay(now, -1) ? now - moment : Infinity)
