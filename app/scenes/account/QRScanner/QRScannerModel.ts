import { observable } from 'mobx'
import { Vibration } from 'react-native'
import { i, nav, toast } from '#/core/ServiceHub'
import { scanResult } from './scanResult'

/** Time for aiming, during which codes are ignored. */
const AIM_MS = 3000
/** Pause before a code that stays in view is read again. */
const REPEAT_MS = 1000

export class QRScannerModel {
  /** Enables reading, with a vibration. */
  @observable accessor isVibrate = false
  private isArmed = true
  private readonly timers = [setTimeout(() => (this.isVibrate = true), AIM_MS)]

  close() {
    for (const timer of this.timers) clearTimeout(timer)
  }

  onRead = (text: string) => {
    if (!this.isArmed) return
    this.isArmed = false
    this.timers[1] = setTimeout(() => (this.isArmed = true), REPEAT_MS)
    if (this.isVibrate) Vibration.vibrate()
    this.onSuccess(text)
  }

  onSuccess(data: unknown) {
    if (!this.isVibrate) return
    const result = scanResult(data)
    if (result) return nav.ok(result)
    toast.show(i('無効のQRコードです'))
    nav.cancel()
  }

  onBackPress = () => nav.cancel()
}
