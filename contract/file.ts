import type { Endpoint } from './shapes.ts'

/** The answer to an upload: `name` is the stored file's id. */
export interface FileRecord {
  name: string
}

export interface FileApi {
  /** A multipart form: the caller's fields, the file as "files", and "auth" ("public" or "private"). */
  'POST /api/file/add': Endpoint<FormData, FileRecord>
}
