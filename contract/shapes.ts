/** What goes into a request (its query or its JSON body) and the `data` that comes back. */
export interface Endpoint<In, Out> {
  in: In
  out: Out
}

type Scalar = string | number | boolean | null

/** Conditions in the manner of MongoDB: a plain value must be equal, an object holds operators. */
export type Condition<T> = {
  [K in keyof T]?: T[K] | Scalar | { [operator: `$${string}`]: unknown }
} & { $or?: Condition<T>[]; $and?: Condition<T>[] } & { [path: `${string}.${string}`]: unknown }

export interface ListQuery<T = Record<string, unknown>> {
  condition?: Condition<T>
  /** Field names joined by commas. */
  select?: string
  sort?: { [field: string]: 1 | -1 | 'asc' | 'desc' }
  skip?: number
  limit?: number
}

/** Joined records by kind and id: options.company[id]. */
export type OptionsMap = { [kind: string]: { [id: string]: unknown } }

export interface ListReply<T, Options = OptionsMap> {
  items: T[]
  totalItems: number
  options: Options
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

/** A read of one record answers an empty object when nothing matches. */
export type MaybeRecord<T> = Partial<T>
