import type { Scene, SceneTable } from '#/core/router/scene'
import type { IndustryTable } from '#/data/IndustryTable'
import type { PositionCategory } from '#/data/PositionCategoryTable'
import type { CategoryItem, CompanyDraft, PlaceChoice, SavedTag } from '#contract'
import type { PickerType } from './ITCaseFilterCondition/tagRule'
import type { TagParams } from './TagV2/TagV2Model'

export type Industry = (typeof IndustryTable.all)[number]

/** A first job wish; each picker adds a part. */
interface FirstWish {
  position: string
  place?: string[]
}

/** Modes in which one picker opens the next, for a first job wish. */
export type ChainMode = 'first' | 'positionDetail' | 'jobhunt'

/** Some pickers pass the choice to a method of the opener's model instead of resolving with it. */
interface PositionTaker {
  setPosition(position: PositionCategory): void
}
export interface IndustryTaker {
  /** Present selection. */
  industryKey?: string | readonly string[]
  /** Used if there is no `industryKey`. */
  company?: { industry?: string }
  setIndustry(industries: Industry[]): void
}
export interface TagTaker {
  /** Existing entries; an equal text is refused. */
  items: readonly { value: string }[]
  setAddTag(text: string): void
}

export interface ChainParams {
  mod: ChainMode
  initData: FirstWish
}
type ChooseCityParams = {
  /** Present selection. */
  area?: string
  /** Disabled: already used by the opener. */
  allCity?: readonly string[]
  isJapanese?: boolean
} & (ChainParams | { mod?: 'hope' | 'caseBrowse' | 'caseSearch' | 'friends' | 'searchCondition' })

interface RailwayData<Mod extends string> {
  title: string
  mod: Mod
  /** Initial prefecture; Tokyo by default. */
  city?: string
  line: readonly string[]
  station: readonly string[]
}
interface RailwayParams<Data> {
  data: Data
  /** Selection after "清除"; empty by default. */
  reset?: { city?: string; line: readonly string[]; station: readonly string[] }
  isJapanese?: boolean
}
interface Subscribed {
  /** Subscribed lines. */
  existLine: readonly string[]
}
interface Railways {
  line: string[]
  station: string[]
}
type RailwayScene =
  /** Filter of a list; an empty `city` means no filter. */
  | Scene<RailwayParams<RailwayData<'cemployee'>>, Railways & { city: string }>
  /** A single station; empty for none. */
  | Scene<RailwayParams<RailwayData<'publistPosition'>> & { require?: boolean }, { city: string; station: string }>
  /** Another subscription; `area` is the prefecture. */
  | Scene<RailwayParams<RailwayData<'location'> & Subscribed>, Railways & { area: string }>
  | Scene<
      RailwayParams<RailwayData<'deleteLocation'> & Subscribed & { currentLine: string }>,
      Railways & ({ type: 'edit'; area: string } | { type: 'delete' })
    >
  /** A first subscription, which the picker saves itself. */
  | Scene<RailwayParams<RailwayData<'arbeitFirst' | 'positionDetail'>>>

/** A selected category, with the score for English tests. */
export type ChosenCategory = Pick<CategoryItem, 'categoryId'> & Partial<CategoryItem> & { score?: string }

export interface CategoryParams {
  mod: PickerType
  title: string
  selected?: readonly ChosenCategory[]
  /** 0: unlimited. */
  maxSize?: number
  isRequired?: boolean
  /** Asks before a changed selection is discarded. */
  checkUpdate?: boolean
  /** Custom entries of any group. */
  otherCategory?: readonly CategoryItem[]
}

type TakePlace = (area: string, city: string, line: string, station: string) => unknown

/** Model that receives a line or station; an empty station means the whole line. */
interface StationTakers {
  employeeModel?: { clearLine(): void; saveStation: TakePlace }
  /** Set if hourly jobs are subscribed. */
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
  /** Number of subscriptions. */
  chanelItemsLength?: number
  updateType?: 'updateStation'
}

/** Pickers for long lists: places, stations, categories, industries and tags. */
export interface PickerScenes {
  /** Only opened by `line`. */
  city: Scene<{
    lineModel?: { area: string; setCity(city: string, area: string): void }
    hopeModel?: { area?: string; cityKey?: string; setCitySelected(city: string, area: string): void }
    activeCityName?: string
    mod?: ChainMode
    initData?: FirstWish
  }>
  /** One prefecture. In some modes a press on the selected one resolves with an empty text. */
  chooseCity: Scene<ChooseCityParams, { area: string }>
  /** Up to three prefectures. */
  chooseCityMulti: Scene<
    { area?: readonly string[]; allCity?: readonly string[]; isJapanese?: boolean; showChinese?: boolean },
    { area: string[] }
  >
  /** Up to three industries; one with "recruit". */
  industry: Scene<{ fromModel: IndustryTaker; mod?: 'recruit'; title?: string }> | Scene<ChainParams>
  industryV2: Scene<{
    fromModel: Omit<IndustryTaker, 'setIndustry'>
    companyName: string
    cardModel: { setCompNameV2?(company: CompanyDraft): void }
    mod?: 'recruit'
  }>
  industryV3: Scene<{ fromModel: IndustryTaker; mod?: 'recruit'; title?: string }>
  /** Position category for the opener's model, or first step of a job wish: resolves once the wish is saved. */
  position:
    | Scene<{ fromModel: PositionTaker; positionKey?: string; mod?: 'hope' | 'job' }>
    | Scene<{ mod: ChainMode }, object>
  /** Unused: tags are selected in `tagV2`. */
  tag: Scene<TagParams, { res: SavedTag[] }>
  /** Up to 15 tags; skill tags belong to the position category. */
  tagV2: Scene<TagParams, { res: SavedTag[] }>
  addTag: Scene<{ tagModel?: TagTaker }>
  /** Only opened by `station`: lines and stations are selected in `areaAndTram`. */
  line: Scene<LineParams & { chanelLineCode?: string }>
  /** Only opened by `line`. */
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
