import { type Exit, mayLeave } from '#/core/nav/leaving'
import { nav } from '#/core/ServiceHub'
import { isIncomplete, type PhotoTaker } from './mayGoOut'

/**
 * For a form that is left without a question, as `otherwise` says: it asks one as long as photos are on their way, for
 * they would be lost.
 */
export const photoExit = <Otherwise extends Exit | undefined>(
  otherwise: Otherwise,
  ...takers: readonly PhotoTaker[]
): Exit | Otherwise =>
  isIncomplete(...takers)
    ? {
        isHeld: true,
        leave: async () => {
          if (await mayLeave('content')) await (otherwise ? otherwise.leave() : nav.cancel())
        },
      }
    : otherwise
