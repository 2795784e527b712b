import type { Endpoint } from './shapes.ts'

/** The answer to an upload: `name` is the stored file's id. */
export interface FileRecord {
  name: string
}

export interface UploadForm {
  files: Blob
  /** A private file is read by its owner and by those it was sent to. */
  auth: 'public' | 'private'
  type?: string
  name?: string
  fileName?: string
  /** "phone-upload": the file becomes an attachment resume. */
  kind?: string
  /** From a computer, in place of a session: the code that the app shows. */
  code?: string
}

export interface FileApi {
  /** A multipart form. */
  'POST /api/file/add': Endpoint<UploadForm, FileRecord>
  /** Registers the code that ties an upload from a computer to the signed-in person, for so many seconds. */
  'POST /api/sms/add': Endpoint<{ data: { code: string; type: 'FILE_UPLOAD'; expire: number } }, unknown>
}
