import { PublishInformationModel } from './PublishInformationModel'

test('a post that has only photos is not thrown away unasked, nor one that has only words', () => {
  const open = () => new PublishInformationModel()
  const [empty, photos, words] = [open(), open(), open()]
  photos.photos.set(['photo'])
  words.onChangePress('你好')
  expect([empty, photos, words].map(({ exit }) => exit.isHeld)).toEqual([false, true, true])
})
