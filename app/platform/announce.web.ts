import type { announce as phone } from './announce'

/** Whoever goes through the page later should not come upon what was said long ago. */
const STAYS_MS = 5000

let emptying: ReturnType<typeof setTimeout>

/** A screen reader hears what is added to a live region that has stood before. */
export const announce: typeof phone = text => {
  const region = document.getElementById('said')
  const line = document.createElement('div')
  line.textContent = text
  region?.append(line)
  clearTimeout(emptying)
  emptying = setTimeout(() => region?.replaceChildren(), STAYS_MS)
}
