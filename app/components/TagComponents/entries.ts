/** Tags for a widget, with the names of their fields for key and text; "key" and "value" by default. */
export interface Tags<Entry extends object> {
  data?: readonly Entry[]
  keyName?: keyof Entry & string
  valueName?: keyof Entry & string
}

export const keyOf = (entry: object, name = 'key'): unknown => Reflect.get(entry, name)
export const textOf = (entry: object, name = 'value') => String(Reflect.get(entry, name) ?? '')
