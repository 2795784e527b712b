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

/** A part of the profile that a web page requires. */
export interface PageRequirement {
  toPage: string
  table?: string
  field?: string
  comment?: string
}

/** Request of a web page in the app: a scene to open, required parts of the profile, and the way back to the page. */
export interface PageRequest {
  directlyTo?: { toPage?: string; params?: object }
  /** Parts of the profile to fill in first. */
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
