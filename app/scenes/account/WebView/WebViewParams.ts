interface PageShare {
  appTitle?: string
  shareTitle: string
  shareDescription: string
  /** File id of the picture on the shared card. */
  shareImg: string
}

export interface WebViewParams {
  url: string
  title?: string
  /** Passed to each page after it has loaded. */
  param?: unknown
  /** Query parameters; the `userId` "current" is replaced by the signed-in user. */
  webViewParam?: object | null
  /** True if the page has its own back button. */
  hideHeaderLeft?: boolean
  noRightHeader?: boolean
  /** Enables sharing; the share button replaces the home button. */
  share?: PageShare
  onMessage?: (message: unknown) => void
}
