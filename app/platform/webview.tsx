import { type Ref, useImperativeHandle, useRef } from 'react'
import { StyleSheet } from 'react-native'
import { WebView } from 'react-native-webview'
import { os } from '#/platform/os'
import { phone } from '#/platform/phone'

export interface PageHandle {
  /** Runs a script in the shown page; false where the page can't be reached. */
  run(script: string): boolean
}

export interface PageViewProps {
  url: string
  ref?: Ref<PageHandle>
  /** The view goes to another address, or rests there. */
  onMove: (page: string, isLoading: boolean) => void
  /** A page has loaded. */
  onEnd: (page: string) => void
  onFail: () => void
  /** A text that a page has posted; `sender` is the address from which it comes. */
  onMessage: (text: string, sender: string) => void
}

/** Left to itself the web view asks whether an app opens the latter three, which Android does not tell. */
const followed = ['https://*', 'http://*', 'tel:*', 'mailto:*', 'sms:*']
const isContact = (address: string) => /^(tel|mailto|sms):/i.test(address)
const openOutside = (address: string) => void phone.openUrl(address).catch(() => {})

/** A web page inside the app. It speaks through `ReactNativeWebView.postMessage` of its window. */
export const WebPageView = ({ url, ref, onMove, onEnd, onFail, onMessage }: PageViewProps) => {
  const view = useRef<WebView<object>>(null)
  useImperativeHandle(ref, () => ({
    run(script) {
      view.current?.injectJavaScript(`${script}\ntrue`)
      return view.current !== null
    },
  }))
  return (
    <WebView
      ref={view}
      source={{ uri: url }}
      style={styles.page}
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
      originWhitelist={followed}
      onShouldStartLoadWithRequest={({ url: next }) => {
        if (isContact(next)) openOutside(next)
        return !isContact(next)
      }}
      // Android also tells of an address that a script has changed, for which nothing loads.
      onLoadStart={({ nativeEvent: next }) => onMove(next.url, os === 'ios' || next.loading)}
      // What ends as a download, or is given up, tells its end by nothing else.
      onLoadProgress={({ nativeEvent: { url: page, progress } }) => progress === 1 && onMove(page, false)}
      onLoad={({ nativeEvent }) => onEnd(nativeEvent.url)}
      onError={onFail}
      onHttpError={onFail}
      // The system takes a page's memory when it runs short, and leaves a white screen.
      onContentProcessDidTerminate={onFail}
      onRenderProcessGone={onFail}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data, nativeEvent.url)}
      onOpenWindow={({ nativeEvent }) => openOutside(nativeEvent.targetUrl)}
    />
  )
}

const styles = StyleSheet.create({ page: { flex: 1 } })
