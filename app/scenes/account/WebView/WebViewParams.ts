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
  /** Handed to the page each time one has loaded. */
  param?: unknown
  /** Query fields for the page; the `userId` "current" stands for the signed-in person. */
  webViewParam?: object | null
  /** The page has its own way back. */
  hideHeaderLeft?: boolean
  noRightHeader?: boolean
  /** The page can be shared; the button takes the place of the way home. */
  share?: PageShare
  onMessage?: (message: unknown) => void
}
