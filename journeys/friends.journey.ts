import { deepEqual, equal } from 'node:assert/strict'
import type { Page, Response } from 'playwright-core'
import { choose } from './album.ts'
import { holdUploads } from './connection.ts'
import { back, press, pressButton, swipeLeft, visibleText } from './gestures.ts'
import { signedInPhone } from './signedInPhone.ts'
import { translate } from './translator.ts'
import { until, untilEqual, untilStill } from './until.ts'
import { journey, type World } from './world.ts'

/** A press on the open tab reloads it. */
const reloadTab = (page: Page) => page.getByRole('tab', { name: '人脉' }).last().click()
/** Opens a person's profile. */
const openProfile = async (page: Page, name: string) => {
  await press(page, name)
  await visibleText(page, '教育履历').waitFor()
}

/** Three seekers from the same school. */
const schoolmates = async (world: World) => {
  const { people, store } = world.service
  const third = store.first('user', ({ name }) => name === '苏晚')
  const named = store.all('user', ({ phone }) => phone === people.seeker || phone === people.engineer)
  const education = [{ school: '星霜大学', degree: '0005', start: '2012', end: '2016', major: '', degreeType: '1' }]
  for (const user of [...named, third].map(found => found?._id)) {
    const resume = store.first('resume', found => found.user === user)
    if (resume) store.update('resume', resume, { education })
    else store.add('resume', { user, education })
  }
  const enter = async (number: string) => {
    const phone = await signedInPhone(world, number)
    await phone.page.getByRole('tab', { name: '人脉' }).click()
    return phone
  }
  const lin = await enter(people.seeker)
  const chen = await enter(people.engineer)
  return { lin, chen, third: third?._id ?? '' }
}

journey('two seekers from the same school become friends, follow each other, chat and unfriend', async world => {
  const { store } = world.service
  const { lin, chen, third } = await schoolmates(world)
  await press(lin.page, '校友')
  await openProfile(lin.page, '陈浩宇')
  await press(lin.page, '加好友')
  await lin.page.getByLabel('发送添加好友申请').fill('您好，我们是校友')
  await press(lin.page, '发送')
  await visibleText(lin.page, '已申请').waitFor()
  await world.shot(lin.page, 'friends-card')

  await visibleText(chen.page, /个好友申请/).waitFor()
  await press(chen.page, '我的好友')
  await press(chen.page, '好友申请')
  await chen.page.getByRole('button', { name: /^林悦/ }).click()
  await visibleText(chen.page, '林悦: 您好，我们是校友').waitFor()
  // Race: the other person follows at the same time, which results in a mutual relation.
  await press(lin.page, '+关注')
  await visibleText(lin.page, '已关注').waitFor()
  await press(chen.page, '+关注')
  await visibleText(chen.page, '已关注').waitFor()
  const relations = store.all('care', ({ createBy, user }) => createBy === chen.me || user === chen.me)
  deepEqual([relations.length, relations[0]?.type], [1, 'bothCare'])

  await press(chen.page, '通过好友申请')
  await chen.page.getByPlaceholder('新消息').fill('你好，老同学')
  await chen.page.getByPlaceholder('新消息').press('Enter')
  // A message written at once follows the greeting.
  await visibleText(chen.page, /^Hi 朋友/).waitFor()
  await untilEqual(
    () => store.all('chat', ({ from, to }) => from === chen.me && to === lin.me).map(({ text }) => text),
    ['我通过了你的好友申请，现在可以开始聊天了', '你好，老同学'],
  )
  await back(chen.page)
  await press(chen.page, '备注姓名')
  await chen.page.getByLabel('添加备注名').fill('林学姐')
  await press(chen.page, '确定')
  await visibleText(chen.page, '林悦（林学姐）').waitFor()
  await back(chen.page)
  await back(chen.page)
  await visibleText(chen.page, '林悦 ( 林学姐 )').waitFor()
  await world.shot(chen.page, 'friends-list')

  await back(lin.page)
  await visibleText(lin.page, '苏晚').waitFor()

  // Race: the other person sends a request at the same time.
  await openProfile(lin.page, '苏晚')
  await press(lin.page, '加好友')
  await visibleText(lin.page, '发送添加好友申请').waitFor()
  store.add('friend', { applyUser: third, user: lin.me, status: 'apply', comment: '你好' })
  await press(lin.page, '发送')
  await lin.page.getByPlaceholder('新消息').waitFor()
  await back(lin.page)
  await visibleText(lin.page, '发消息').waitFor()
  await back(lin.page)

  await lin.page.getByRole('tab', { name: '消息' }).click()
  await press(lin.page, '你好，老同学')
  await lin.page.getByRole('textbox').filter({ visible: true }).waitFor()
  await swipeLeft(chen.page, visibleText(chen.page, '林悦 ( 林学姐 )'))
  await chen.page.getByRole('button', { name: '删除' }).filter({ visible: true }).first().click()
  await visibleText(chen.page, '还没有好友，快去添加吧！').waitFor()
  await lin.page.getByRole('textbox').filter({ visible: true }).fill('在吗？')
  await lin.page.getByRole('textbox').filter({ visible: true }).press('Enter')
  await visibleText(lin.page, '对方已经不是您的好友，消息发送失败').waitFor()
})

/** Field of the request's condition for each kind of people. */
const asked = { 同城: 'place', 同乡: 'hometown', 校友: 'school' } as const

journey('recycled rows show the right people, also while the browser translates the page', async world => {
  const { page, start } = await signedInPhone(world, world.service.people.seeker)
  const people = async () => (await page.getByRole('button', { name: /\d岁/ }).allInnerTexts()).sort()
  const show = async (...kinds: (keyof typeof asked)[]) => {
    await reloadTab(page)
    for (const kind of kinds) {
      // With a slow connection a reply for another kind may still arrive.
      const isIt = (reply: Response) =>
        reply.url().endsWith('/userListData') && reply.request().postDataJSON().condition[asked[kind]].length > 0
      await Promise.all([page.waitForResponse(isIt), press(page, kind)])
      await until(async () => (await people()).length > 5)
      await untilStill(page, people)
    }
  }
  await show('同城')
  const plain = await people()
  await start()
  await page.getByRole('tab', { name: '人脉' }).waitFor()
  await translate(page)
  await show('同乡', '校友', '同城')
  deepEqual(await people(), plain)
})

const dot = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

journey('a post with nine photos is liked, commented and deleted, with the same counts on both phones', async world => {
  const { store } = world.service
  const { lin, chen } = await schoolmates(world)
  for (const kind of ['comment', 'like', 'post'] as const) {
    for (const record of store.all(kind)) store.remove(kind, record)
  }
  await Promise.all([lin.page, chen.page].map(page => press(page, '动态')))
  await visibleText(lin.page, '暂无内容').waitFor()

  const releaseUploads = await holdUploads(chen.page)
  await chen.page.getByLabel('发动态').click()
  await chen.page.getByLabel('这一刻的想法...').fill('终于拿到了内定！')
  await chen.page.getByRole('button', { name: '照片', exact: true }).click()
  const files = Array.from({ length: 9 }, (_, index) => ({ name: `${index}.png`, mimeType: 'image/png', buffer: dot }))
  await choose(chen.page, files, () => press(chen.page, '从相册中选择'))
  await chen.page.getByLabel('上传中').first().waitFor()
  await world.shot(chen.page, 'post-uploading')
  await press(chen.page, '发布')
  releaseUploads()
  await visibleText(chen.page, '终于拿到了内定！').last().waitFor()
  await untilEqual(() => store.all('post').length, 1)
  equal(store.all('post')[0]?.images?.length, 9)

  await reloadTab(lin.page)
  await press(lin.page, '终于拿到了内定！')
  await press(lin.page, '快来发表你的评论吧')
  await press(lin.page, '评论')
  await lin.page.getByRole('textbox').filter({ visible: true }).fill('恭喜！')
  await press(lin.page, '发送')
  await visibleText(lin.page, '评论 1').waitFor()
  await press(lin.page, '赞')
  await visibleText(lin.page, '赞 1').waitFor()
  await world.shot(lin.page, 'post')
  // The pressed picture opens first.
  await pressButton(lin.page, '照片2')
  await visibleText(lin.page, '2 / 9').waitFor()
  // It stays in its place while the phone is unfolded.
  await lin.page.setViewportSize({ width: 480, height: 844 })
  await untilEqual(async () => (await lin.page.getByTestId('viewer').locator('img').nth(1).boundingBox())?.x, 0)
  await lin.page.setViewportSize({ width: 390, height: 844 })
  await lin.page.getByTestId('viewer').click()
  await lin.page.getByTestId('viewer').waitFor({ state: 'detached' })
  // The post shows changes made on a page above it.
  await visibleText(lin.page, '+关注').waitFor()
  await lin.page.getByLabel('陈浩宇', { exact: true }).last().click()
  await visibleText(lin.page, '加好友').waitFor()
  await press(lin.page, '+关注')
  await visibleText(lin.page, '已关注').waitFor()
  await back(lin.page)
  await visibleText(lin.page, '已关注').waitFor()

  await reloadTab(chen.page)
  await chen.page.getByRole('button', { name: '评论 1' }).waitFor()
  await chen.page.getByRole('button', { name: /^1条未读\s*评论$/ }).click()
  await press(chen.page, '回复')
  await chen.page.getByRole('textbox').filter({ visible: true }).fill('谢谢你！')
  await press(chen.page, '发送')
  await visibleText(chen.page, /共1条回复/).waitFor()
  await press(chen.page, '恭喜！')
  await visibleText(chen.page, /谢谢你！/).waitFor()
  await world.shot(chen.page, 'comment')

  await back(lin.page)
  await reloadTab(lin.page)
  await lin.page.getByRole('button', { name: '评论 2' }).waitFor()
  await press(lin.page, '终于拿到了内定！')
  await press(lin.page, /共1条回复/)
  await lin.page.getByRole('button', { name: '赞 0' }).last().click()
  await lin.page.getByRole('button', { name: '赞 1' }).last().waitFor()
  await press(lin.page, /谢谢你！/)
  await lin.page.getByTestId('sheet').getByText('回复').click()
  await lin.page.getByPlaceholder('回复@陈浩宇(500字以内)').fill('周末庆祝一下？')
  await press(lin.page, '发送')
  await visibleText(lin.page, '2条回复').waitFor()
  await back(lin.page)
  await visibleText(lin.page, '评论 3').waitFor()
  await visibleText(lin.page, '赞 2').waitFor()
  await back(lin.page)
  await lin.page.getByRole('button', { name: '评论 3' }).waitFor()
  await lin.page.getByRole('button', { name: '赞 2' }).waitFor()

  await press(chen.page, '查看原动态')
  await visibleText(chen.page, '评论 3').waitFor()
  await press(chen.page, '删除')
  await press(chen.page, '确定')
  await visibleText(chen.page, '该内容已被删除').first().waitFor()
  await lin.page.getByRole('button', { name: /评论$/ }).first().click()
  await visibleText(lin.page, '暂无内容').waitFor()
  deepEqual([store.all('comment').length, store.all('like').length], [0, 0])
  await back(lin.page)
  // Deleted posts disappear from the list.
  await visibleText(lin.page, '终于拿到了内定！').waitFor({ state: 'detached' })
})
