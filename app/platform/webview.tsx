import { type Ref, useImperativeHandle, useRef } from 'react'
import { StyleSheet } from 'react-native'
import { WebView } from 'react-native-webview'
import { phone } from '#/platform/phone'

export interface PageHandle {
  /** Runs a script in the shown page; false where the page can't be reached. */
  run(script: string): boolean
}

export interface PageViewProps {
  url: string
  ref?: Ref<PageHandle>
  /** A page has begun to load, or has loaded; `page` is its address. */
  onStart: (page: string) => void
  onEnd: (page: string) => void
  onFail: () => void
  /** A text that a page has posted; `sender` is the address from which it comes. */
  onMessage: (text: string, sender: string) => void
}

/** A web page inside the app. It speaks through `ReactNativeWebView.postMessage` of its window. */
export const PageView = ({ url, ref, onStart, onEnd, onFail, onMessage }: PageViewProps) => {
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
      onLoadStart={({ nativeEvent }) => onStart(nativeEvent.url)}
      onLoad={({ nativeEvent }) => onEnd(nativeEvent.url)}
      onError={onFail}
      onHttpError={onFail}
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data, nativeEvent.url)}
      onOpenWindow={({ nativeEvent }) => void phone.openUrl(nativeEvent.targetUrl).catch(() => {})}
    />
  )
}

const styles = StyleSheet.create({ page: { flex: 1 } })
