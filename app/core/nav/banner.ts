import { state } from '#/core/state/AppState'
import { Nav } from './Nav'
import { updateApp } from './updateApp'

/** What a banner or an advertisement opens. */
export interface Banner {
  /** "webView", "appStore" or another text. */
  toPageType?: string
  url?: string
  title?: string
  /** A scene of the app, opened with `param`. */
  page?: string
  param?: object
  /** The web page is given the user record. */
  inject?: boolean
  /** Query fields for the web page. */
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
