/** The tags that a widget shows, and under which names they keep their key and their text: "key" and "value" unless given. */
export interface Tags<Entry extends object> {
  data?: readonly Entry[]
  keyName?: keyof Entry & string
  valueName?: keyof Entry & string
}

export const keyOf = (entry: object, name = 'key'): unknown => Reflect.get(entry, name)
export const textOf = (entry: object, name = 'value') => String(Reflect.get(entry, name) ?? '')
