import { useEffect, useImperativeHandle, useRef } from 'react'
import type { WebPageView as phone } from './webview'

/** Messaging function that phones add to every page. */
const voice = 'window.ReactNativeWebView ??= { postMessage: text => parent.postMessage(text, parent.location.origin) }'

/** Document of a page from the app's own host; browsers deny access to any other, and to error pages. */
const documentIn = (frame: HTMLIFrameElement | null) => frame?.contentDocument ?? undefined

const runIn = (frame: HTMLIFrameElement | null, text: string) => {
  const page = documentIn(frame)
  if (!page) return false
  const script = Object.assign(page.createElement('script'), { textContent: text })
  page.documentElement.append(script)
  script.remove()
  return true
}

const hasFailed = async (frame: HTMLIFrameElement) => {
  const page = documentIn(frame)
  if (!page) {
    return fetch(frame.src, { mode: 'no-cors', credentials: 'omit' }).then(
      () => false,
      () => true,
    )
  }
  const [visit] = page.defaultView?.performance.getEntriesByType('navigation') ?? []
  return !!visit && 'responseStatus' in visit && Number(visit.responseStatus) >= 400
}

export const WebPageView: typeof phone = ({ url, ref, onMove, onEnd, onFail, onMessage }) => {
  const frame = useRef<HTMLIFrameElement>(null)
  useImperativeHandle(ref, () => ({ run: script => runIn(frame.current, script) }))

  useEffect(() => {
    const listener = ({ source, origin, data }: MessageEvent<unknown>) => {
      if (source === frame.current?.contentWindow && typeof data === 'string') onMessage(data, origin)
    }
    addEventListener('message', listener)
    return () => removeEventListener('message', listener)
  }, [onMessage])
  useEffect(() => onMove(url, true), [onMove, url])

  const finish = async () => {
    if (!frame.current) return
    if (await hasFailed(frame.current)) return onFail()
    runIn(frame.current, voice)
    onEnd(documentIn(frame.current)?.URL ?? '')
  }
  return (
    <iframe
      ref={frame}
      title="page"
      src={url}
      onLoad={finish}
      // Without a referrer the page behaves as if it was opened directly.
      referrerPolicy="no-referrer"
      sandbox="allow-scripts allow-same-origin allow-forms allow-modals allow-downloads allow-popups allow-popups-to-escape-sandbox"
      style={{ flex: 1, width: '100%', border: 0 }}
    />
  )
}
