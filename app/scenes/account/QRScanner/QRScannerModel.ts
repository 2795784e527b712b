import { observable } from 'mobx'
import { Vibration } from 'react-native'
import { i, nav, toast } from '#/core/ServiceHub'
import { scanResult } from './scanResult'

/** Nothing counts until the person has had time to aim. */
const AIM_MS = 3000
/** A code that stays in view is read again after this. */
const REPEAT_MS = 1000

export class QRScannerModel {
  /** Reads count, and are felt. */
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
