/** Requirements of a form for its photos. */
export interface PhotoRequirements {
  /** Maximum number of photos. */
  limit?: number
  /** Crops to a square of this width. */
  square?: number
  /** Wider pictures are scaled down to this width. */
  maxWidth: number
  /** JPEG quality from 0 to 1. */
  quality: number
}

/** Limit of the canvas on older iPhones, and of the memory on small phones. */
export const LARGEST = 4096

/** Maximum height: long screenshots stay wide enough to be readable within the same memory. */
export const highest = ({ maxWidth }: PhotoRequirements) => Math.floor(LARGEST ** 2 / maxWidth)

/** Allows one photo too many, since some albums ignore the limit: the form then shows a message. */
export const mostOf = ({ limit = 1 }: PhotoRequirements) => (limit > 1 ? limit + 1 : 1)

/** PNG for logos, whose transparent areas would turn black; JPEG for larger pictures, which are rarely transparent. */
export const formatOf = ({ square }: PhotoRequirements, mime?: string) =>
  square !== undefined && mime === 'image/png' ? 'png' : 'jpeg'
