import type { Endpoint } from './shapes.ts'

/**
 * Endpoints that were not agreed with the server, each with its reason. Beside them there are only
 * - the headers `x-kivo-cookie` and `x-kivo-set-cookie`: browsers hide `cookie` and `set-cookie` from scripts,
 * - the socket at /im (im.ts): it stands in for the messaging service of the phones,
 * - the error code "E_TOKEN": the `csrf-token` belongs to another session, and the app opens the sign-in,
 * - `interviewTimesV2` of a position: readers prefer it, so a form that changes `interviewTimes` clears it.
 */
export interface UnagreedApi {
  /** The signed-in person's secret for the messaging service. How the app gets it was not agreed. */
  'GET /api/account/imToken': Endpoint<object, { token: string }>
  /** Stands in for the analytics kit. No other server is called. */
  'POST /api/analytics/add': Endpoint<{ data: { kind: string; name: string; attributes?: object } }, unknown>
}
