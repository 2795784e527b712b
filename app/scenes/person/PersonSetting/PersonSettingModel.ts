import { observable } from 'mobx'
import { sendHelp } from '#/core/actions/sendHelp'
import { error, i, log, net } from '#/core/ServiceHub'
import { forget } from '#/core/store/forget'
import { ask } from '#/core/tool'
import { ClearCache } from '#/platform/cache'
import { device } from '#/platform/device'
import { os } from '#/platform/os'

export class PersonSettingModel {
  readonly version = device.version
  @observable accessor removeVersion = ''
  @observable accessor cacheSize = '0MB'

  open() {
    void this.fetchVersion()
    ClearCache.getAppCacheSize((size, unit) => {
      this.cacheSize = size + unit
    })
  }

  private async fetchVersion() {
    try {
      const { version = '' } = await net.get('/api/version/get', { condition: { os, kind: 'new' } }, false)
      this.removeVersion = version
    } catch (failure) {
      await error.perform(failure)
    }
  }

  sendHelp = (content: string) => sendHelp(content, undefined, 'jobhunt')

  /** What was read can be had again from the server; the session stays. */
  onClerCachePress = async () => {
    if (!(await ask(i('确定要清除缓存吗?')))) return
    await forget('allChats').catch(log.error)
    ClearCache.clearAppCache(() => {
      this.cacheSize = '0MB'
    })
  }
}
