import { observableRef } from 'mobx'
import { log, nav, net } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { WebEntryRecord } from '#contract'

export class HelpPageModel {
  @observableRef accessor entry: Partial<WebEntryRecord> = {}
  private readonly index: number

  constructor({ index }: { index: number }) {
    this.index = index
  }

  open = async () => {
    try {
      this.entry = await net.get('/api/toWebview/get', { condition: { index: this.index } }, false)
    } catch (failure) {
      log.error('No help page', failure)
    }
  }

  onHelpPress = () => {
    const { url = '', appTitle = '', shareTitle = '', shareDescription = '', shareImg = '' } = this.entry
    void nav.go('webview', {
      url,
      title: appTitle,
      param: null,
      onMessage: () => {},
      webViewParam: { userId: appModel.user._id },
      share: { appTitle, shareTitle, shareDescription, shareImg },
    })
  }
}
