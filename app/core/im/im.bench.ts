import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { DatabaseSync } from 'node:sqlite'
import type { ImMessage } from '#/platform/im'
import type { Bench } from '../../../scripts/bench.ts'
import { createJsonStore, type Device } from '../storage/jsonStore.ts'
import type { StoredEntry, UnreadMap } from '../storage/records/messages.ts'
import { addMessages } from './conversations.ts'

const me = '5f0000000000000000000001'

let made = 0
const messageFrom = (from: string): ImMessage => {
  const time = 1_775_000_000_000 + ++made
  const text = `第${made}条消息：您好，请问这个职位还在招聘吗？我对工作内容很感兴趣。`
  return { idClient: time.toString(16).padStart(32, '0'), from, to: me, text, custom: '{"type":"text"}', time }
}
const messages = (count: number, from: string) => Array.from({ length: count }, () => messageFrom(from))

/** A key-value store as on a phone: a table in a file. */
const deviceIn = (folder: string): Device => {
  const db = new DatabaseSync(join(folder, `${++made}.db`))
  db.exec('PRAGMA journal_mode = WAL; CREATE TABLE kept (key TEXT PRIMARY KEY, value TEXT)')
  const get = db.prepare('SELECT value FROM kept WHERE key = ?')
  const set = db.prepare('INSERT OR REPLACE INTO kept VALUES (?, ?)')
  const remove = db.prepare('DELETE FROM kept WHERE key = ?')
  const keys = db.prepare('SELECT key FROM kept')
  const device: Device = {
    isShared: false,
    atomic: (_, work) => work(device),
    get: async key => (get.get(key)?.value as string | undefined) ?? null,
    set: async (key, text) => set.run(key, text),
    remove: async key => remove.run(key),
    keys: async () => keys.all().map(row => String(row.key)),
  }
  return device
}

const inbox = (device: Device) => {
  const { stored, storedList } = createJsonStore(device)
  return {
    unread: stored<UnreadMap>('unread', () => ({})),
    add: (list: ImMessage[]) => addMessages((_, peer) => storedList<StoredEntry>(`$msg-${peer}`), me, list),
  }
}

export default async ({ time, figure }: Bench) => {
  const folder = mkdtempSync(join(tmpdir(), 'kivo-bench-'))
  const perMessage = async (length: number) => {
    const device = deviceIn(folder)
    await inbox(device).add(messages(length, 'peer'))
    const { add } = inbox(device)
    const first = await time(() => add(messages(1, 'peer')), 1)
    if (length > 1000) figure('the first one after a start, in a chat of 10,000', first, 'ms')
    const arriving = messages(200, 'peer')
    const one = async () => {
      for (const message of arriving.splice(0, 20)) await add([message])
    }
    return (await time(one)) / 20
  }
  await perMessage(1000)
  const short = await perMessage(100)
  const long = await perMessage(10_000)
  figure('an arriving message in a chat of 100', short, 'ms')
  figure('an arriving message in a chat of 10,000', long, 'ms')
  figure('the second against the first', long / short, 'times', 3)

  const missed = Array.from({ length: 20 }, (_, peer) => messages(50, `peer${peer}`))
  const takeIn = async () => {
    const { add, unread } = inbox(deviceIn(folder))
    await Promise.all(
      missed.map(async list => {
        await add(list)
        await unread.update(map => ({ ...map, [list[0]?.from ?? '']: list.length }))
      }),
    )
  }
  figure('1,000 messages of 20 people after an absence', await time(takeIn), 'ms', 2000)
  rmSync(folder, { recursive: true, force: true })
}
