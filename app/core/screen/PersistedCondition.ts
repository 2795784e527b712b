import { observableRef } from 'mobx'
import { Log } from '#/core/log/Log'
import { deviceStore } from '#/core/storage/deviceStore'

/** The codes that mean no limit, by the field that holds them. */
type AnyCodes<Condition> = { [Field in keyof Condition]?: string }

/** What a filter answers: each of its fields, for a limit that was taken away must not stay in the condition. */
export type AllLimits<Filter> = { [Field in keyof Required<Filter>]: Filter[Field] }

/** Whether a value of a condition narrows its list; `any` is the code that means no limit. */
export const isFilterSet = (value: unknown, any?: string) => {
  if (Array.isArray(value)) return value.length > 0 && !value.includes(any)
  if (value && typeof value === 'object') return Object.keys(value).length > 0
  return !!value && value !== any
}

/** Whether what the device held can stand in the place of a default: it may be damaged, or from an older version. */
const fits = (kept: unknown, standard: unknown) =>
  standard === undefined ||
  standard === null ||
  (kept !== null && typeof kept === typeof standard && Array.isArray(kept) === Array.isArray(standard))

/** What a list is narrowed by. */
export class ListCondition<Condition extends object> {
  @observableRef accessor value: Condition
  private readonly any: AnyCodes<Condition>

  constructor(defaults: Condition, any: AnyCodes<Condition> = {}) {
    this.value = defaults
    this.any = any
  }

  change = (fields: Partial<Condition>) => {
    this.value = { ...this.value, ...fields }
  }

  /** Whether one of these fields narrows the list. */
  limits = (...fields: (keyof Condition)[]) => fields.some(field => isFilterSet(this.value[field], this.any[field]))
}

/** The same, kept on the device from one change to the next. */
export class PersistedCondition<Condition extends object> extends ListCondition<Condition> {
  private readonly kept: ReturnType<typeof deviceStore.filter>

  constructor(list: Parameters<typeof deviceStore.filter>[0], defaults: Condition, any: AnyCodes<Condition> = {}) {
    super(defaults, any)
    this.kept = deviceStore.filter(list)
  }

  /** Takes back what was kept. */
  load = async () => {
    const kept = await this.kept.read()
    const standards = this.value
    const whole = Object.entries(kept).filter(([field, value]) => fits(value, Reflect.get(standards, field)))
    if (whole.length) this.value = { ...standards, ...Object.fromEntries(whole) }
  }

  override change = (fields: Partial<Condition>) => {
    this.value = { ...this.value, ...fields }
    this.kept.write(this.value).catch(Log.error)
  }
}
