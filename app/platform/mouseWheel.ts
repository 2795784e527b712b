import type { onWheelStep as browser } from './mouseWheel.web'

/** A phone has no mouse wheel. */
export const onWheelStep: typeof browser = () => () => {}
