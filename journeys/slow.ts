/** So much slower than this machine a phone's processor is taken to be. */
export const SLOWER = 4

/** Runs in the page. To whoever watches it, as journeys do, each line of its log costs much; a phone has nobody who does. */
export const silence = () => void Object.assign(console, { log() {} })
