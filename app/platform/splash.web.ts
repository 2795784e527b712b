import { loadOtherLetters } from './fonts.web'

/** The page itself carries the picture that shows until the first screen does. */
const boot = globalThis.document?.getElementById('boot')

/** By then the screen that follows the boot picture has been drawn. */
const FIRST_DRAWN = 100

export const splash = {
  show: () => boot?.removeAttribute('hidden'),
  hide: async () => {
    boot?.setAttribute('hidden', '')
    setTimeout(loadOtherLetters, FIRST_DRAWN)
  },
}
