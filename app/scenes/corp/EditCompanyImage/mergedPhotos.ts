type Photos = readonly string[]

/** The photos as they are edited here, with what a colleague has added or taken away since they were opened. */
export const mergedPhotos = (opened: Photos, edited: Photos, latest: Photos, limit: number) => {
  const isGone = (id: string) => opened.includes(id) && !latest.includes(id)
  const added = latest.filter(id => !opened.includes(id) && !edited.includes(id))
  return [...edited.filter(id => !isGone(id)), ...added].slice(0, limit)
}
