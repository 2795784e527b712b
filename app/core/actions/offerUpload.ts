import { ActionSheet } from '#/core/feedback/ActionSheet'
import { i, nav, statis } from '#/core/ServiceHub'

/** Offers the two ways to upload a resume file; resolves when the chosen guide has been closed. */
export const offerUpload = async () => {
  const choice = await ActionSheet.ask([i('电脑上传'), i('手机上传'), i('取消')])
  statis.setPoint('Resume', { type: choice === 0 ? 'p' : 'm', mode: 'C' })
  if (choice < 2) await nav.go('uploadGuide', { kind: choice === 0 ? 'computer' : 'phone' })
}
