import { observableRef } from 'mobx'
import { Log } from '#/core/log/Log'
import { deviceStore } from '#/core/storage/deviceStore'

/** Codes for "no limit", by field. */
type AnyCodes<Condition> = { [Field in keyof Condition]?: string }

/** Result of a filter: all fields, so that a removed limit is also removed from the condition. */
export type AllLimits<Filter> = { [Field in keyof Required<Filter>]: Filter[Field] }

/** True if a filter value limits the list; `any` is the code for "no limit". */
export const isFilterSet = (value: unknown, any?: string) => {
  if (Array.isArray(value)) return value.length > 0 && !value.includes(any)
  if (value && typeof value === 'object') return Object.keys(value).length > 0
  return !!value && value !== any
}

/** Checks the type of a stored value, which may be damaged or from an older version. */
const fits = (kept: unknown, standard: unknown) =>
  standard === undefined ||
  standard === null ||
  (kept !== null && typeof kept === typeof standard && Array.isArray(kept) === Array.isArray(standard))

/** Filter of a list. */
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

  /** True if one of these fields limits the list. */
  limits = (...fields: (keyof Condition)[]) => fields.some(field => isFilterSet(this.value[field], this.any[field]))
}

/** Filter of a list, persisted on the device. */
export class PersistedCondition<Condition extends object> extends ListCondition<Condition> {
  private readonly kept: ReturnType<typeof deviceStore.filter>

  constructor(list: Parameters<typeof deviceStore.filter>[0], defaults: Condition, any: AnyCodes<Condition> = {}) {
    super(defaults, any)
    this.kept = deviceStore.filter(list)
  }

  /** Restores the persisted filter. */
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
