import { StyleSheet, Text, View } from 'react-native'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { i, nav } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { appModel } from '#/core/store/AppModel'
import { Color, Font } from '#/core/theme'
import type { CommentNotice } from '#contract'
import { NoticeFrame } from '../shared/NoticeFrame'
import { RowButton } from '../shared/PersonRow'
import { AtName, Quote } from '../shared/Quote'
import { WritingFrame } from '../shared/WritingFrame'
import { MyCommentModel } from './MyCommentModel'

const Notice = ({ notice, model }: { notice: CommentNotice; model: MyCommentModel }) => {
  const isComment = notice.type === 'information'
  const open = () => model.onPress(notice.commentId)
  return (
    <NoticeFrame
      user={notice.commentUser}
      name={notice.commentUserName}
      avatar={notice.commentUserAvatar}
      sex={notice.commentUserSex}
      line={isComment ? `${notice.time} ${notice.commentUserAddress}` : notice.time}
      onPress={open}
      side={<RowButton text={i('回复')} of={notice.commentUserName} onPress={() => void model.onReplyPress(notice)} />}
    >
      <View style={styles.words}>
        <Text accessibilityRole="button" onPress={open} numberOfLines={2} style={styles.text}>
          {notice.comment}
        </Text>
        {isComment && <Text style={styles.count}>{`共${notice.commentCount}条回复  >`}</Text>}
      </View>
      <Quote name={notice.informationUserName} content={notice.content}>
        {!isComment && (
          <>
            <AtName
              name={notice.replyUserName}
              onPress={() => void nav.go('informationsList', { user: appModel.user._id })}
            />
            {notice.replyComment}
          </>
        )}
      </Quote>
    </NoticeFrame>
  )
}

export const MyComment = screen({
  name: 'MyComment',
  page: '评论我的',
  model: MyCommentModel,
  draw: ({ model }) => (
    <Page title={i('评论我的')} avoidsKeyboard>
      <WritingFrame writing={model.writing}>
        <PagingList
          model={model.list}
          onEndReachedThreshold={0.6}
          renderItem={({ item }) => <Notice notice={item} model={model} />}
        />
      </WritingFrame>
    </Page>
  ),
})

const styles = StyleSheet.create({
  words: { gap: 4 },
  text: { ...Font.font15, color: Color.textDark },
  count: { ...Font.font13, color: Color.primary },
})
