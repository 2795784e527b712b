export type ChoiceKey = string | number

/** One entry of a wheel or of a list of choices. */
export interface ChoiceEntry<Key extends ChoiceKey = ChoiceKey> {
  /** What records and requests carry. */
  readonly key: Key
  /** What the person reads. */
  readonly value: string
}
