import { appModel } from '#/core/store/AppModel'
import { signedIn } from '#/core/tool'
import { readMe } from './readMe'

/** What the person's shared pictures show, read anew: another phone may have hidden something since. */
export const readDisplay = async (field: 'itcaseDisplay' | 'itTalentDisplay') => {
  if (signedIn()) {
    const { [field]: shown } = await readMe()
    appModel.user = { ...appModel.user, [field]: shown }
  }
  return appModel.user[field] ?? {}
}
