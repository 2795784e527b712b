import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { i, nav } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { appModel } from '#/core/store/AppModel'
import { Color, Font } from '#/core/theme'
import type { LikeNotice } from '#contract'
import { NoticeFrame } from '../shared/NoticeFrame'
import { AtName, Quote } from '../shared/Quote'
import { toPerson } from '../shared/toPerson'
import { MyThumbUpModel } from './MyThumbUpModel'

const toOwnPosts = () => void nav.go('informationsList', { user: appModel.user._id })

/** The liked comment, or the reply with the person it answers. */
const Liked = ({ notice }: { notice: LikeNotice }) => (
  <>
    <AtName name={notice.commentUserName} onPress={toOwnPosts} />
    {notice.type !== 'informationComment' && (
      <>
        <Text>{`${i('回复')} `}</Text>
        <AtName name={notice.replyUserName} onPress={() => toPerson(notice.replyUser ?? '')} />
      </>
    )}
    {notice.comment}
  </>
)

const Notice = ({ notice, model }: { notice: LikeNotice; model: MyThumbUpModel }) => {
  const isPost = notice.type === 'information'
  const open = () => model.onPress(notice)
  return (
    <NoticeFrame
      user={notice.likeUser}
      name={notice.likeUserName}
      avatar={notice.likeUserAvatar}
      sex={notice.likeUserSex}
      line={notice.time}
      onPress={open}
    >
      <View style={styles.deed}>
        <Text accessibilityRole="button" onPress={open} style={styles.text}>
          {i(isPost ? '赞了这条动态' : '赞了这条评论')}
        </Text>
        {isPost && <Icon name="thumb" size={16} filled color={Color.primary} />}
      </View>
      <Quote name={notice.informationUserName} content={notice.content}>
        {!isPost && <Liked notice={notice} />}
      </Quote>
    </NoticeFrame>
  )
}

export const MyThumbUp = screen({
  name: 'MyThumbUp',
  page: '点赞我的',
  model: MyThumbUpModel,
  draw: ({ model }) => (
    <Page title={i('点赞我的')}>
      <PagingList
        model={model.list}
        onEndReachedThreshold={0.6}
        renderItem={({ item }) => <Notice notice={item} model={model} />}
      />
    </Page>
  ),
})

const styles = StyleSheet.create({
  deed: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { ...Font.font15, color: Color.textDark },
})
