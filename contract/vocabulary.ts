import type { FixedRecord, ResourceApi } from './shapes.ts'

export interface CountryRecord extends FixedRecord {
  nationalFlag: string
  jname: string
  continentCode: string
  continentJname: string
  countryVisible: boolean
  continentVisible: boolean
  continentSort: number
  countrySort: number
}

export interface ChinaCityRecord extends FixedRecord {
  code: string
  name: string
  sort: number
}

export interface EmojiRecord extends FixedRecord {
  emoji: string
}

/** Maps a search word to its position category. */
export interface PositionMappingRecord extends FixedRecord {
  name: string
  position: string
}

export interface VocabularyApi
  extends ResourceApi<'country', CountryRecord, 'GET list'>,
    ResourceApi<'chinaCity', ChinaCityRecord, 'GET list'>,
    ResourceApi<'emoji', EmojiRecord, 'GET list'>,
    ResourceApi<'positionMapping', PositionMappingRecord, 'GET list'> {}
