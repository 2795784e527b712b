import { PickerModal } from '#/components/PickerModal/PickerModal'
import { nav } from '#/core/ServiceHub'

/** What the person answers to wheels or on another screen, made of the params that these were opened with. */
export type Reply = (params: never) => unknown

/** Turns some of the wheels and leaves the others. */
export const turned =
  (wheels: object): Reply =>
  ({ chosen }: { chosen: object }) => ({ ...chosen, ...wheels })
export const noReply: Reply = () => undefined

/** From now on wheels and screens that are opened get this reply. */
export const replyWith = (reply: Reply) => {
  jest.spyOn(nav, 'go').mockImplementation(async (_scene, params) => reply(params as never) as never)
  jest.spyOn(PickerModal, 'ask').mockImplementation(async params => reply(params as never) as never)
}
