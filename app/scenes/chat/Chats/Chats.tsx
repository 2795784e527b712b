import { observer } from 'mobx-react-lite'
import { Text, View } from 'react-native'
import { CountBadge } from '#/components/CountBadge/CountBadge'
import { Icon } from '#/components/Icon/Icon'
import { KivoHeader } from '#/components/KivoHeader/KivoHeader'
import { EmptyAdvice } from '#/components/ListEmptyIcon/EmptyAdvice'
import { PagingList } from '#/components/PagingList/PagingList'
import { Press } from '#/components/Press/Press'
import { TabContent } from '#/components/TabContent/TabContent'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { appModel } from '#/core/store/AppModel'
import { Color } from '#/core/theme'
import { ChatRow } from './ChatRow'
import { ChatsModel } from './ChatsModel'
import { styles } from './ChatsStyles'
import { NoticeRow } from './NoticeRow'

interface Props {
  model: ChatsModel
}

const Title = observer(({ model, type, text, dot }: Props & { type: 'chat' | 'push'; text: string; dot: boolean }) => {
  const isShown = model.viewType === type
  return (
    <Press accessibilityRole="tab" aria-selected={isShown} onPress={() => model.onTypePress(type)} style={styles.title}>
      <Text style={[styles.titleText, isShown && styles.titleShown]}>{text}</Text>
      {isShown && <View style={styles.bar} />}
      {dot && <View style={[styles.dot, styles.titleDot]} testID={`dot-${type}`} />}
    </Press>
  )
})

const Header = observer(({ model }: Props) => (
  <KivoHeader>
    <View role="tablist" style={styles.titles}>
      {/* Includes chats with friends. */}
      <Title model={model} type="chat" text={i('聊天')} dot={appModel.badge > appModel.pushUnread} />
      <Title model={model} type="push" text={i('通知')} dot={appModel.pushUnread > 0} />
    </View>
    {(model.showCustomerService || model.serviceUnread) && (
      <Press
        accessibilityLabel={i('客服')}
        disabled={!model.showCustomerService}
        onPress={model.onChatWithServicePress}
        style={styles.service}
      >
        {model.showCustomerService && <Icon name="service" size={22} color={Color.textLight} />}
        <CountBadge count={model.serviceUnread} style={styles.serviceBadge} />
      </Press>
    )}
    <Press isFinal onPress={() => void model.onClearMsg()} style={styles.clear}>
      <Icon name="brush" size={18} color={Color.textLight} />
      <Text style={styles.clearText}>{i('清除未读')}</Text>
    </Press>
  </KivoHeader>
))

const bannerTexts = {
  push: '开启通知，不错过任何重要消息！',
  seeker: '开启通知，不错过任何一个面试机会！',
  recruiter: '开启通知，不错过任何一个应聘消息！',
}

const Banner = observer(({ model }: Props) => {
  if (!model.showToast || model.closeNotice) return null
  const { viewType, isSeeker } = model
  return (
    <View style={styles.notice}>
      <Icon name="bell" size={18} color={Color.primary} />
      <Text style={styles.noticeText}>
        {i(bannerTexts[viewType === 'push' ? 'push' : isSeeker ? 'seeker' : 'recruiter'])}
      </Text>
      <Press onPress={model.onOpenNotice} style={styles.noticeOpen}>
        <Text style={styles.noticeOpenText}>{i('去开启')}</Text>
      </Press>
      <Press accessibilityLabel={i('关闭')} onPress={model.onCloseNotice} style={styles.noticeClose}>
        <Icon name="close" size={16} color={Color.textGray} />
      </Press>
    </View>
  )
})

const advice = {
  seeker: ['还没有沟通中的职位，', '快去寻找心仪的职位吧!'],
  recruiter: ['还没有沟通中的求职者，', '快寻找心仪的候选人吧！'],
}
const Empty = ({ model: { isSeeker, onSeekPress } }: Props) => (
  <EmptyAdvice lines={advice[isSeeker ? 'seeker' : 'recruiter']} way="去寻找" onPress={onSeekPress} />
)

const lists = {
  chat: ({ model }: Props) => (
    <PagingList
      model={model.items}
      renderItem={({ item }) => <ChatRow entry={item} model={model} />}
      ListEmptyComponent={<Empty model={model} />}
      onEndReachedThreshold={0.06}
    />
  ),
  push: ({ model }: Props) => (
    <PagingList
      model={model.pushItems}
      renderItem={({ item }) => <NoticeRow entry={item} model={model} />}
      onEndReachedThreshold={0.06}
    />
  ),
}

export const Chats = screen({
  name: 'Chats',
  page: '聊天',
  model: ChatsModel,
  draw: ({ model }) => {
    const List = lists[model.viewType]
    return (
      <View style={styles.page}>
        <Header model={model} />
        <Banner model={model} />
        <TabContent tab={model.viewType}>
          <List model={model} />
        </TabContent>
      </View>
    )
  },
})
