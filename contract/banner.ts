import type { Endpoint, ListQuery, ListReply, MaybeRecord, RecordMeta } from './shapes.ts'

/** A picture that opens a web page, a scene of the app or the newest version. */
export interface BannerRecord extends RecordMeta {
  /** Screen area that shows it, such as "jobhunt" or "recruit". */
  position: string
  show: boolean
  /** File id of the picture. */
  image: string
  url: string
  title: string
  /** A scene of the app, opened with `param`. */
  page: string
  param: object
  /** Passes the user record on to the web page. */
  inject: boolean
  /** "webView", "appStore" or another text. */
  toPageType: string
  webViewParam: object
  /** Pop-ups: "allow" closes it for good, and how large it is. */
  close: string
  style: { width?: number | string }
}

/** A banner among the rows of a list. */
export interface AdvertisementRecord extends BannerRecord {
  /** Index of the row before which it is inserted; 0 is the first. */
  insertIndex: number
}

/** Server-side configuration of a part of the app. */
export interface ConfigRecord extends RecordMeta {
  type: string
  content: {
    image?: string
    url?: string
    appTitle?: string
    shareTitle?: string
    shareDescription?: string
    shareImg?: string
  }
}

export interface BannerApi {
  'GET /api/banner/list': Endpoint<ListQuery<BannerRecord>, ListReply<Partial<BannerRecord>>>
  'GET /api/user/getUserAdvertisement': Endpoint<{ position: string }, { items: Partial<AdvertisementRecord>[] }>
  'GET /api/config/get': Endpoint<{ condition: { type: string } }, MaybeRecord<ConfigRecord>>
}
