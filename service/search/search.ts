import { filterYielding } from '../records/yielding.ts'

/** Whether an offer has one of the things that somebody looks for. */
export type Predicate<Offer> = (offer: Offer) => boolean

/**
 * What somebody looks for among positions, seekers or engineers. A limit that they have set holds. A wish narrows where it
 * leaves something, the first one first, and gives way where it would not: an empty list reads as if there were nobody.
 */
export interface Search<Offer> {
  readonly limits: readonly Predicate<Offer>[]
  readonly wishes?: readonly Predicate<Offer>[]
}

export const meets =
  <Offer>(tests: readonly Predicate<Offer>[]): Predicate<Offer> =>
  offer =>
    tests.every(test => test(offer))

export const matching = async <Offer>(offers: Iterable<Offer>, { limits, wishes = [] }: Search<Offer>) => {
  let found = await filterYielding(offers, meets(limits))
  for (const wish of wishes) {
    const closer = await filterYielding(found, wish)
    if (closer.length) found = closer
  }
  return found
}

/** All limits of both; the wishes of the first come first. */
export const mergeSearches = <Offer>(first: Search<Offer>, second: Search<Offer>): Search<Offer> => ({
  limits: [...first.limits, ...second.limits],
  wishes: [...(first.wishes ?? []), ...(second.wishes ?? [])],
})

/** The same search over what holds the offers: an engineer is a part of a person and their resume. */
export const within = <Whole, Offer>(
  { limits, wishes = [] }: Search<Offer>,
  of: (whole: Whole) => Offer,
): Search<Whole> => {
  const whole =
    (test: Predicate<Offer>): Predicate<Whole> =>
    holder =>
      test(of(holder))
  return { limits: limits.map(whole), wishes: wishes.map(whole) }
}
