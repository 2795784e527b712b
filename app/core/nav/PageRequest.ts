import { router } from '#/core/router/router'
import { state } from '#/core/state/AppState'
import { type Banner, onBannerPress } from './banner'
import type { PageRequirement } from './checks'
import { Nav } from './Nav'

/** What a web page shown in the app asks of it: a scene, parts of the profile, and the way back to the page. */
export interface PageRequest {
  directlyTo?: { toPage?: string; params?: object }
  /** What has to be filled in before. */
  require?: PageRequirement[]
  /** The first of these that is set names the entry of `options` that leads back to the page. */
  banner?: string
  commercial?: string
  push?: string
  options?: {
    banner?: { [id: string]: Banner | undefined }
    commercial?: { [id: string]: Banner | undefined }
    push?: { [id: string]: { url: string; webviewTitle?: string; param?: object } | undefined }
  }
}

/** Whether the pending request wants something filled in on that screen. */
export const pageRequires = (screen: string) =>
  state.webviewToPage?.require?.some(({ toPage }) => toPage === screen) ?? false

/** The way back to the page that asked, where its request names one that leads anywhere. */
export const wayBack = (): Banner | undefined => {
  const { banner, commercial, push, options = {} }: PageRequest = state.webviewToPage ?? {}
  if (banner || commercial) {
    const entry = banner ? options.banner?.[banner] : options.commercial?.[commercial ?? '']
    return entry?.page || entry?.url ? entry : undefined
  }
  const notice = push ? options.push?.[push] : undefined
  if (!notice?.url) return undefined
  const { url, webviewTitle: title, param } = notice
  return { toPageType: 'webView', url, title, webViewParam: { ...param, pushId: push } }
}

/**
 * Shows the page again that asked, above the home tabs and in place of the forms that led here. A request that names
 * no way back ends in the tabs.
 */
export const reopenPage = async () => {
  const page = wayBack()
  router.reset('personGroup')
  if (page) await onBannerPress(page)
}

/** After a required part has been saved: on to the resume where the page needs that too, else back to the page. */
export const continuePageRequest = (resume: 'resume' | 'itResume') =>
  pageRequires(resume) ? Nav.go(resume, { mod: 'webviewToPage' }) : reopenPage()
