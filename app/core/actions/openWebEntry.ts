import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { WebEntryRecord } from '#contract'

/** Opens the web page behind a picture or button on a tab, with a share button. */
export const openWebEntry = (entry: Partial<WebEntryRecord>) => {
  const { url = '', appTitle = '', shareTitle = '', shareDescription = '', shareImg = '' } = entry
  void nav.go('webview', {
    url,
    title: appTitle,
    param: null,
    webViewParam: { userId: appModel.user._id },
    share: { appTitle, shareTitle, shareDescription, shareImg },
  })
}
