import type * as phone from './blockPresses'

const mark: object = { dataSet: { new: '' } }

/** The page's CSS uses this attribute: `box-only` would also keep a swipe from scrolling. */
export const blockPresses: typeof phone.blockPresses = style => ({ style, ...mark })

export const isBlocked: typeof phone.isBlocked = ({ currentTarget }) =>
  currentTarget instanceof Element && currentTarget.closest('[data-new]') !== null
