import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

interface Offer {
  id: string
  /** Id of the publisher. */
  boss?: string
}

const isOwn = ({ boss }: Offer) => !!boss && boss === appModel.user._id

/** Opens an IT case of a partner company; own cases open with the publisher's actions. */
export const openCase = (offer: Offer) =>
  void nav.go('itPosition', { id: offer.id, mod: isOwn(offer) ? 'recruit' : 'btob' })

/** Opens an engineer of a partner company; own engineers open with the publisher's actions. */
export const openTalent = (offer: Offer) =>
  void nav.go(isOwn(offer) ? 'talentsState' : 'itTalentDetail', { id: offer.id })
