import { Log } from '../log/Log.ts'
import { createMutex } from '../utils/createMutex.ts'

export interface Texts {
  get(key: string): Promise<string | null>
  set(key: string, text: string): Promise<unknown>
  remove(key: string): Promise<unknown>
  keys(): Promise<readonly string[]>
}

/** Key-value store of a device. */
export interface Device extends Texts {
  /**
   * Atomic: either all writes of `work` are stored or none, and no other window changes the key meanwhile. `work` may
   * only await the given texts.
   */
  atomic<Result>(key: string, work: (texts: Texts) => Promise<Result>): Promise<Result>
  /** True if other windows of the app use the same store. */
  isShared: boolean
}

interface Form<Value> {
  key: string
  /** `former` is the value before another window changed it. */
  load(texts: Texts, former?: Value): Promise<Value | undefined>
  /** Returns the value as it is stored on the device. */
  save(value: Value, texts: Texts): Promise<Value>
  remove(texts: Texts): Promise<unknown>
}

/**
 * A change of one record that is written together with a list. All changes passed to a list belong to the same record.
 */
interface Along {
  inTurn<Result>(work: () => Promise<Result>): Promise<Result>
  write(texts: Texts): Promise<unknown>
}

interface Change<Value> {
  change: (value: Value | undefined) => Value | undefined
  along?: Along
  /** The former value is not needed. */
  fromScratch: boolean
  done: (value: Value | undefined) => void
  failed: (failure: unknown) => void
}

/**
 * The entry of one key, with a cache and a queue of changes. Changes are written in order; those that arrive during a
 * write are batched. The cache is valid until another window changes the entry.
 */
class Slot<Value> {
  private readonly form: Form<Value>
  private readonly device: Device
  private readonly inTurn = createMutex()
  /** The value, and the stored text by which changes of other windows are detected. */
  private known?: { value: Value | undefined; text?: string | null }
  private waiting: Change<Value>[] = []
  isHeld = false

  constructor(form: Form<Value>, device: Device) {
    this.form = form
    this.device = device
  }

  read() {
    return this.inTurn(async () => {
      const value = await this.atomic(texts => this.current(texts))
      this.release()
      return value
    })
  }

  /** The cached value; otherwise reads a part of it with `look`, which is faster. */
  glance(look: (texts: Texts) => Promise<Value>) {
    return this.inTurn(() =>
      this.atomic(async texts =>
        this.known && this.known.text === (await this.mark(texts)) ? this.known.value : look(texts),
      ),
    )
  }

  /** Resolves with the new value when it has been written. */
  change<Next extends Value | undefined>(
    change: (value: Value | undefined) => Next,
    { fromScratch = false, along }: { fromScratch?: boolean; along?: Along } = {},
  ) {
    return new Promise<Next>((done, failed) => {
      this.waiting.push({ change, along, fromScratch, done: value => done(value as Next), failed })
      if (this.waiting.length === 1) void this.inTurn(() => this.write())
    })
  }

  /** Makes the change part of another key's write. */
  along(change: (value: Value | undefined) => Value): Along {
    return {
      inTurn: this.inTurn,
      write: async texts => {
        const before = await this.current(texts)
        const value = change(before)
        if (value === before) return
        this.known = { value: await this.form.save(value, texts), text: await this.mark(texts) }
        this.release()
      },
    }
  }

  /** Drops the cached value, unless a change is pending. */
  release() {
    if (!this.isHeld && !this.waiting.length) this.known = undefined
  }

  private atomic<Result>(work: (texts: Texts) => Promise<Result>) {
    return this.device.atomic(this.form.key, work)
  }

  /** Version of the stored value; undefined if no other window can change it. */
  private async mark(texts: Texts) {
    return this.device.isShared ? texts.get(this.form.key) : undefined
  }

  private async current(texts: Texts) {
    const text = await this.mark(texts)
    if (!this.known || this.known.text !== text) {
      this.known = { value: await this.form.load(texts, this.known?.value), text }
    }
    return this.known.value
  }

  private async write() {
    const changes = this.waiting
    this.waiting = []
    const answers: (() => void)[] = []
    let unsaved = this.known
    const also = changes.flatMap(({ along }) => along ?? [])
    const write = () =>
      this.atomic(async texts => {
        const before = changes[0]?.fromScratch ? undefined : await this.current(texts)
        let value: Value | undefined = before
        for (const { change, done, failed } of changes) {
          try {
            const next = change(value)
            value = next
            answers.push(() => done(next))
            if (next === undefined) await this.form.remove(texts)
          } catch (failure) {
            answers.push(() => failed(failure))
          }
        }
        if (value === undefined || value !== before) {
          // If the write fails, for example on a full phone, the new value stays in the cache.
          unsaved = this.known = { value, text: this.known?.text }
          if (value !== undefined) value = await this.form.save(value, texts)
          this.known = { value, text: await this.mark(texts) }
        }
        for (const { write } of also) await write(texts)
      })
    try {
      // Queue for the other key first: browsers end a transaction that has to wait.
      await (also[0]?.inTurn(write) ?? write())
      for (const answer of answers) answer()
    } catch (failure) {
      if (!this.device.isShared) this.known = unsaved
      for (const { failed } of changes) failed(failure)
    }
    this.release()
  }
}

/** Size of the LRU cache of lists. */
const mostHeld = 30
type Held = Pick<Slot<unknown>, 'isHeld' | 'release'>

/**
 * Page size of a stored list, in entries and characters. The newest one or two pages are stored under the list's own
 * key.
 */
const PAGE = 100
/** Android cannot read more than 2 MB from one key. */
const ROOM = 300_000

/** Number of texts before `end` that fit into one page. */
const fitting = (texts: readonly string[], end: number) => {
  let count = 0
  for (let room = ROOM; count < PAGE && count < end; count++) {
    room -= texts[end - 1 - count]?.length ?? 0
    if (room < 0 && count) break
  }
  return count
}

/** True if the last entries are unchanged and follow the same id, which is the page's key. */
const endsLike = (list: readonly { id: string }[], former: readonly { id: string }[], count: number) => {
  const from = list.length - count
  const before = former.length - count
  return (
    count > 0 &&
    from > 0 &&
    list[from - 1]?.id === former[before - 1]?.id &&
    list.slice(from).every((entry, index) => entry === former[before + index])
  )
}

/** A list that may grow long, the newest entry first. */
export interface GrowingList<Entry> {
  read(): Promise<readonly Entry[]>
  /** Reads at least the newest hundred entries without waiting for the rest. */
  newest(): Promise<readonly Entry[]>
  /** Prepends entries and resolves with the whole list. `along` is written in the same transaction. */
  add(choose: (entries: readonly Entry[]) => Entry[], along?: Along): Promise<readonly Entry[]>
  /** Replaces the list. Returning the same one writes nothing; unchanged older pages are not written again. */
  replace(choose: (entries: readonly Entry[]) => readonly Entry[]): Promise<readonly Entry[]>
  remove(): Promise<void>
}

interface List<Entry> {
  entries: readonly Entry[]
  /** Index of the older entries: their number, the keys of their pages, and unused keys. */
  older: { count: number; pages: readonly string[]; unused: readonly string[] }
}

const nothing = { count: 0, pages: [], unused: [] }

const isEntry = (value: unknown): value is { id: string } => typeof (value as { id?: unknown } | null)?.id === 'string'

const shapeOf = (value: unknown) => {
  if (Array.isArray(value)) return 'list'
  return typeof value === 'object' ? 'record' : 'word'
}

/** Repairs damaged data: a value of the wrong type counts as missing, and empty entries are removed from lists. */
const usable = <Value>(found: Value | undefined, empty: unknown): Value | undefined => {
  if (shapeOf(found) !== shapeOf(empty)) return undefined
  return Array.isArray(found) ? (found.filter(entry => entry !== null) as Value) : found
}

export const createJsonStore = (device: Device) => {
  const slots = new Map<string, Slot<unknown>>()
  const held = new Set<Held>()

  /** Shared entry of a key: all users of the key have the same queue. */
  const slotOf = <Value>(form: Form<Value>) => {
    const slot = (slots.get(form.key) as Slot<Value> | undefined) ?? new Slot(form, device)
    slots.set(form.key, slot as Slot<unknown>)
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

  const load = async <Value>(key: string, from: Texts): Promise<Value | undefined> => {
    const text = await from.get(key)
    if (!text) return undefined
    try {
      return JSON.parse(text) ?? undefined
    } catch (error) {
      Log.error(`${key} holds no JSON and counts as empty`, error)
      return undefined
    }
  }

  /** A record, list or text stored as JSON under one key. The empty value defines the type and is never null. */
  const stored = <Value>(key: string, empty: () => NonNullable<Value>) => {
    const slot = slotOf<Value>({
      key,
      load: async from => usable(await load<Value>(key, from), empty()),
      save: async (value, into) => {
        await into.set(key, JSON.stringify(value))
        return value
      },
      remove: from => from.remove(key),
    })
    const filled = (value: Value | undefined) => (value === undefined ? empty() : value)
    return {
      read: async () => filled(await slot.read()),
      write: async (value: Value) => void (await slot.change(() => value, { fromScratch: true })),
      remove: async () => void (await slot.change(() => undefined, { fromScratch: true })),
      /** Reads, changes and writes; resolves with the new value. */
      update: (change: (value: Value) => Value) => slot.change(value => change(filled(value))),
      /** Like `update`, but written together with the change of a list. */
      along: (change: (value: Value) => Value) => slot.along(value => change(filled(value))),
    }
  }

  const loadPage = async <Entry extends { id: string }>(name: string, from: Texts) => {
    const entries = await load<Entry[]>(name, from)
    return Array.isArray(entries) ? entries.filter(isEntry) : []
  }

  const loadList = async <Entry extends { id: string }>(
    key: string,
    from: Texts,
    former?: List<Entry>,
  ): Promise<List<Entry> | undefined> => {
    const newest = await loadPage<Entry>(key, from)
    const entries = [...newest]
    const pages: string[] = []
    for (let last = newest; last.length; ) {
      const name = `${key}-${last.at(-1)?.id}`
      // Prevents an endless loop: damaged ids may lead back to a page that was already read.
      if (pages.includes(name)) break
      if (former?.older.pages.includes(name)) {
        // Older pages are unchanged.
        entries.push(...former.entries.slice(former.entries.findIndex(({ id }) => id === last.at(-1)?.id) + 1))
        pages.push(...former.older.pages)
        break
      }
      last = await loadPage<Entry>(name, from)
      if (last.length) pages.push(name)
      entries.push(...last)
    }
    return { entries, older: { count: entries.length - newest.length, pages, unused: [] } }
  }

  /** Writes older pages first: after a crash the entry of the key still leads to all pages. */
  const saveList = async <Entry extends { id: string }>(
    key: string,
    { entries, older }: List<Entry>,
    into: Texts,
  ): Promise<List<Entry>> => {
    const newest = entries.slice(0, entries.length - older.count).map(entry => JSON.stringify(entry))
    const pages = [...older.pages]
    let { count } = older
    for (;;) {
      const page = fitting(newest, newest.length)
      const rest = newest.length - page
      if (fitting(newest, rest) === rest) break
      const name = `${key}-${entries[rest - 1]?.id}`
      await into.set(name, `[${newest.splice(rest)}]`)
      pages.push(name)
      count += page
    }
    await into.set(key, `[${newest}]`)
    for (const name of older.unused) if (!pages.includes(name)) await into.remove(name)
    return { entries, older: { count, pages, unused: [] } }
  }

  /**
   * A list that may grow long, the newest entry first. The list's key contains the newest entries. Older pages are
   * written once, each under the key and the id of the entry before it. Cached while in use.
   */
  const storedList = <Entry extends { id: string }>(key: string): GrowingList<Entry> => {
    const slot = slotOf<List<Entry>>({
      key,
      load: (from, former) => loadList(key, from, former),
      save: (list, into) => saveList(key, list, into),
      remove: async from => {
        for (const name of await from.keys()) if (name === key || name.startsWith(`${key}-`)) await from.remove(name)
      },
    })
    const change = async (next: (list: List<Entry>) => List<Entry>, along?: Along) => {
      hold(slot)
      const list = await slot.change(old => next(old ?? { entries: [], older: nothing }), { along })
      return list.entries
    }
    return {
      async read() {
        hold(slot)
        return (await slot.read())?.entries ?? []
      },
      newest: async () =>
        (await slot.glance(async from => ({ entries: await loadPage<Entry>(key, from), older: nothing })))?.entries ??
        [],
      add: (choose, along) =>
        change(list => {
          const chosen = choose(list.entries)
          return chosen.length ? { entries: [...chosen, ...list.entries], older: list.older } : list
        }, along),
      replace: choose =>
        change(list => {
          const { entries, older } = list
          const chosen = choose(entries)
          if (chosen === entries) return list
          if (endsLike(chosen, entries, older.count)) return { entries: chosen, older }
          return { entries: chosen, older: { ...nothing, unused: [...older.pages, ...older.unused] } }
        }),
      remove: async () => void (await slot.change(() => undefined, { fromScratch: true })),
    }
  }

  /** Removes all entries with a matching key, including pending writes. */
  const removeStored = async (fits: (key: string) => boolean) => {
    const keys = new Set([...(await device.keys()), ...slots.keys()])
    for (const key of keys) {
      if (fits(key)) await (slots.get(key)?.change(() => undefined, { fromScratch: true }) ?? device.remove(key))
    }
  }

  return { stored, storedList, removeStored }
}
