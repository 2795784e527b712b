import type { HopeRecord } from './hope.ts'
import type { ResumeRecord } from './resume.ts'
import type { Endpoint, ListReply, OwnUserId, Page, RecordMeta } from './shapes.ts'
import type { ServerUser } from './user.ts'

/** One person's wish to be another one's friend. A pair has one record, whatever becomes of it. */
export interface FriendRequest extends RecordMeta {
  /** Who asked, and who was asked. */
  applyUser: string
  user: string
  /** Waiting, granted or refused. */
  status: 'apply' | 'agree' | 'ignore'
  comment: string
  /** The name under which the one who was asked knows the other, and the other way round; each sees only the own one. */
  applyUserRemark: string
  userRemark: string
}
export type RemarkField = 'applyUserRemark' | 'userRemark'

/** That one person follows another. A pair has one record. */
export interface CareRelation extends RecordMeta {
  /** Who follows, and who is followed. */
  createBy: string
  user: string
  /** "bothCare": each follows the other. */
  type: 'care' | 'bothCare'
}

/** What seekers know of each other in the network. */
export type NetworkPerson = Pick<ServerUser, '_id'> &
  Partial<Pick<ServerUser, 'name' | 'avatar' | 'sex' | 'birth' | 'hometown' | 'yearsInJapan'>>

export interface FriendProfile {
  employee: NetworkPerson
  resume: { education?: ResumeRecord['education'] }
  hope: { items: Pick<HopeRecord, 'position' | 'place'>[] }
  /** Through which the asker follows the person; empty where they don't. */
  care: Partial<CareRelation>
  friend: Partial<FriendRequest>
  /** Pictures of the person's posts. */
  images?: string[]
}

/** One thing that people have in common, with where they look for work and their sex. */
export interface PeopleCondition {
  position: string | string[]
  place: string[]
  school: string
  hometown: string
  sex: '' | 'M' | 'F'
}
export type FoundPerson = NetworkPerson & { /** "apply": the asker's request is waiting. */ friendStatus?: string }

export interface FriendEntry {
  /** Of the friendship. */
  _id: string
  friendId: string
  name: string
  remark: string
  avatar?: string
  sex?: string
}
export interface FriendSection {
  title: string
  data: FriendEntry[]
}

type Pair = { applyUser: OwnUserId; user: OwnUserId }
type People = { user: { [id: string]: NetworkPerson | undefined } }
type Newest<Asked> = { condition: Asked; sort?: { updateAt: -1 } } & Page
type CareChange = { data: Partial<CareRelation> } & ({ id: string } | { condition: { _id: string } })

export interface FriendApi {
  /** Either of the two may have asked for the friendship; an empty object where nobody has. */
  'GET /api/friend/get': Endpoint<{ condition: Pair & { status?: 'agree' } }, Partial<FriendRequest>>
  'POST /api/friend/add': Endpoint<{ data: Pair & { status: 'apply'; comment: string } }, unknown>
  'PUT /api/friend/update': Endpoint<
    | { id: string; data: { status: FriendRequest['status']; comment?: string } }
    | { condition: Pair; data: { [Field in RemarkField]?: string } },
    unknown
  >
  'DELETE /api/friend/remove': Endpoint<{ id: string }, unknown>
  'GET /api/friends/applyList': Endpoint<Newest<{ user?: string }>, ListReply<FriendRequest, People>>
  'GET /api/friends/myApplyList': Endpoint<Newest<{ applyUser?: string }>, ListReply<FriendRequest, People>>
  'GET /api/friends/markedAndFans': Endpoint<Newest<{ tabType: 'mark' | 'fans' }>, ListReply<CareRelation, People>>
  'GET /api/friends/myFriends': Endpoint<
    { condition: { name: string } },
    {
      items: FriendSection[]
      /** The titles of the sections. */
      letter: string[]
      /** Requests that wait for the person's answer. */
      applyCount: number
      care: number
      fans: number
      friendCount: number
    }
  >
  /** What the person has to share with others. */
  'GET /api/friends/userData': Endpoint<
    object,
    { applyCount: number; school: string; hometown: string; place: string[]; position: string[] }
  >
  'POST /api/friends/userListData': Endpoint<
    { condition: PeopleCondition } & Page,
    { items: FoundPerson[]; totalItems: number }
  >
  'GET /api/user/friendDetail': Endpoint<{ id: string }, FriendProfile>
  /** Tells somebody on their phone that a request is waiting. */
  'POST /api/message/friendPush': Endpoint<{ to: string; fromName: string }, unknown>

  /** Found from either side. */
  'GET /api/care/get': Endpoint<{ condition: { createBy: OwnUserId; user: string } }, Partial<CareRelation>>
  'POST /api/care/add': Endpoint<{ data: { type: 'care'; user: string } }, CareRelation>
  /** Changes whether the person who asks follows the other one; whether the other one follows stays. */
  'POST /api/care/update': Endpoint<CareChange, unknown>
  'DELETE /api/care/remove': Endpoint<{ id: string } | { condition: { _id: string } }, unknown>
}
