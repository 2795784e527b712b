import type { Endpoint, ListQuery, ListReply, RecordMeta } from './shapes.ts'

export type TagType = 'skill' | 'holiday' | 'welfare'

export interface TagRecord extends RecordMeta {
  name: string
  type: TagType
  /** Skill tags: the position category that they belong to. */
  position?: string
  visible: boolean
  valid: 0 | 1
  /** Whose own tag it is; the system's own have none. */
  createBy?: string
}

/** How the pickers hold a tag: its id and its text. A tag that is not saved yet has a number for its key. */
export interface TagEntry {
  key: string | number
  value: string
}

export interface SavedTag extends TagEntry {
  key: string
}

type TagList = Endpoint<ListQuery<TagRecord & { ids: string[]; counter: number }>, ListReply<TagRecord>>

export interface TagApi {
  'GET /api/tag/list': TagList
  'POST /api/tag/list': TagList
  /** Saves the tags that a person typed; answers every chosen tag in its order. */
  'POST /api/tag/updateTag': Endpoint<
    { data: { selected: TagEntry[]; newTags: TagEntry[]; originalTags: string[]; type: TagType; position?: string } },
    SavedTag[]
  >
}
