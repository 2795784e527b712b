import type { ImReply } from '../contract/index.ts'
import { imToken } from '../service/rights/secrets.ts'
import type { Service } from '../service/start.ts'

/** Sends messages from another person's phone as fast as possible. */
export const sendMessages = async (
  { store, address }: Pick<Service, 'store' | 'address'>,
  to: string,
  { from, texts }: { from: string; texts: readonly string[] },
) => {
  const socket = new WebSocket(`${address.replace('http', 'ws')}/im`)
  await new Promise(open => socket.addEventListener('open', open))
  const sent = new Promise<void>((done, failed) => {
    let left = texts.length
    socket.onmessage = ({ data }) => {
      const { kind } = JSON.parse(data) as ImReply
      if (kind === 'failed') failed(new Error(data))
      if (kind === 'sent' && !--left) done()
    }
  })
  const ask = (request: object) => socket.send(JSON.stringify(request))
  ask({ kind: 'hello', account: from, token: imToken(store, from), device: 'bench' })
  for (const text of texts) {
    ask({ kind: 'send', idClient: crypto.randomUUID(), to, text, custom: '{"type":"text"}' })
  }
  await sent
  socket.close()
}
