import type { onNotch as browser } from './notch.web'

/** A phone has no mouse wheel. */
export const onNotch: typeof browser = () => () => {}
