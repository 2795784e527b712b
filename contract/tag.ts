import type { Endpoint, ListQuery, ListReply, RecordMeta } from './shapes.ts'

export type TagType = 'skill' | 'holiday' | 'welfare'

export interface TagRecord extends RecordMeta {
  name: string
  type: TagType
  /**
   * For skill tags: the key in PositionLeafTable that they belong to. New seekers have to choose one: where the server has
   * none for their kind of work, they can only type their own.
   */
  position?: string
  visible: boolean
  valid: 0 | 1
  /** Owner of a custom tag; system tags have none. */
  createBy?: string
}

/** A tag as the pickers hold it: id and text. Unsaved tags have a number for their key. */
export interface TagEntry {
  key: string | number
  value: string
}

export interface SavedTag extends TagEntry {
  key: string
}

/** System tags and those of `createBy`, the asking person; `counter` means nothing. */
type TagList = Endpoint<ListQuery<TagRecord & { ids: string[]; counter: number }>, ListReply<TagRecord>>

export interface TagApi {
  'GET /api/tag/list': TagList
  'POST /api/tag/list': TagList
  /** Saves custom tags; replies with all chosen tags in their order. */
  'POST /api/tag/updateTag': Endpoint<
    { data: { selected: TagEntry[]; newTags: TagEntry[]; originalTags: string[]; type: TagType; position?: string } },
    SavedTag[]
  >
}
