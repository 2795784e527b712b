import { emitter, error, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'

interface Offer {
  boss: string
  company: string
}
/** Items that can be marked as favourites, with the fields that the server needs. IT cases are marked as positions. */
export type Markable =
  | ({ type: 'position'; position: string } & Offer)
  | { type: 'company'; company: string }
  | { type: 'employee'; employee: string }
  | ({ type: 'itEmployee'; itTalent: string } & Offer)

const conditionOf = (item: Markable) => {
  const user = appModel.user._id
  switch (item.type) {
    case 'position':
      return { user, position: item.position }
    case 'company':
      return { user, type: item.type, company: item.company }
    case 'employee':
      return { user, employee: item.employee }
    case 'itEmployee':
      return { user, itTalent: item.itTalent }
  }
}

/** Marks or unmarks an item; resolves with the new state. */
export const toggleMark = async (item: Markable, isMarked: boolean) => {
  try {
    if (isMarked) await net.remove('/api/mark/remove', { condition: conditionOf(item) })
    else await net.post('/api/mark/add', { data: { ...item, user: appModel.user._id } })
  } catch (failure) {
    void error.perform(failure)
    return isMarked
  }
  if (item.type === 'position') emitter.emit('reloadCardNum')
  if (item.type === 'employee') emitter.emit('reloadMarkedPerson')
  return !isMarked
}
