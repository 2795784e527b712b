import { state } from '#/core/state/AppState'
import { Nav } from './Nav'
import { updateApp } from './updateApp'

/** Target of a banner or advertisement. */
export interface Banner {
  /** "webView", "appStore" or another text. */
  toPageType?: string
  url?: string
  title?: string
  /** A scene of the app, opened with `param`. */
  page?: string
  param?: object
  /** Passes the user record on to the web page. */
  inject?: boolean
  /** Query parameters for the web page. */
  webViewParam?: object
  hideHeaderLeft?: boolean
  onMessage?: (message: unknown) => void
}

export async function onBannerPress(banner: Banner): Promise<unknown> {
  const { toPageType, url, title, page, param, inject, webViewParam, hideHeaderLeft, onMessage } = banner
  if (toPageType === 'webView' && url === '') return undefined
  if (page) return Nav.goLoosely(page, param)
  if (toPageType === 'appStore') return updateApp()
  if (!url) return undefined
  return Nav.go('webview', {
    url,
    title,
    onMessage,
    webViewParam,
    hideHeaderLeft,
    param: inject ? state.user : null,
  })
}
