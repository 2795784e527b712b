type Photos = readonly string[]

/**
 * Resolves a conflict: applies a colleague's additions and removals since the page was opened to the edited photos.
 * Above the limit, one's own new photos are dropped: they can be picked again.
 */
export const mergedPhotos = (opened: Photos, edited: Photos, latest: Photos, limit: number) => {
  const isGone = (id: string) => opened.includes(id) && !latest.includes(id)
  const added = latest.filter(id => !opened.includes(id) && !edited.includes(id))
  const kept = edited.filter(id => !isGone(id))
  const own = kept.filter(id => !opened.includes(id))
  const tooMany = new Set(own.slice(Math.max(0, limit - (kept.length - own.length) - added.length)))
  return { photos: [...kept.filter(id => !tooMany.has(id)), ...added], isCut: tooMany.size > 0 }
}
