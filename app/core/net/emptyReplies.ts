import type { Api, Call } from '#contract'

/** `C` if the reply is not always a record. */
type IfPlain<C, Reply> = unknown extends Reply
  ? never
  : Reply extends readonly unknown[]
    ? C
    : Reply extends object
      ? never
      : C
type PlainCall = { [C in Call]: IfPlain<C, Api[C]['out']> }[Call]

/** Empty replies that are no records: lists, texts and numbers. The compiler asks for each. */
const plainReplies: { [C in PlainCall]: Api[C]['out'] } = {
  'GET /api/company/avatar': '',
  'GET /api/itPosition/itPositionNumber': 0,
  'GET /api/itTalent/count': 0,
  'GET /api/position/canAccess': false,
  'GET /api/position/count': 0,
  'GET /api/position/image': '',
  'GET /api/position/workStartTime': [],
  'GET /api/positionLog/count': 0,
  'GET /api/resume/getAttachUrl': '',
  'GET /api/user/canAccess': false,
  'POST /api/account/saveInitData': '',
  'POST /api/itPosition/image': '',
  'POST /api/itTalent/image': '',
  'POST /api/message/count': 0,
  'POST /api/tag/getKeyword': [],
  'POST /api/tag/updateTag': [],
  'POST /api/user/getActiveTime': 0,
  'POST /api/user/rgisterForC': '',
}

/** Serves as an empty record and as an empty page: `items` can be read, but is neither copied nor sent. */
const emptyRecord = () => Object.defineProperty({}, 'items', { value: [] })

/** The reply of a server that has nothing to say: many send null or no `data`. */
export const emptyReplyTo = (call: string): unknown =>
  Object.hasOwn(plainReplies, call) ? plainReplies[call as PlainCall] : emptyRecord()
