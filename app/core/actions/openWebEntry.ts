import { nav } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { WebEntryRecord } from '#contract'

/** Opens the web page that a picture or a button of a tab stands for; it can be shared from there. */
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
