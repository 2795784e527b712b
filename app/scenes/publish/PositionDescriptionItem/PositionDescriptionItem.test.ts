import { sendHelp } from '#/core/actions/sendHelp'
import { nav, toast } from '#/core/ServiceHub'
import { flushPromises } from '#/testing/flushPromises'
import { server } from '#/testing/server'
import { PositionDescriptionItemModel } from './PositionDescriptionItemModel'

const told = jest.spyOn(toast, 'show').mockImplementation(() => {})
const closed = jest.fn()
jest.spyOn(nav, 'of').mockReturnValue({ isOpen: true, ok: closed, cancel: () => {} })
const phrases = { onCommonAdd: jest.fn(), onCommonEdit: jest.fn() }

beforeEach(() => jest.clearAllMocks())

test('PositionDescriptionItemModel saves a phrase once, as it was typed, and refuses an empty one', async () => {
  const edited = new PositionDescriptionItemModel({
    mod: 'common',
    fromModel: phrases,
    commonText: '好',
    commonKey: '0002',
  })
  expect(edited.text).toBe('好')
  edited.onChangeText(' 好的 ')
  await Promise.all([edited.onSavePress(), edited.onSavePress()])
  await edited.onSavePress()
  expect([phrases.onCommonEdit.mock.calls, closed.mock.calls.length]).toEqual([[['0002', ' 好的 ']], 1])

  const added = new PositionDescriptionItemModel({ mod: 'jpCommon', fromModel: phrases })
  added.onChangeText('  ')
  await added.onSavePress()
  expect([told.mock.calls, phrases.onCommonAdd.mock.calls]).toEqual([
    ['常用語を入力してください'].map(text => [text]),
    [],
  ])
})

test('PositionDescriptionItemModel stays open if the device cannot store a phrase', async () => {
  phrases.onCommonAdd.mockRejectedValueOnce(new Error('请清理存储空间后重试'))
  const model = new PositionDescriptionItemModel({ mod: 'jpCommon', fromModel: phrases })
  model.onChangeText('周五有空')
  await model.onSavePress()
  expect([told.mock.calls, closed.mock.calls.length]).toEqual([[['请清理存储空间后重试']], 0])
})

test('PositionDescriptionItemModel returns a WeChat id only after the server has saved it', async () => {
  const fromModel = { wechat: 'old', sendWechat: jest.fn() }
  const save = async () => {
    const model = new PositionDescriptionItemModel({ mod: 'wechat', fromModel })
    model.onChangeText('new\n')
    void model.onSavePress()
    await flushPromises()
  }
  server.answers['/api/user/update'] = new Error('no line')
  await save()
  expect(fromModel.sendWechat).not.toHaveBeenCalled()
  server.answers = {}
  await save()
  expect(fromModel.sendWechat).toHaveBeenCalledWith('new')
})

test('PositionDescriptionItemModel keeps feedback that could not be sent', async () => {
  const model = new PositionDescriptionItemModel({ mod: 'help', positionDescriptionModel: { sendHelp } })
  model.onChangeText('写了很久的反馈')
  server.answers['/api/help/add'] = new Error('no line')
  await model.onSavePress()
  expect([closed.mock.calls.length, model.text]).toEqual([0, '写了很久的反馈'])
  server.answers = {}
  await model.onSavePress()
  expect(closed).toHaveBeenCalledTimes(1)
})
