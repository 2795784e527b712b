import { lazy } from '../../app/data/lazy.ts'
import type { CareRelation, FriendRequest, RecordMeta } from '../../contract/index.ts'
import type { Kinds } from '../records/kinds.ts'
import { engineerId, friendId, leftSeekerId, linYueId } from './named.ts'
import { daysAgo, sampleId, seededRandom } from './random.ts'
import type { Sample } from './seekers.ts'

/** Network of the sample seekers: friendships and posts. */

const seekerId = (number: number) => sampleId('5e', number)
const me = linYueId

const remarks = ['语言学校同学', '大连老乡', '合租室友', '前同事小组长']
const wishes = [
  '您好，我也在做贸易，想多认识一些同行。',
  '老乡您好！我刚来东京不久，希望能和您成为朋友。',
  '看了您的动态，很有共鸣，希望能和您成为朋友。',
]

export const friends = (): Sample<FriendRequest>[] => {
  const request = (at: number, status: FriendRequest['status'], isMine: boolean): Omit<FriendRequest, 'createAt'> => ({
    _id: sampleId('f4', 100 + at),
    applyUser: isMine ? me : seekerId(at),
    user: isMine ? seekerId(at) : me,
    status,
    comment: wishes[at % wishes.length] ?? '',
    applyUserRemark: '',
    userRemark: '',
    updateAt: daysAgo(at < 240 ? at / 7 : (at - 239) / 7),
  })
  return [
    {
      _id: sampleId('f4', 1),
      user: me,
      applyUser: friendId,
      status: 'agree',
      comment: wishes[0],
      applyUserRemark: '',
      userRemark: '',
      updateAt: daysAgo(3),
    },
    ...Array.from({ length: 29 }, (_, index) => {
      const isMine = index % 2 === 0
      const remark = index % 6 === 0 ? (remarks[index / 6] ?? '') : ''
      return { ...request(200 + index, 'agree', isMine), [isMine ? 'userRemark' : 'applyUserRemark']: remark }
    }),
    ...Array.from({ length: 12 }, (_, index) =>
      request(240 + index, index < 4 ? 'apply' : index < 7 ? 'ignore' : 'agree', false),
    ),
    ...Array.from({ length: 5 }, (_, index) => request(260 + index, index < 3 ? 'apply' : 'ignore', true)),
    { ...request(270, 'apply', false), user: engineerId },
  ]
}

export const cares = () => {
  const care = (first: number, count: number, relation: (peer: string) => Partial<CareRelation>) =>
    Array.from({ length: count }, (_, index): Sample<CareRelation> => {
      const number = first + index
      return { _id: sampleId('ca', number), createAt: daysAgo(number % 50), ...relation(seekerId(number)) }
    })
  return [
    ...care(205, 14, user => ({ createBy: me, user, type: 'care' })),
    ...care(225, 9, createBy => ({ createBy, user: me, type: 'care' })),
    ...care(280, 3, user => ({ createBy: me, user, type: 'bothCare' })),
    ...care(284, 3, createBy => ({ createBy, user: me, type: 'bothCare' })),
  ]
}

const thoughts = [
  '来日本第六年，终于拿到了JLPT N1的合格证书！晚上和朋友去吃了一顿烤肉庆祝。',
  '请问大家的在留资格更新一般要等多久？我已经提交一个半月了，有点担心。',
  '今天第一次独立给日本客户做报告，准备了整整一周。结束的时候对方说“わかりやすかったです”，瞬间觉得所有的加班都值得了。回家路上买了便利店的布丁奖励自己，明天继续加油！',
  '周末去镰仓走了走，海边的风很舒服。',
  '分享一个面试经验：二次面试几乎一定会问“为什么不在中国工作”。我的回答是先讲自己在日本学到了什么，再讲这些和公司的海外业务有什么关系，最后说五年以后想做的事。不要背稿子，说慢一点没关系，听不清楚就大方地请对方再说一遍。',
  '有没有同样在做贸易事务的朋友？想交流一下通关单据的处理方法。',
  '搬家终于结束了🎉 初期费用比想象的高很多，建议大家提前准备四到五个月的房租。',
  '公司楼下新开的兰州拉面，味道居然很正宗，推荐！',
  '梅雨季节，大家的衣服都怎么晾？求推荐除湿机。',
  '年末调整的表格第一次自己填完了，其实没有那么难。保险料控除证明书一定不要扔，十月左右会寄到家里，弄丢了要打电话重新申请，要等一个星期以上。',
  '转职三个月的感想：工资涨了一点，通勤时间少了四十分钟，幸福感涨了很多。',
  '有人一起学簿记二级吗？',
  '上周参加了同乡会，认识了很多有意思的人。在外面听到家乡话真的很亲切。',
  '樱花开了😊',
]
/** Edge cases of folding: the longest text shown in full, one letter more, and one cut at an emoji. */
const edges = [66, 67].map(length => '在日本找工作的每一天都是新的练习。'.repeat(5).slice(0, length))
const emojiAtTheFold = `${'慢慢来，比较快。'.repeat(9).slice(0, 65)}😀后面还有一句话。`

const pictureCounts = [0, 1, 0, 2, 3, 0, 4, 1, 5, 6, 0, 9, 1, 7, 8]
/** Posts with long threads: the sixth of the first seeker's own, and the first of the others. */
const busyPost = sampleId('b0', 6)
const busyComment = sampleId('b1', 1)

export const posts = lazy(() => {
  const { between, pick } = seededRandom(4200)
  return Array.from({ length: 75 }, (_, index): Sample<Kinds['post'] & RecordMeta> => {
    const isMine = index < 15
    const pictures = pictureCounts[index % pictureCounts.length] ?? 0
    const content =
      index === 20 ? emojiAtTheFold : (edges[index - 21] ?? (pictures > 1 && index % 4 === 3 ? '' : pick(thoughts)))
    return {
      _id: sampleId('b0', index + 1),
      user: isMine ? me : index === 24 ? leftSeekerId : seekerId(200 + ((index * 7) % 60)),
      content,
      images: Array.from({ length: pictures }, (_, picture) => sampleId('d2', index * 3 + picture)),
      createAt: daysAgo(isMine ? 1 + index * 50 + between(0, 9) : 0.05 + (index - 15) ** 1.6 * 0.9),
    }
  })
})

const answers = [
  '说得真好！',
  '我也是这样过来的，加油💪',
  '慢慢来，会越来越好的。',
  '谢谢分享！',
  '同感，第一年最辛苦，后面会越来越好的。',
  '周末一起吃饭吧。',
  '一切都会顺利的。',
  '有空一起聊聊。',
]

export const postComments = lazy(() => {
  const { pick, between } = seededRandom(4300)
  const all: (Sample<Kinds['comment'] & RecordMeta> & { createAt: string })[] = []
  const say = (comment: Omit<Kinds['comment'], 'text'>, days: number, text = pick(answers)) => {
    const _id = sampleId('b1', all.length + 1)
    all.push({ _id, ...comment, text, createAt: daysAgo(days) })
    return _id
  }
  const others = (at: number) => seekerId(200 + ((at * 11) % 70))
  for (let at = 0; at < 30; at++) {
    say({ user: others(at), post: busyPost, to: me, unread: at > 27 }, 2 - at / 20, at ? undefined : '请问是哪家学校？')
  }
  for (let at = 0; at < 30; at++) {
    const to = at % 3 ? others(0) : others(at - 1)
    const answered = all.findLast(({ user, under }) => user === to && (under ?? busyComment) === busyComment)
    say(
      { user: at % 5 ? others(at) : me, post: busyPost, under: busyComment, answers: answered?._id, to },
      1.5 - at / 30,
    )
  }
  // Replies to the first seeker's comments.
  for (const at of [16, 18, 23]) {
    const { _id: post = '', user: author = '' } = posts()[at] ?? {}
    const own = say({ user: me, post, to: author, unread: true }, 0.04)
    say({ user: author, post, under: own, answers: own, to: me, unread: at !== 23 }, 0.02)
  }
  for (const { _id: post, user: to = '' } of posts().slice(15, 55)) {
    for (let left = between(0, 4); left > 0; left--) say({ user: others(between(0, 60)), post, to }, 0.03)
  }
  return all
})

export const likes = lazy(() => {
  const { between } = seededRandom(4400)
  const all: Sample<Kinds['like'] & RecordMeta>[] = []
  const like = (user: string, liked: Omit<Kinds['like'], 'user'>, days: number) => {
    if (
      !all.some(
        one =>
          one.user === user && one.post === liked.post && one.comment === liked.comment && one.reply === liked.reply,
      )
    ) {
      all.push({ _id: sampleId('b2', all.length + 1), user, ...liked, createAt: daysAgo(days) })
    }
  }
  for (const { _id: post, user: to = '' } of posts()) {
    for (let left = between(0, 12); left > 0; left--) like(seekerId(between(200, 290)), { post, to }, 0.02)
  }
  const mine = postComments().filter(({ user }) => user === me)
  for (const [at, { _id, post = '', under }] of mine.entries()) {
    like(
      seekerId(210 + at),
      under
        ? { post, comment: under, reply: _id, to: me, unread: at < 2 }
        : { post, comment: _id, to: me, unread: true },
      0.01,
    )
  }
  like(friendId, { post: busyPost, to: me, unread: true }, 0.005)
  return all
})
