import AsyncStorage from '@react-native-async-storage/async-storage'
import { CONST } from '#/core/CONST'
import { deviceStore, ownerOf } from './deviceStore'

const entry = { id: 'a' }
/** Entries stored by earlier versions, by key, with their reader: a changed key would lose them. */
const kept: [key: string, value: unknown, read: () => Promise<unknown>][] = [
  ['$user', { _id: 'me' }, deviceStore.user.read],
  ['$localUser', [{ _id: 'a' }], deviceStore.guest.user.read],
  ['$localHope', [{ _id: 'a' }], deviceStore.guest.hope.read],
  ['$localChanel', [{ _id: 'a' }], deviceStore.guest.chanel.read],
  ['$registerUser', { name: 'Lin' }, deviceStore.registration.read],
  ['$registerStep', '3', deviceStore.registrationStep.read],
  ['employeeCondition', { city: '13' }, () => deviceStore.filter('employeeCondition').read()],
  ['$homepageC', 'picture', () => deviceStore.closedPicture(CONST.KEY_HOMEPAGEC).read()],
  ['me-$msg-peer', [entry], () => deviceStore.messages('me', 'peer').read()],
  ['me-$msg-unsent-peer', { text: 'written' }, () => deviceStore.unsent('me', 'peer').read()],
  ['$unread-me', { peer: 2 }, () => deviceStore.unread('me').read()],
  ['$unreadId-me', ['notice'], () => deviceStore.unreadNotices('me').read()],
  ['$common-me', ['phrase'], () => deviceStore.phrases('me', []).read()],
  ['$btbCommon-me', ['phrase'], () => deviceStore.partnerPhrases('me', []).read()],
  ['$cUserRecordView', [entry], deviceStore.behavior.views.read],
  ['$cUserRecordCommunicate', [entry], deviceStore.behavior.messages.read],
  ['$cUserRecordUserId', 'me', deviceStore.behavior.owner.read],
  ['$cUserRecommendPosition', [{ _id: 'a' }], deviceStore.behavior.recommended.read],
  ['$cUserPositionRecommendSwitch', false, deviceStore.behavior.isOn.read],
  ['$cUserPositionThirtyNotRecommend', true, deviceStore.behavior.isPaused.read],
]

test.each(kept)('deviceStore still reads the entry %s of earlier app versions', async (key, value, read) => {
  await AsyncStorage.setItem(key, JSON.stringify(value))
  expect([await read(), ownerOf(key)]).toEqual([value, /\bme\b/.test(key) ? 'me' : undefined])
})
