import type { Endpoint } from './shapes.ts'

/**
 * What goes beyond what was agreed with the server, each with its reason. Beside these paths there are only
 * - the headers `x-kivo-cookie` and `x-kivo-set-cookie`: no browser lets a script touch `cookie` and `set-cookie`,
 * - the socket at /im (im.ts): it stands in for the messaging service that phones use,
 * - the code "E_TOKEN" of a refusal: the `csrf-token` is not that of the session, and the app leads to the sign-in,
 * - `interviewTimesV2` of a position: everybody reads it first, so a form that changes `interviewTimes` blanks it.
 */
export interface UnagreedApi {
  /** The signed-in person's secret for the messaging service. It was left open how the app gets it. */
  'GET /api/account/imToken': Endpoint<object, { token: string }>
  /** Stands in for the analytics kit. No other server is asked. */
  'POST /api/analytics/add': Endpoint<{ data: { kind: string; name: string; attributes?: object } }, unknown>
}
