import { observable } from 'mobx'
import { sendHelp } from '#/core/actions/sendHelp'
import { i, log } from '#/core/ServiceHub'
import { forget } from '#/core/store/forget'
import { ask } from '#/core/tool'
import { ClearCache } from '#/platform/cache'
import { AppVersion } from '../shared/AppVersion'

export class PersonSettingModel extends AppVersion {
  @observable accessor cacheSize = '0MB'

  open() {
    void this.fetchVersion()
    ClearCache.getAppCacheSize((size, unit) => {
      this.cacheSize = size + unit
    })
  }

  sendHelp = (content: string) => sendHelp(content, undefined, 'jobhunt')

  /** What was read can be had again from the server; the session stays, and what has not gone out. */
  onClerCachePress = async () => {
    if (!(await ask(i('确定要清除缓存吗?')))) return
    await forget('readChats').catch(log.error)
    ClearCache.clearAppCache(() => {
      this.cacheSize = '0MB'
    })
  }
}
