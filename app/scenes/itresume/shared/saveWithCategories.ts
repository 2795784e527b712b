import { saveResume } from '#/core/actions/saveResume'
import { emitter, itcase, net } from '#/core/ServiceHub'
import type { RequestOf, ResumeRecord } from '#contract'

/** Saves parts of the resume together with their custom categories. */
export const saveWithCategories = async (
  data: Partial<ResumeRecord>,
  categories: RequestOf<'POST', '/api/category/upsertFromResume'>,
) => {
  await Promise.all([saveResume(data), net.post('/api/category/upsertFromResume', categories)])
  await itcase.upsertCategory(categories.datas)
  emitter.emit('perfect')
}
