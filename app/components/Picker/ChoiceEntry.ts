export type ChoiceKey = string | number

/** An option of a wheel or list. */
export interface ChoiceEntry<Key extends ChoiceKey = ChoiceKey> {
  /** Value in records and requests. */
  readonly key: Key
  /** Display text. */
  readonly value: string
}
