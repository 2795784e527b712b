import { confirmDiscard, type LeaveGuard } from '#/core/nav/leaveGuard'
import { nav } from '#/core/ServiceHub'
import { isIncomplete, type UploadField } from './readyToSubmit'

/**
 * For a form that is left without a question, as `otherwise` says: it asks one as long as photos are on their way, for
 * they would be lost.
 */
export const guardPendingUploads = <Otherwise extends LeaveGuard | undefined>(
  otherwise: Otherwise,
  ...takers: readonly UploadField[]
): LeaveGuard | Otherwise =>
  isIncomplete(...takers)
    ? {
        isHeld: true,
        leave: async () => {
          if (await confirmDiscard('content')) await (otherwise ? otherwise.leave() : nav.cancel())
        },
      }
    : otherwise
