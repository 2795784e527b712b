import { CONST } from '#/core/CONST'
import type { UserRecord } from '#/core/state/UserRecord'
import { storage } from '#/platform/storage'
import type { CategoryItem, CountryRecord, LocalTables } from '#contract'
import { createJsonStore } from './jsonStore'
import type { MessageRecord, ReviewPartnerList, ViewRecord } from './records/behavior'
import type { QuickPhrase, Unsent } from './records/chat'
import type { StoredEntry, UnreadMap } from './records/messages'
import type { UserRegisterData } from './records/UserRegisterData'

const { stored, storedList, removeStored } = createJsonStore(storage)

export { removeStored }

type FilterKey = (typeof CONST.FILTER)[keyof typeof CONST.FILTER]
type PictureKey = typeof CONST.KEY_HOMEPAGEC | typeof CONST.KEY_HOMEPAGEB | typeof CONST.KEY_RECRUIT

/**
 * All that the device keeps as JSON. Each key is named here and nowhere else, with its type and with what it holds as
 * long as nothing was kept. What goes when a person signs out, and when another one comes, says `store/forget.ts`.
 */
export const deviceStore = {
  user: stored<UserRecord>(CONST.KEY_USER, () => ({})),

  /** What a guest has chosen. */
  guest: {
    user: stored<LocalTables['user']>('$localUser', () => []),
    hope: stored<LocalTables['hope']>('$localHope', () => []),
    chanel: stored<LocalTables['chanel']>('$localChanel', () => []),
  },

  /** The registration of a seeker, as long as it is not finished, and whose it is. */
  registration: stored<UserRegisterData & { owner?: string }>(CONST.KEY_C_REGISTER_USER, () => ({})),
  registrationStep: stored<number | string>(CONST.KEY_C_REGISTER_STEP, () => ''),

  /** A link that waits until the person has signed in, and when it came. */
  link: stored<{ path?: string; at?: number }>('$link', () => ({})),

  /** What a list was last narrowed by. */
  filter: (list: FilterKey) => stored<object>(list, () => ({})),
  /** The picture that was closed for good where a tab opens. */
  closedPicture: (tab: PictureKey) => stored(tab, () => ''),
  station: stored(CONST.KEY_STATION, () => ''),

  messages: (me: string, peer: string) => storedList<StoredEntry>(`${me}-${CONST.KEY_MSG}-${peer}`),
  unsent: (me: string, peer: string) => stored<Unsent>(`${me}-${CONST.KEY_UNSENT}-${peer}`, () => ({})),
  /** How many messages or notices are unread, by the id of the peer or the notice. */
  unread: (me: string) => stored<UnreadMap>(`${CONST.KEY_UNREAD}-${me}`, () => ({})),
  /** The ids of the notices that were unread when the server was last asked. */
  unreadNotices: (me: string) => stored<string[]>(`${CONST.KEY_UNREAD_ID}-${me}`, () => []),
  /** A person's own quick phrases: for seekers and recruiters, and for partners. Each begins with the `first` ones. */
  phrases: (me: string, first: readonly QuickPhrase[]) => stored(`${CONST.KEY_COMMON}-${me}`, () => [...first]),
  partnerPhrases: (me: string, first: readonly QuickPhrase[]) =>
    stored(`${CONST.BTB_KEY_COMMON}-${me}`, () => [...first]),

  /** What a seeker has done with the app, and what was recommended for it. */
  behavior: {
    /** These two grow long. */
    views: storedList<ViewRecord>(CONST.KEY_C_USER_RECORD_VIEW),
    messages: storedList<MessageRecord>(CONST.KEY_C_USER_RECORD_COMMUNICATE),
    searches: stored<unknown[]>(CONST.KEY_C_USER_RECORD_SEARCH, () => []),
    owner: stored(CONST.KEY_C_USER_RECORD_ID, () => ''),
    /** When positions were last recommended. */
    lastTime: stored(CONST.KEY_C_USER_POSITION_RECOMMEND_TIME, () => -1),
    /** Positions recommended in the last 30 days. */
    recommended: stored<{ _id: string; time: number; recommendTime: number }[]>(
      CONST.KEY_C_USER_RECOMMAND_POSITION,
      () => [],
    ),
    /** False: the seeker wants no recommendations. */
    isOn: stored(CONST.KEY_C_USER_SWITCH_POSITION_RECOMMEND, () => true),
    /** The seeker wants none for 30 days. */
    isPaused: stored(CONST.KEY_C_USER_THIRTY_NOT_RECOMMEND, () => false),
  },

  /** To whom a seeker has written, and when they were last asked to rate the app. */
  reviewPartners: stored<ReviewPartnerList>(CONST.KEY_APPSTORE_REVIEW_RECORD_USER, () => ({ _id: '', userList: [] })),
  reviewAskedAt: stored(CONST.KEY_APPSTORE_REVIEW_TIME, () => -1),

  /** Whether an iPhone has refused a permission before. */
  refusedPhotos: stored<{ systemAlert?: boolean }>('SYSTEM_PHOTO_PERMISSION_ALERT', () => ({})),
  refusedCamera: stored<{ systemAlert?: boolean }>('SYSTEM_CAMERA_PERMISSION_ALERT', () => ({})),

  /** Tables of the server. */
  categories: stored<CategoryItem[]>(CONST.KEY_CATEGORY, () => []),
  countries: stored<CountryRecord[]>(CONST.KEY_NATIONALITY, () => []),
}

const { KEY_MSG, KEY_UNREAD, KEY_UNREAD_ID, KEY_COMMON, BTB_KEY_COMMON } = CONST
const personal: (string | undefined)[] = [KEY_UNREAD, KEY_UNREAD_ID, KEY_COMMON, BTB_KEY_COMMON, 'unsaved']

/** The person for whom something lies on the device; nothing for what is nobody's. */
export const ownerOf = (key: string) => {
  const [first, second] = key.split('-')
  if (second === KEY_MSG) return first
  return personal.includes(first) ? second : undefined
}
