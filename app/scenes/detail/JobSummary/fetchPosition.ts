import { net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { preloadable } from '#/core/utils/preloadable'
import type { JobSummaryParams } from '../params'

/** Fetches a position as the viewer may see it. */
export const fetchPosition = (position: string, mod: JobSummaryParams['mod']) =>
  net.get('/api/position/detail', { position, user: appModel.user._id, isJobEntry: mod === 'cemployee' }, false)

/** The same request, sent with the press on a row. */
export const earlyPosition = preloadable(fetchPosition)
