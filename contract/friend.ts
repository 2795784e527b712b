import type { HopeRecord } from './hope.ts'
import type { ResumeRecord } from './resume.ts'
import type { Endpoint, ListReply, OwnUserId, Page, RecordMeta } from './shapes.ts'
import type { ServerUser } from './user.ts'

/** A friend request. Each pair of people has one record, whatever its status. */
export interface FriendRequest extends RecordMeta {
  /** Sender and receiver. */
  applyUser: string
  user: string
  /** Pending, accepted or declined. */
  status: 'apply' | 'agree' | 'ignore'
  comment: string
  /** Private names that receiver and sender have for each other; each sees only their own. */
  applyUserRemark?: string
  userRemark?: string
}
export type RemarkField = 'applyUserRemark' | 'userRemark'

/** A follow relation. Each pair of people has one record. */
export interface CareRelation extends RecordMeta {
  /** Follower and followed person. */
  createBy: string
  user: string
  /** "bothCare": they follow each other. */
  type: 'care' | 'bothCare'
}

/** Public profile of a seeker in the network. */
export type NetworkPerson = Pick<ServerUser, '_id'> &
  Partial<Pick<ServerUser, 'name' | 'avatar' | 'sex' | 'birth' | 'hometown' | 'yearsInJapan'>>

export interface FriendProfile {
  employee: NetworkPerson
  resume?: { education?: ResumeRecord['education'] }
  hope?: { items: Pick<HopeRecord, 'position' | 'place'>[] }
  /** The requesting user's follow relation to this person, if any. */
  care?: Partial<CareRelation>
  friend?: Partial<FriendRequest>
  /** Pictures of the person's posts. */
  images?: string[]
}

/** A filter for people with something in common, by work place and sex. */
export interface PeopleCondition {
  position: string | string[]
  place: string[]
  school: string
  hometown: string
  sex: '' | 'M' | 'F'
}
export type FoundPerson = NetworkPerson & { /** "apply": the asker's request is waiting. */ friendStatus?: string }

export interface FriendEntry {
  /** Id of the friendship. */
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
  /** The friend request between two people, in either direction; an empty object if there is none. */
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
      /** Titles of the sections. */
      letter?: string[]
      /** Number of pending requests. */
      applyCount: number
      care: number
      fans: number
      friendCount: number
    }
  >
  /** Own data that can be matched with others. */
  'GET /api/friends/userData': Endpoint<
    object,
    { applyCount: number; school?: string; hometown?: string; place?: string[]; position?: string[] }
  >
  'POST /api/friends/userListData': Endpoint<
    { condition: PeopleCondition } & Page,
    { items: FoundPerson[]; totalItems: number }
  >
  'GET /api/user/friendDetail': Endpoint<{ id: string }, FriendProfile>
  /** Sends a push notice about a pending request. */
  'POST /api/message/friendPush': Endpoint<{ to: string; fromName: string }, unknown>

  /** Finds the relation in either direction. */
  'GET /api/care/get': Endpoint<{ condition: { createBy: OwnUserId; user: string } }, Partial<CareRelation>>
  'POST /api/care/add': Endpoint<{ data: { type: 'care'; user: string } }, CareRelation>
  /** Follows or unfollows somebody; the opposite direction does not change. */
  'POST /api/care/update': Endpoint<CareChange, unknown>
  'DELETE /api/care/remove': Endpoint<{ id: string } | { condition: { _id: string } }, unknown>
}
