import { observable } from 'mobx'
import { autosavedPhoto } from '#/components/ChoosePhoto/autosavedPhoto'
import { choosePhoto } from '#/components/ChoosePhoto/choosePhoto'
import { fetchOwnUser } from '#/core/actions/fetchOwnUser'
import { updateOwnUser } from '#/core/actions/updateOwnUser'
import { router } from '#/core/router/router'
import { CONST, error, i, nav, net, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { isRecruiter, pressed } from '#/core/tool'

/** How a person appears to those whom they talk to: a recruiter by the business card, a seeker as themselves. */
export class BasicModel {
  readonly isRecruiter = isRecruiter()
  // What the phone knows shows until the server has answered.
  private readonly known = (this.isRecruiter ? appModel.user.card : appModel.user) ?? {}
  @observable accessor photo: string = this.known.avatar || (CONST.DEFAULT_HR_AVATAR_V2[0] ?? '')
  @observable accessor name = this.known.name ?? ''
  @observable accessor wechat = appModel.user.wechatId ?? ''
  readonly portrait = autosavedPhoto(this.isRecruiter ? 'card' : 'portrait', avatar => this.save(avatar))
  private isRead = false

  open() {
    void this.init()
  }

  async init() {
    try {
      const user = await fetchOwnUser()
      const { name = '', avatar } = (this.isRecruiter ? user.card : user) ?? {}
      this.name = name
      this.photo = avatar || this.photo
      this.wechat = user.wechatId ?? ''
      this.isRead = true
    } catch (failure) {
      await error.perform(failure)
    }
  }

  /** What could not be read is not changed; a press asks for it again. */
  @pressed private async whenRead(work: () => unknown) {
    if (!this.isRead) await this.init()
    if (this.isRead) await work()
  }

  onSwitchPhotoPress = () => this.whenRead(() => this.portrait.change(() => choosePhoto({ type: 'hr' })))

  private async save(avatar: string) {
    const changes = this.isRecruiter ? { card: { avatar } } : { avatar }
    // Nobody waits for a photo that is on its way.
    const waiting = !this.portrait.photo
    await updateOwnUser(changes, { waiting, ask: (id, data) => net.post('/api/user/update', { id, data }, waiting) })
    this.photo = avatar
    toast.show(i('上传头像成功'))
  }

  onToCardPress = () =>
    this.whenRead(async () => {
      const answer = await nav.go('card', { mod: CONST.MOD.BASIC })
      if (!answer) return
      this.name = answer.name
      this.photo = answer.photo
    })

  onWechatPress = () =>
    this.whenRead(() => router.open('positionDescriptionItem', { mod: CONST.MOD.WECHAT, fromModel: this }))

  /** The editor has saved the new id. */
  sendWechat = (wechatId: string) => {
    this.wechat = wechatId
    return appModel.save({ user: { ...appModel.user, wechatId } })
  }
}
