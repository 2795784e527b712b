import { Log } from '../log/Log.ts'
import { queue } from '../tool/queue.ts'

/** The key-value store of a device. */
export interface Texts {
  get(key: string): Promise<string | null>
  set(key: string, text: string): Promise<unknown>
  remove(key: string): Promise<unknown>
  keys(): Promise<readonly string[]>
}

interface Form<Value> {
  load(): Promise<Value | undefined>
  save(value: Value): Promise<unknown>
  remove(): Promise<unknown>
}

/**
 * What lies under one key. Changes never overtake one another, and those that come while an earlier one is being
 * written go out together. Until then the value stays in memory; a held one stays there longer.
 */
class Slot<Value> {
  private readonly form: Form<Value>
  private readonly inTurn = queue()
  private known?: { value: Value | undefined }
  private writing?: Promise<unknown>
  private next?: Promise<void>
  isHeld = false

  constructor(form: Form<Value>) {
    this.form = form
  }

  read() {
    return this.inTurn(() => this.current())
  }

  /** Answers the new value once it is written. */
  async change<Next extends Value | undefined>(change: (value: Value | undefined) => Next, fromScratch = false) {
    const { value, written } = await this.inTurn(async () => {
      const value = change(fromScratch ? undefined : await this.current())
      this.known = { value }
      this.next ??= this.write()
      return { value, written: this.next }
    })
    await written
    return value
  }

  /** Lets the memory go, unless a change is still on its way. */
  release() {
    if (!this.isHeld && !this.next && !this.writing) this.known = undefined
  }

  private async current() {
    this.known ??= { value: await this.form.load() }
    const { value } = this.known
    this.release()
    return value
  }

  private async write() {
    await this.writing?.catch(() => {})
    this.next = undefined
    const value = this.known?.value
    const writing = value === undefined ? this.form.remove() : this.form.save(value)
    this.writing = writing
    try {
      await writing
    } finally {
      if (this.writing === writing) this.writing = undefined
      this.release()
    }
  }
}

/** Lists that stay in memory; the longest unused one makes room. */
const mostHeld = 30
type Held = Pick<Slot<unknown>, 'isHeld' | 'release'>

/** A page of a list holds so many entries, of so many characters. The newest one or two lie under the list's own key. */
const PAGE = 100
/** An Android phone reads back no more than 2 MB under one key. */
const ROOM = 300_000

/** How many of the texts before `end` go into one page, the last ones first. */
const fitting = (texts: readonly string[], end: number) => {
  let count = 0
  for (let room = ROOM; count < PAGE && count < end; count++) {
    room -= texts[end - 1 - count]?.length ?? 0
    if (room < 0 && count) break
  }
  return count
}

interface List<Entry> {
  entries: readonly Entry[]
  /** What the device holds of the older entries: how many, under which keys, and which keys are out of use. */
  older: { count: number; pages: string[]; unused: string[] }
}

export const keeperOf = (texts: Texts) => {
  const slots = new Map<string, Slot<unknown>>()
  const held = new Set<Held>()

  /** Everybody who names a key gets the same slot, and with it the same queue. */
  const slotOf = <Value>(key: string, form: Form<Value>) => {
    const slot = (slots.get(key) as Slot<Value> | undefined) ?? new Slot(form)
    slots.set(key, slot as Slot<unknown>)
    return slot
  }

  const hold = (slot: Held) => {
    held.delete(slot)
    held.add(slot)
    slot.isHeld = true
    const [oldest] = held
    if (held.size <= mostHeld || !oldest) return
    held.delete(oldest)
    oldest.isHeld = false
    oldest.release()
  }

  const load = async <Value>(key: string): Promise<Value | undefined> => {
    const text = await texts.get(key)
    if (!text) return undefined
    try {
      return JSON.parse(text) ?? undefined
    } catch (error) {
      Log.error(`${key} holds no JSON and counts as empty`, error)
      return undefined
    }
  }
  const save = (key: string, value: unknown) => texts.set(key, JSON.stringify(value))

  /** A record or list kept as JSON under one key. */
  const stored = <Value>(key: string, empty: () => Value) => {
    const slot = slotOf<Value>(key, {
      load: () => load(key),
      save: value => save(key, value),
      remove: () => texts.remove(key),
    })
    const filled = (value: Value | undefined) => (value === undefined ? empty() : value)
    return {
      read: async () => filled(await slot.read()),
      write: async (value: Value) => void (await slot.change(() => value, true)),
      remove: async () => void (await slot.change(() => undefined, true)),
      /** Reads, changes and writes back; answers the new value. */
      update: (change: (value: Value) => Value) => slot.change(value => change(filled(value))),
    }
  }

  const loadList = async <Entry extends { id: string }>(key: string): Promise<List<Entry> | undefined> => {
    const read = async (name: string) => {
      const entries = await load<Entry[]>(name)
      return Array.isArray(entries) ? entries : []
    }
    const newest = await read(key)
    const entries = [...newest]
    const pages: string[] = []
    for (let last = newest; last.length; ) {
      const name = `${key}-${last.at(-1)?.id}`
      last = await read(name)
      if (last.length) pages.push(name)
      entries.push(...last)
    }
    return { entries, older: { count: entries.length - newest.length, pages, unused: [] } }
  }

  /** Older pages go first: wherever this is cut off, what lies under the key leads to all the rest. */
  const saveList = async <Entry extends { id: string }>(key: string, { entries, older }: List<Entry>) => {
    const newest = entries.slice(0, entries.length - older.count).map(entry => JSON.stringify(entry))
    for (;;) {
      const page = fitting(newest, newest.length)
      const rest = newest.length - page
      if (fitting(newest, rest) === rest) break
      const name = `${key}-${entries[rest - 1]?.id}`
      await texts.set(name, `[${newest.splice(rest)}]`)
      older.pages.push(name)
      older.count += page
    }
    await texts.set(key, `[${newest}]`)
    for (const name of older.unused.splice(0)) if (!older.pages.includes(name)) await texts.remove(name)
  }

  /**
   * A list that may grow long, newest first. What lies under its key is a list of its newest entries. Each older page
   * lies under the key and the id of the entry before it, and is written once. It stays in memory while it is in use.
   */
  const storedList = <Entry extends { id: string }>(key: string) => {
    const slot = slotOf<List<Entry>>(key, {
      load: () => loadList(key),
      save: list => saveList(key, list),
      remove: async () => {
        for (const name of await texts.keys()) if (name === key || name.startsWith(`${key}-`)) await texts.remove(name)
      },
    })
    const change = async (next: (list: List<Entry>) => List<Entry>) => {
      hold(slot)
      const list = await slot.change(old => next(old ?? { entries: [], older: { count: 0, pages: [], unused: [] } }))
      return list.entries
    }
    return {
      async read() {
        hold(slot)
        return (await slot.read())?.entries ?? []
      },
      /** Puts entries before the others; answers the whole list. */
      add: (choose: (entries: readonly Entry[]) => Entry[]) =>
        change(({ entries, older }) => ({ entries: [...choose(entries), ...entries], older })),
      replace: (choose: (entries: readonly Entry[]) => Entry[]) =>
        change(({ entries, older }) => ({
          entries: choose(entries),
          older: { count: 0, pages: [], unused: [...older.pages, ...older.unused] },
        })),
      remove: async () => void (await slot.change(() => undefined, true)),
    }
  }

  /** Removes every entry whose key fits, also one that is only on its way to the device. */
  const removeStored = async (fits: (key: string) => boolean) => {
    const keys = new Set([...(await texts.keys()), ...slots.keys()])
    for (const key of keys) if (fits(key)) await (slots.get(key)?.change(() => undefined, true) ?? texts.remove(key))
  }

  return { stored, storedList, removeStored }
}
