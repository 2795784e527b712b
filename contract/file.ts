import type { Endpoint } from './shapes.ts'

/**
 * Reply to an upload: `name` is the id of the stored file. The store also needs the pictures that come with the app:
 * avatars, whose ids `app/core/CONST.ts` lists from `DEFAULT_AVATAR` on, and a logo for each industry, such as
 * "industry01". The local service has them all at `/image/ID`.
 */
export interface FileRecord {
  name: string
}

export interface UploadForm {
  files: Blob
  /** Private files can be read by their owner and by those they were sent to. */
  auth: 'public' | 'private'
  type?: string
  name?: string
  fileName?: string
  /** "phone-upload": the file becomes an attachment resume. */
  kind?: string
  /** Upload code shown by the app; a computer sends it in place of a session. */
  code?: string
}

export interface FileApi {
  /** A multipart form. */
  'POST /api/file/add': Endpoint<UploadForm, FileRecord>
  /** Registers the upload code that ties a computer to the signed-in person; `expire` is in seconds. */
  'POST /api/sms/add': Endpoint<{ data: { code: string; type: 'FILE_UPLOAD'; expire: number } }, unknown>
}
