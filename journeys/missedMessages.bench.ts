import { connect, createServer, type Socket } from 'node:net'
import type { Bench } from '../scripts/bench.ts'
import { chatConnected } from './chatConnected.ts'
import { sendMessages } from './sendMessages.ts'
import { slowPhone } from './slowPhone.ts'

/** Bytes per second: a throttled mobile contract. */
const SLOW = 16_000
const PEERS = 40
const EACH = 50

/** A proxy to the service with a limited rate for all connections; 0 cuts them. */
const lineTo = async (address: string) => {
  const ends = new Set<Socket>()
  let rate = Number.POSITIVE_INFINITY
  let free = 0
  let carried = 0
  const server = createServer(near => {
    if (!rate) return void near.destroy()
    const far = connect(Number(new URL(address).port), '127.0.0.1')
    for (const end of [near, far]) {
      ends.add(end)
      end.on('error', () => {}).on('close', () => void [near, far].map(each => each.destroy()))
    }
    near.pipe(far)
    far.on('data', data => {
      carried += data.length
      free = Math.max(free, performance.now()) + (data.length / rate) * 1000
      far.pause()
      setTimeout(() => near.destroyed || near.write(data, () => far.resume()), Math.max(0, free - performance.now()))
    })
  })
  await new Promise<void>(done => server.listen(0, '127.0.0.1', done))
  const { port } = server.address() as { port: number }
  return {
    address: `http://127.0.0.1:${port}`,
    carried: () => carried,
    set(to: number) {
      rate = to
      carried = 0
      if (!rate) for (const end of ends) end.destroy()
    },
    close: () => server.close(),
  }
}

/** Measures the delivery of missed messages over a very slow connection. */
export default async ({ figure }: Bench) => {
  const { page, service, stop } = await slowPhone('seeker')
  const { store, address, people } = service
  const me = store.first('user', ({ phone }) => phone === people.seeker)?._id ?? ''
  const line = await lineTo(address)
  await page.goto(line.address)
  await chatConnected(page)
  line.set(0)
  await page.context().setOffline(true)

  const peers = store.all('user', ({ setting }) => setting?.identity === 'recruit').slice(0, PEERS)
  for (const { _id: from } of peers) {
    const texts = Array.from({ length: EACH }, () => `${Math.random()}：您好，请问您对这个职位还感兴趣吗？`)
    await sendMessages(service, me, { from, texts })
  }

  const seconds = async (count: number, from: number) => {
    const unread = () => page.evaluate(async () => Object.values(await kivo.im.getUnread()))
    while ((await unread()).reduce((all, one) => all + one, 0) < count) await page.waitForTimeout(50)
    return (performance.now() - from) / 1000
  }
  line.set(SLOW)
  const from = performance.now()
  await page.context().setOffline(false)
  figure('first of 2,000 missed messages, at 16 KB a second', await seconds(1, from), 's', 5)
  figure('all missed messages', await seconds(PEERS * EACH, from), 's')
  figure('received for them', line.carried() / 1000, 'KB')
  await stop()
  line.close()
}
