import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

interface Offer {
  id: string
  /** Whoever offers it. */
  boss?: string
}

const isOwn = ({ boss }: Offer) => !!boss && boss === appModel.user._id

/** Opens an IT case that companies offer each other: an own one with what its publisher can do about it. */
export const openCase = (offer: Offer) =>
  void nav.go('itPosition', { id: offer.id, mod: isOwn(offer) ? 'recruit' : 'btob' })

/** The same for an engineer. */
export const openTalent = (offer: Offer) =>
  void nav.go(isOwn(offer) ? 'talentsState' : 'itTalentDetail', { id: offer.id })
