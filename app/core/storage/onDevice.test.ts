import AsyncStorage from '@react-native-async-storage/async-storage'
import { CONST } from '#/core/CONST'
import { onDevice, ownerOf } from './onDevice'

const entry = { id: 'a' }
/** What an earlier version may have kept, by its key, and what reads it: under another key it would be lost. */
const kept: [key: string, value: unknown, read: () => Promise<unknown>][] = [
  ['$user', { _id: 'me' }, onDevice.user.read],
  ['$localUser', [{ _id: 'a' }], onDevice.guest.user.read],
  ['$localHope', [{ _id: 'a' }], onDevice.guest.hope.read],
  ['$localChanel', [{ _id: 'a' }], onDevice.guest.chanel.read],
  ['$registerUser', { name: 'Lin' }, onDevice.registration.read],
  ['$registerStep', '3', onDevice.registrationStep.read],
  ['employeeCondition', { city: '13' }, () => onDevice.filter('employeeCondition').read()],
  ['$homepageC', 'picture', () => onDevice.closedPicture(CONST.KEY_HOMEPAGEC).read()],
  ['me-$msg-peer', [entry], () => onDevice.messages('me', 'peer').read()],
  ['me-$msg-unsent-peer', { text: 'written' }, () => onDevice.unsent('me', 'peer').read()],
  ['$unread-me', { peer: 2 }, () => onDevice.unread('me').read()],
  ['$unreadId-me', ['notice'], () => onDevice.unreadNotices('me').read()],
  ['$common-me', ['phrase'], () => onDevice.phrases('me', []).read()],
  ['$btbCommon-me', ['phrase'], () => onDevice.partnerPhrases('me', []).read()],
  ['$cUserRecordView', [entry], onDevice.behavior.views.read],
  ['$cUserRecordCommunicate', [entry], onDevice.behavior.messages.read],
  ['$cUserRecordUserId', 'me', onDevice.behavior.owner.read],
  ['$cUserRecommendPosition', [{ _id: 'a' }], onDevice.behavior.recommended.read],
  ['$cUserPositionRecommendSwitch', false, onDevice.behavior.isOn.read],
  ['$cUserPositionThirtyNotRecommend', true, onDevice.behavior.isPaused.read],
]

test.each(kept)('an update of the app finds what lies under %s', async (key, value, read) => {
  await AsyncStorage.setItem(key, JSON.stringify(value))
  expect([await read(), ownerOf(key)]).toEqual([value, /\bme\b/.test(key) ? 'me' : undefined])
})
