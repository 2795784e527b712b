import type { Page } from 'playwright-core'
import type { Bench } from '../scripts/bench.ts'
import type { Store } from '../service/records/store.ts'
import { slowPhone } from './slowPhone.ts'

const CONTACTS = 1000

const markMany = (store: Store, me: string | undefined) => {
  const seekers = store.all('user', ({ employee, valid }) => employee === true && valid !== 0)
  // Disables the daily limits.
  store.guard = undefined
  for (let at = 0; at < CONTACTS; at++) {
    const { _id, ...seeker } = seekers[at % seekers.length] ?? {}
    const { _id: employee } = store.add('user', { ...seeker, phone: String(1_000_000_000 + at) })
    store.add('mark', { user: me, type: 'employee', employee })
  }
}

/** Runs in the page: scrolls to the end of the loaded rows. */
const scrollDown = () => {
  let list = document.elementFromPoint(195, 500)
  while (list && !(list.scrollHeight > list.clientHeight && list.clientHeight > 300)) list = list.parentElement
  if (list) list.scrollTop = list.scrollHeight
}

/** Scrolls until the whole list is loaded, or no more rows arrive. */
const scrollThrough = async (page: Page, rows: readonly unknown[]) => {
  for (let last = 0, idle = 0; rows.length < CONTACTS && idle < 100; last = rows.length) {
    await page.evaluate(scrollDown)
    await page.waitForTimeout(100)
    idle = rows.length === last ? idle + 1 : 0
  }
}

/** Measures a recruiter's long list of favourites. */
export default async ({ figure }: Bench) => {
  const { page, service, seen, stop } = await slowPhone('recruiter', false)
  const { store, people } = service
  markMany(store, store.first('user', ({ phone }) => phone === people.recruiter)?._id)
  await seen(/(先生|女士)$/)
    .first()
    .waitFor()

  const rows: string[] = []
  let searches = 0
  let sent = 0
  page.on('request', request => {
    sent += (request.postData()?.length ?? 0) / 1024
    if (request.url().includes('/api/mark/list')) searches++
  })
  page.on('response', async response => {
    if (!response.url().endsWith('/api/user/recommend')) return
    const { data } = await response.json()
    rows.push(...data.items.map(({ user }: { user: string }) => user))
  })
  await page.evaluate(() => void kivo.nav.go('markedPerson', { title: '收藏的求职者', mod: 'mark' }))
  await scrollThrough(page, rows)
  const different = new Set(rows).size
  figure(`favourites missing after scrolling through ${CONTACTS}`, CONTACTS - different, '', 1)
  figure('favourites shown twice', rows.length - different, '', 1)
  figure('requests for the ids of the list', searches, '', 2)
  figure('sent by the phone', sent, 'KB', 500)
  await stop()
}
