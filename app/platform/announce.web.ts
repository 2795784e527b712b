import type { announce as phone } from './announce'

/** Time after which an announcement is removed, as screen readers would find it on the page later. */
const STAYS_MS = 5000

let emptying: ReturnType<typeof setTimeout>

/** Screen readers only announce additions to a live region that already exists. */
export const announce: typeof phone = text => {
  const region = document.getElementById('said')
  const line = document.createElement('div')
  line.textContent = text
  region?.append(line)
  clearTimeout(emptying)
  emptying = setTimeout(() => region?.replaceChildren(), STAYS_MS)
}
