import type { SceneKey } from '#/core/router/scenes'
import { gateway } from './line'
import type { Element } from './phone'
import { visit } from './scenes'

/** Scenes without a retry button: the next press repeats the request, or the data is optional. */
const sparse: readonly SceneKey[] = [
  ...(['card', 'cardV2', 'basicInformation', 'itBasicInformation'] as const),
  ...(['resumeCenter', 'searchResume', 'publishInformation'] as const),
]

const isText = (child: unknown) => typeof child === 'string'
const textsOf = (page?: Element) =>
  page?.queryAll(({ children }) => children.some(isText)).map(({ children }) => children.filter(isText).join('')) ?? []

const pause = (time: number) => new Promise(done => setTimeout(done, time))

/** Waits until there are no requests and the texts are stable. */
const stillTexts = async (page: () => Element | undefined) => {
  let last: string[] = []
  for (let same = 0, turn = 0; same < 3 && turn < 200; turn++) {
    await pause(50)
    const now = textsOf(page())
    same = !gateway.answering && now.join() === last.join() ? same + 1 : 0
    last = now
  }
  return last
}

/**
 * Opens every scene of one side while the server is down and its gateway replies with an HTML page. Returns those that
 * do not recover after a press on 重新加载.
 */
export const deadEnds = async (...who: Parameters<typeof visit>) => {
  const { phone, own, open, pageOf } = await visit(...who)
  const found: string[] = []
  for (const key of own) {
    const { asked } = gateway
    const texts = () => stillTexts(() => pageOf(key))
    gateway.isAlone = true
    const back = open(key)
    let shown = await texts()
    gateway.isAlone = false
    if (/nginx|503/.test(shown.join())) found.push(`${key} shows the gateway's page`)
    if (shown.includes('重新加载')) {
      await phone.press('重新加载')
      shown = await texts()
    }
    back()
    if (gateway.asked === asked || sparse.includes(key)) continue
    const backAgain = open(key)
    const whole = await texts()
    backAgain()
    if (shown.join() !== whole.join()) {
      found.push(`${key} lacks ${whole.filter(text => !shown.includes(text)).slice(0, 5)}`)
    }
  }
  await phone.close()
  return found
}
