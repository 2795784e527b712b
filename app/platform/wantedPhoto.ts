/** What a form makes of the photos that are chosen for it. */
export interface Wanted {
  /** How many may be chosen at most. */
  limit?: number
  /** Cuts out a square and makes it this wide. */
  square?: number
  /** Wider pictures are made as wide as this. */
  maxWidth: number
  /** From 0 to 1. */
  quality: number
}

/** No canvas of an older iPhone holds more, and no small phone has the memory for it. */
export const LARGEST = 4096

/** A long screenshot has to stay wide enough to be read: it may be as high as the same memory allows. */
export const highest = ({ maxWidth }: Wanted) => Math.floor(LARGEST ** 2 / maxWidth)

/** Some albums let people choose more than they may: one too many tells the form so. */
export const mostOf = ({ limit = 1 }: Wanted) => (limit > 1 ? limit + 1 : 1)

/** What shows through a logo would turn black. Large pictures are seldom see-through, and would be slow to send. */
export const formatOf = ({ square }: Wanted, mime?: string) =>
  square !== undefined && mime === 'image/png' ? 'png' : 'jpeg'
