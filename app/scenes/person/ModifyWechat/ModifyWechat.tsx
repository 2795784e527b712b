import { Button } from '#/components/Button/Button'
import { MenuRows } from '#/components/MenuRows/MenuRows'
import { Page } from '#/components/Page/Page'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { ModifyWechatModel } from './ModifyWechatModel'

export const ModifyWechat = screen({
  name: 'ModifyWechat',
  page: '绑定微信号',
  model: ModifyWechatModel,
  draw: ({ model }) => (
    <Page
      title={i('绑定微信号')}
      foot={
        <Button
          ends={model.nickname !== ''}
          text={i(model.nickname ? '解除绑定' : '开始绑定')}
          onPress={model.onBindWechatPress}
          style={{ flex: 1 }}
        />
      }
    >
      <MenuRows blocks={[[{ text: i('微信昵称'), value: model.nickname || i('未绑定') }]]} />
    </Page>
  ),
})
