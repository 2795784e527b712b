type Photos = readonly string[]

/**
 * Resolves a conflict: the photos as they are edited here, with what a colleague has added or taken away since they were
 * opened. Where there is no room for all, the own new ones stay out: they can be chosen again.
 */
export const mergedPhotos = (opened: Photos, edited: Photos, latest: Photos, limit: number) => {
  const isGone = (id: string) => opened.includes(id) && !latest.includes(id)
  const added = latest.filter(id => !opened.includes(id) && !edited.includes(id))
  const kept = edited.filter(id => !isGone(id))
  const own = kept.filter(id => !opened.includes(id))
  const tooMany = new Set(own.slice(Math.max(0, limit - (kept.length - own.length) - added.length)))
  return { photos: [...kept.filter(id => !tooMany.has(id)), ...added], isCut: tooMany.size > 0 }
}
