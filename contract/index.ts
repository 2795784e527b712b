import type { AccountApi } from './account.ts'
import type { Endpoint } from './shapes.ts'
import type { UserApi } from './user.ts'

/** Every path that the app asks of the server, as 'METHOD /api/…'. One file for each resource. */
export interface Api extends AccountApi, UserApi {}

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'
export type Call = keyof Api
export type PathOf<M extends Method> = Call extends infer C ? (C extends `${M} ${infer Path}` ? Path : never) : never

type Ends<M extends Method, P extends PathOf<M>> = `${M} ${P}` extends keyof Api
  ? Api[`${M} ${P}`] extends Endpoint<infer In, infer Out>
    ? { in: In; out: Out }
    : never
  : never
export type Sent<M extends Method, P extends PathOf<M>> = Ends<M, P>['in']
export type Got<M extends Method, P extends PathOf<M>> = Ends<M, P>['out']

export type * from './shapes.ts'
export type * from './user.ts'
