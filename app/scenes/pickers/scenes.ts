import type { Scene, SceneTable } from '#/core/router/scene'
import type { IndustryTable } from '#/data/IndustryTable'
import type { PositionCategory } from '#/data/PositionCategoryTable'
import type { CategoryItem, CompanyDraft, PlaceChoice, SavedTag } from '#contract'
import type { PickerType } from './ITCaseFilterCondition/tagRule'
import type { TagParams } from './TagV2/TagV2Model'

export type Industry = (typeof IndustryTable.all)[number]

/** The first wish on its way through the pickers, each of which adds its part. */
interface FirstWish {
  position: string
  place?: string[]
}

/** In these modes the pickers lead on from one to the next and end in a first wish. */
export type ChainMode = 'first' | 'positionDetail' | 'jobhunt'

/** Some pickers hand the choice to a method of their opener's model, and close without an answer. */
interface PositionTaker {
  setPosition(position: PositionCategory): void
}
export interface IndustryTaker {
  /** What is chosen so far. */
  industryKey?: string | readonly string[]
  /** Counts where there is no `industryKey`. */
  company?: { industry?: string }
  setIndustry(industries: Industry[]): void
}
export interface TagTaker {
  /** What is there already; the same text is refused. */
  items: readonly { value: string }[]
  setAddTag(text: string): void
}

export interface ChainParams {
  mod: ChainMode
  initData: FirstWish
}
type ChooseCityParams = {
  /** The one chosen so far. */
  area?: string
  /** Taken elsewhere by the opener. */
  allCity?: readonly string[]
  isJapanese?: boolean
} & (ChainParams | { mod?: 'hope' | 'caseBrowse' | 'caseSearch' | 'friends' | 'searchCondition' })

interface RailwayData<Mod extends string> {
  title: string
  mod: Mod
  /** Where to begin; Tokyo unless given. */
  city?: string
  line: readonly string[]
  station: readonly string[]
}
interface RailwayParams<Data> {
  data: Data
  /** What "清除" goes back to; nothing chosen unless given. */
  reset?: { city?: string; line: readonly string[]; station: readonly string[] }
  isJapanese?: boolean
}
interface Subscribed {
  /** The lines subscribed so far. */
  existLine: readonly string[]
}
interface Railways {
  line: string[]
  station: string[]
}
type RailwayScene =
  /** A condition of a list; an empty `city`: no condition. */
  | Scene<RailwayParams<RailwayData<'cemployee'>>, Railways & { city: string }>
  /** One station, an empty text for none. */
  | Scene<RailwayParams<RailwayData<'publistPosition'>> & { require?: boolean }, { city: string; station: string }>
  /** A further subscription; `area` is the prefecture. */
  | Scene<RailwayParams<RailwayData<'location'> & Subscribed>, Railways & { area: string }>
  | Scene<
      RailwayParams<RailwayData<'deleteLocation'> & Subscribed & { currentLine: string }>,
      Railways & ({ type: 'edit'; area: string } | { type: 'delete' })
    >
  /** A first subscription, which the picker saves itself. */
  | Scene<RailwayParams<RailwayData<'arbeitFirst' | 'positionDetail'>>>

/** A category that is chosen; an English test with what was scored in it. */
export type ChosenCategory = Pick<CategoryItem, 'categoryId'> & Partial<CategoryItem> & { score?: string }

export interface CategoryParams {
  mod: PickerType
  title: string
  selected?: readonly ChosenCategory[]
  /** 0: any number. */
  maxSize?: number
  isRequired?: boolean
  /** Asks before a changed choice is left behind. */
  checkUpdate?: boolean
  /** The person's own entries, of any group. */
  otherCategory?: readonly CategoryItem[]
}

type TakePlace = (area: string, city: string, line: string, station: string) => unknown

/** Whoever takes a line or station; an empty station means the whole line. */
interface StationTakers {
  employeeModel?: { clearLine(): void; saveStation: TakePlace }
  /** That it is there says that hourly jobs are subscribed. */
  arbeitModel?: object
  locationModel?: {
    saveChanel: TakePlace
    updateChanel: TakePlace
    removeChanel(line: string, station: string): unknown
  }
  publishModel?: { data: { stationCode: string; line: string }; setStation: TakePlace }
}
interface LineParams extends StationTakers {
  mod?: 'first' | 'location' | 'jobhunt' | 'employee' | 'arbeit'
  selectArea?: string
  selectCity?: string
  chanelStationCode?: string
  /** How many subscriptions there are. */
  chanelItemsLength?: number
  updateType?: 'updateStation'
}

/** What is chosen from many: a place, a station, a kind of work, an industry, a tag. */
export interface PickerScenes {
  /** Only `line` opens it. */
  city: Scene<{
    lineModel?: { area: string; setCity(city: string, area: string): void }
    hopeModel?: { area?: string; cityKey?: string; setCitySelected(city: string, area: string): void }
    activeCityName?: string
    mod?: ChainMode
    initData?: FirstWish
  }>
  /** One prefecture. In some modes a press on the chosen one answers an empty text. */
  chooseCity: Scene<ChooseCityParams, { area: string }>
  /** Up to three prefectures. */
  chooseCityMulti: Scene<
    { area?: readonly string[]; allCity?: readonly string[]; isJapanese?: boolean; showChinese?: boolean },
    { area: string[] }
  >
  /** Up to three industries, with "recruit" one. */
  industry: Scene<{ fromModel: IndustryTaker; mod?: 'recruit'; title?: string }> | Scene<ChainParams>
  industryV2: Scene<{
    fromModel: Omit<IndustryTaker, 'setIndustry'>
    companyName: string
    cardModel: { setCompNameV2?(company: CompanyDraft): void }
    mod?: 'recruit'
  }>
  industryV3: Scene<{ fromModel: IndustryTaker; mod?: 'recruit'; title?: string }>
  /** A kind of work: for the opener's model, or the beginning of a first wish, which then answers. */
  position:
    | Scene<{ fromModel: PositionTaker; positionKey?: string; mod?: 'hope' | 'job' }>
    | Scene<{ mod: ChainMode }, object>
  /** Nothing opens it: tags are chosen in `tagV2`. */
  tag: Scene<TagParams, { res: SavedTag[] }>
  /** Up to 15 tags; skill tags belong to the position category. */
  tagV2: Scene<TagParams, { res: SavedTag[] }>
  addTag: Scene<{ tagModel?: TagTaker }>
  /** Only `station` opens it: lines and stations are chosen in `areaAndTram`. */
  line: Scene<LineParams & { chanelLineCode?: string }>
  /** Only `line` opens it. */
  station: Scene<LineParams & { line: string; initData: PlaceChoice }>
  areaAndTram: RailwayScene
  country: Scene<{ country?: string; title?: string; mod?: 'publishTalent' }, { country: string }>
  itCaseFilterCondition: Scene<CategoryParams, { selectList: ChosenCategory[]; otherCategory: CategoryItem[] }>
}

export type PickerParams<Key extends keyof PickerScenes> = PickerScenes[Key]['params']

export const pickerScenes: SceneTable<PickerScenes> = {
  city: { load: async () => (await import('./City/City')).City },
  chooseCity: { load: async () => (await import('./ChooseCity/ChooseCity')).ChooseCity },
  chooseCityMulti: { load: async () => (await import('./ChooseCityMulti/ChooseCityMulti')).ChooseCityMulti },
  industry: { load: async () => (await import('./Industry/Industry')).Industry },
  industryV2: { load: async () => (await import('./IndustryV2/IndustryV2')).IndustryV2 },
  industryV3: { load: async () => (await import('./IndustryV3/IndustryV3')).IndustryV3 },
  position: { load: async () => (await import('./Position/Position')).Position, first: 'position' },
  tag: { load: async () => (await import('./Tag/Tag')).Tag },
  tagV2: { load: async () => (await import('./TagV2/TagV2')).TagV2 },
  addTag: { load: async () => (await import('./AddTag/AddTag')).AddTag },
  line: { load: async () => (await import('./Line/Line')).Line },
  station: { load: async () => (await import('./Station/Station')).Station },
  areaAndTram: { load: async () => (await import('./AreaAndTram/AreaAndTram')).AreaAndTram, first: 'areaAndTram' },
  country: { load: async () => (await import('./Country/Country')).Country },
  itCaseFilterCondition: {
    language: 'ja',
    load: async () => (await import('./ITCaseFilterCondition/ITCaseFilterCondition')).ITCaseFilterCondition,
  },
}
