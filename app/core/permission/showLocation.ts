import { CONST } from '#/core/CONST'
import { state } from '#/core/state/AppState'
import { os } from '#/platform/os'
import { storage } from '#/platform/storage'
import { initPosition } from './location'
import { showRationale } from './showRationale'

const reason =
  '我们想知道您的大致位置来判断您所处的地点，方便您快速选择自己所在的地区，若您选择不开启定位功能，您也可以手动选择地区。'

const look = (mayAsk: boolean) => {
  state.ApplocationKey = mayAsk
  void initPosition()
}

/** Starts to read the position in the background; screens take it from the store later. */
export const showLocation = async () => {
  const isSettled = state.ApplocationKey !== '' || (await storage.get(CONST.KEY_LOCATION)) === 'true'
  if (isSettled) return look(false)
  if (os === 'ios') return look(true)
  void showRationale(reason).then(agreed => {
    if (agreed) look(true)
    else state.ApplocationKey = false
  })
}
