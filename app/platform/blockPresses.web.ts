import type { blockPresses as phone } from './blockPresses'

const mark: object = { dataSet: { new: '' } }

/** The page's CSS uses this attribute: `box-only` would also keep a swipe from scrolling. */
export const blockPresses: typeof phone = style => ({ style, ...mark })
