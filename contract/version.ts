import type { RecordMeta, ResourceApi } from './shapes.ts'

/** Oldest supported version ("min") and newest version ("new") of a platform. */
export interface VersionRecord extends RecordMeta {
  os: 'ios' | 'android'
  kind: 'min' | 'new'
  version: string
  title: string
  content: string
  buttontext: string
  image: string
  /** Size and layout of the picture. */
  style: object
}

export interface VersionApi extends ResourceApi<'version', VersionRecord, 'GET get'> {}
