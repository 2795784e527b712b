/** What goes into a request (its query or its JSON body) and the `data` that comes back. */
export interface Endpoint<In, Out> {
  in: In
  out: Out
}

type Scalar = string | number | boolean | null

/** What a record has to be like: a plain value must be equal, an object holds operators as MongoDB knows them. */
export type Condition<T> = { [K in keyof T]?: T[K] | Scalar | { [operator: `$${string}`]: unknown } }

/** The part of a list that is wanted. */
export interface Page {
  skip?: number
  limit?: number
}

export interface ListQuery<T = Record<string, unknown>> extends Page {
  condition?: Condition<T>
  /** Field names joined by commas. */
  select?: string
  /** "esc" is upwards, too. */
  sort?: { [field: string]: 1 | -1 | 'asc' | 'desc' | 'esc' }
}

export type RecordQuery<T> = { id: string; select?: string } | ListQuery<T>

/** The id of the person who asks, as the app has it. */
export type OwnUserId = string | undefined
/**
 * Names one record: by its id, or by a condition that holds at least `Named`. With less in it, another one would answer
 * or change, or all of a person's own ones would go.
 */
type Naming<T, Named> = { id: string } | { condition: Condition<T> & Named }
export type RecordChange<T, Named = never> = { data: Partial<T> } & Naming<T, Named>

/**
 * A record that goes whole, and takes the place of the stored one. What the server keeps in it, `Own`, may go back as it
 * was read, and so may what came joined to it.
 */
export type Replacement<T extends RecordMeta, Own extends keyof T = never> = Omit<T, keyof RecordMeta | Own> &
  Partial<Pick<T, Own | 'createAt' | 'updateAt'>> & { options?: unknown }

/** Joined records by kind and id: options.company[id]. */
export type OptionsMap = { [kind: string]: { [id: string]: unknown } }

export interface ListReply<T, Options = OptionsMap> {
  items: T[]
  totalItems: number
  options: Options
}

/** How often something may still be done; a `message` that is not empty is for the person. */
export interface UsageQuota {
  count: number
  message: string
}

/** What the server itself keeps in every record. */
export interface RecordMeta {
  _id: string
  createAt: string
  updateAt: string
}

/** A read of one record answers an empty object when nothing matches. */
export type MaybeRecord<T> = Partial<T> & { options?: OptionsMap }

/** What many resources answer in the same way. */
interface CommonCalls<T, Named, Words> {
  'GET get': Endpoint<
    [Named] extends [never] ? RecordQuery<T & Words> : Naming<T & Words, Named> & { select?: string },
    MaybeRecord<T>
  >
  'GET list': Endpoint<ListQuery<T & Words>, ListReply<T>>
  'POST add': Endpoint<{ data: Partial<T> }, T>
  'PUT update': Endpoint<RecordChange<T, Named>, MaybeRecord<T>>
  'POST update': Endpoint<RecordChange<T, Named>, MaybeRecord<T>>
  'DELETE remove': Endpoint<Naming<T & Words, Named>, unknown>
}

/**
 * Those of the common calls that were agreed for a resource. `Named` are the fields by which a condition names one record:
 * without any, only an id does. `Words` are known in a condition and are no fields.
 */
export type ResourceApi<
  Name extends string,
  T,
  Agreed extends keyof CommonCalls<T, Named, Words>,
  Named = never,
  Words = unknown,
> = {
  [Call in Agreed as Call extends `${infer Verb} ${infer Action}`
    ? `${Verb} /api/${Name}/${Action}`
    : never]: CommonCalls<T, Named, Words>[Call]
}

export interface ApiFailure {
  code: number | string
  message?: string
  errors?: { message: string }[]
}

/** The body of every JSON reply. */
export interface ApiEnvelope<T = unknown> {
  data?: T
  error?: ApiFailure
}
