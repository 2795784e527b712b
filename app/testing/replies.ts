import { PickerModal } from '#/components/PickerModal/PickerModal'
import { nav } from '#/core/ServiceHub'

/** Result of a sheet or screen, computed from its params. */
export type Reply = (params: never) => unknown

/** Turns some of the wheels and leaves the others. */
export const turned =
  (wheels: object): Reply =>
  ({ chosen }: { chosen: object }) => ({ ...chosen, ...wheels })
export const noReply: Reply = () => undefined

/** Resolves all further sheets and screens with this result. */
export const replyWith = (reply: Reply) => {
  jest.spyOn(nav, 'go').mockImplementation(async (_scene, params) => reply(params as never) as never)
  jest.spyOn(PickerModal, 'ask').mockImplementation(async params => reply(params as never) as never)
}
