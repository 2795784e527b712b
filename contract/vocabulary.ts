import type { RecordMeta, ResourceApi } from './shapes.ts'

export interface CountryRecord extends RecordMeta {
  nationalFlag: string
  jname: string
  continentCode: string
  continentJname: string
  countryVisible: boolean
  continentVisible: boolean
  continentSort: number
  countrySort: number
}

export interface ChinaCityRecord extends RecordMeta {
  code: string
  name: string
  sort: number
}

export interface EmojiRecord extends RecordMeta {
  emoji: string
}

/** Maps a search word to its position category. */
export interface PositionMappingRecord extends RecordMeta {
  name: string
  position: string
}

export interface VocabularyApi
  extends ResourceApi<'country', CountryRecord, 'GET list'>,
    ResourceApi<'chinaCity', ChinaCityRecord, 'GET list'>,
    ResourceApi<'emoji', EmojiRecord, 'GET list'>,
    ResourceApi<'positionMapping', PositionMappingRecord, 'GET list'> {}
