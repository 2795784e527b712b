import { confirmDiscard, type LeaveGuard } from '#/core/nav/leaveGuard'
import { nav } from '#/core/ServiceHub'
import { isIncomplete, type UploadField } from './readyToSubmit'

/**
 * Leave guard for forms that otherwise close without a question: asks while uploads are pending, which would be lost.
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
