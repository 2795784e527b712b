import type { BrowserContext } from 'playwright-core'
import { blockBanners } from './adBlocker.ts'
import { lockLater } from './phoneLock.ts'
import { type Dice, draw } from './seededRandom.ts'
import { delayReplies } from './throttling.ts'
import { simulateTranslator } from './translator.ts'

export interface Phone {
  os: 'ios' | 'android'
  /** Size of the page in points. */
  width: number
  height: number
}

/** Phones with their share of users. */
const phones: (Phone & { share: number })[] = [
  { os: 'ios', width: 320, height: 568, share: 1 },
  { os: 'ios', width: 375, height: 667, share: 2 },
  { os: 'ios', width: 390, height: 844, share: 4 },
  { os: 'ios', width: 430, height: 932, share: 2 },
  { os: 'android', width: 360, height: 640, share: 1 },
  { os: 'android', width: 360, height: 800, share: 3 },
  { os: 'android', width: 412, height: 915, share: 2 },
]

interface Condition {
  name: string
  /** Percentage of phones with this condition. */
  share: number
  begin: (context: BrowserContext, dice: Dice) => unknown
}

/** Conditions beyond touches and the keyboard, which every phone has. */
const conditions: Condition[] = [
  { name: 'replies 100 ms late', share: 30, begin: context => delayReplies(context, 100) },
  { name: 'a translated page', share: 10, begin: simulateTranslator },
  { name: 'blocked banners', share: 10, begin: blockBanners },
  { name: 'locked for an hour', share: 15, begin: lockLater },
]

/** Draws a phone for a journey, and its conditions. */
export const drawPhone = (wanted: Partial<Phone>, dice: Dice) => {
  const fitting = phones.filter(({ os }) => os === (wanted.os ?? 'ios'))
  const drawn = draw(fitting, dice)
  const { os = drawn.os, width = drawn.width, height = drawn.height } = wanted
  const chosen = conditions.filter(({ share }) => 100 * dice() < share)
  return {
    os,
    width,
    height,
    description: [os, `${width} × ${height}`, ...chosen.map(({ name }) => name)].join(', '),
    begin: async (context: BrowserContext) => {
      for (const { begin } of chosen) await begin(context, dice)
    },
  }
}

export const computer: ReturnType<typeof drawPhone> = {
  os: 'ios',
  width: 390,
  height: 844,
  description: 'a computer',
  begin: async () => {},
}
