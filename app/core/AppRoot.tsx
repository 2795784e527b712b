import { observer } from 'mobx-react-lite'
import { Component, type ErrorInfo, type ReactNode } from 'react'
import { Pressable, StyleSheet, Text, View } from 'react-native'
import { os } from '#/platform/os'
import { type Activity, phone } from '#/platform/phone'
import { splash } from '#/platform/splash'
import { storage } from '#/platform/storage'
import { Router } from './router/Router'
import { router } from './router/router'
import { CONST, emitter, i, imLogger, log, operationLog } from './ServiceHub'
import { appModel } from './store/AppModel'
import { Color, Font } from './theme'
import { recordDurationOfUsed, recordUserLog, throttle } from './tool'

const Shown = observer(({ failed, retry }: { failed: boolean; retry: () => void }) => {
  if (failed) return <RenderFailure retry={retry} />
  return appModel.kind ? <Router kind={appModel.kind} /> : null
})

const leaving = () => ({
  user: appModel.user._id,
  pageKey: 'app_status_notActive',
  pageName: 'app_inactive',
  projectKey: '1',
  recordType: '100',
})

export class AppRoot extends Component<object, { failed: boolean }> {
  override state = { failed: false }
  private readonly subscriptions: { remove(): void }[] = []

  override componentDidMount() {
    if (os === 'ios') return void this.init()
    // Until the person has agreed to the privacy terms nothing may start, nor anything be sent.
    emitter.addListener('agree-policy', () => {
      void this.init()
      void storage.set(CONST.KEY_AGREEPOLICY, 'agree')
    })
  }

  async init() {
    emitter.addListener('hideInitPage', splash.hide)
    this.subscriptions.push(phone.onActivity(this.handleAppStateChange), phone.onBack(this.onBackPress))
    appModel.collectCoverage()
    await appModel.init()
    appModel.addNoticeListener()
    appModel.frontReady()
    this.beginUse()
  }

  /** The person has the app before them. */
  private beginUse() {
    recordDurationOfUsed.startRecord()
    void appModel.checkUserReviewStatus()
  }

  handleAppStateChange = (state: Activity) => {
    if (state === 'active') {
      appModel.syncUnread().catch(log.error)
      this.beginUse()
      return
    }
    recordDurationOfUsed.endRecord(true)
    throttle.func(() => recordUserLog({ param: leaving() }).catch(log.debug), 100)
  }

  /** Leaves the app from the first screen of each side; every other press is the router's. */
  onBackPress = () => {
    const scene = router.currentScene()
    const leaves =
      scene === 'personJobHunt' || scene === 'corpRecruit' || (scene === 'signIn' && appModel.user.mod === 'init')
    if (leaves) phone.exitApp()
    return leaves
  }

  override componentDidCatch({ message, stack }: Error, errorInfo: ErrorInfo) {
    const componentStack = errorInfo.componentStack ?? undefined
    appModel.addSystemLog({ error: { message, stack, componentStack }, errorInfo })
  }

  static getDerivedStateFromError = () => ({ failed: true })

  override componentWillUnmount() {
    appModel.removeNoticeListener()
    imLogger.destroy()
    emitter.removeListener('hideInitPage')
    emitter.removeListener('agree-policy')
    for (const subscription of this.subscriptions) subscription.remove()
  }

  @operationLog()
  override render(): ReactNode {
    return <Shown failed={this.state.failed} retry={() => this.setState({ failed: false })} />
  }
}

const RenderFailure = ({ retry }: { retry: () => void }) => (
  <View style={styles.failure}>
    <Text style={styles.words}>{i('页面显示出错了')}</Text>
    <Pressable accessibilityRole="button" onPress={retry} style={styles.button}>
      <Text style={styles.buttonText}>{i('重新加载')}</Text>
    </Pressable>
  </View>
)

const styles = StyleSheet.create({
  failure: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, backgroundColor: Color.white },
  words: { ...Font.font16, color: Color.text },
  button: { minHeight: 44, paddingHorizontal: 30, justifyContent: 'center' },
  buttonText: { ...Font.font16, color: Color.primary },
})
