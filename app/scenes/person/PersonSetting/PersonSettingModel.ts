import { observable } from 'mobx'
import { sendHelp } from '#/core/actions/sendHelp'
import { i } from '#/core/ServiceHub'
import { clearUserData } from '#/core/store/clearUserData'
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

  /** Clears everything that can be downloaded again. The session and unsent messages stay. */
  onClerCachePress = async () => {
    if (!(await ask(i('确定要清除缓存吗?')))) return
    await clearUserData('readChats')
    ClearCache.clearAppCache(() => {
      this.cacheSize = '0MB'
    })
  }
}
