import { LoadPlaceholder } from '#/components/DetailFrame/LoadPlaceholder'
import { MenuRows } from '#/components/MenuRows/MenuRows'
import { Page } from '#/components/Page/Page'
import { japanNote } from '#/core/helper/japanTime'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { appModel } from '#/core/store/AppModel'
import { push } from '#/platform/push'
import { NoticeModel } from './NoticeModel'

const mails = {
  recruit: '开启后可在邮件中接收候选人简历以及重要消息提醒',
  jobhunt: '开启后可在邮件中接收未读消息提醒',
}

export const Notice = screen({
  name: 'Notice',
  page: '通知与提醒',
  model: NoticeModel,
  draw: ({ model }) => {
    const { arrival, sound, disturb, receiveEmail } = model
    const night = i('开启后每天20:00到次日08:00不接收推送消息') + japanNote()
    const nothingComes = push.isAvailable ? undefined : i('这里收不到推送通知，请打开Kivo查看新消息')
    const mail = i(mails[appModel.user.setting?.identity ?? 'jobhunt'])
    return (
      <Page title={i('通知与提醒')}>
        {arrival.isThere ? (
          <MenuRows
            blocks={[
              [
                { text: i('声音与振动'), note: nothingComes, toggle: sound },
                { text: i('夜间免打扰'), note: night, toggle: disturb },
                { text: i('邮件通知'), note: mail, toggle: receiveEmail },
              ],
            ]}
          />
        ) : (
          <LoadPlaceholder arrival={arrival} onReload={model.init} />
        )}
      </Page>
    )
  },
})
