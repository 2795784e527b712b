import type { AccountApi } from './account.ts'
import type { BannerApi } from './banner.ts'
import type { CandidatesApi } from './candidates.ts'
import type { CategoryApi } from './category.ts'
import type { ChanelApi } from './chanel.ts'
import type { ChatApi } from './chat.ts'
import type { CompanyApi } from './company.ts'
import type { CorpApi } from './corp.ts'
import type { FileApi } from './file.ts'
import type { FriendApi } from './friend.ts'
import type { GreetApi } from './greet.ts'
import type { HistoryApi } from './history.ts'
import type { HomeApi } from './home.ts'
import type { HopeApi } from './hope.ts'
import type { InformationApi } from './information.ts'
import type { JobhuntApi } from './jobhunt.ts'
import type { LogApi } from './log.ts'
import type { MarkApi } from './mark.ts'
import type { MessageApi } from './message.ts'
import type { PartnersApi } from './partners.ts'
import type { PersonApi } from './person.ts'
import type { PositionApi } from './position.ts'
import type { ProfileApi } from './profile.ts'
import type { RegisterApi } from './register.ts'
import type { ResumeApi } from './resume.ts'
import type { Endpoint } from './shapes.ts'
import type { SnapshotApi } from './snapshot.ts'
import type { TagApi } from './tag.ts'
import type { ItTalentApi } from './talent.ts'
import type { UnagreedApi } from './unagreed.ts'
import type { UnlikeApi } from './unlike.ts'
import type { UserApi } from './user.ts'
import type { VersionApi } from './version.ts'
import type { VocabularyApi } from './vocabulary.ts'

/** All endpoints of the server, as 'METHOD /api/…'. Each resource has its own file. */
export interface Api
  extends AccountApi,
    BannerApi,
    UnagreedApi,
    CandidatesApi,
    CategoryApi,
    ChanelApi,
    ChatApi,
    CompanyApi,
    CorpApi,
    FileApi,
    FriendApi,
    GreetApi,
    HistoryApi,
    HomeApi,
    HopeApi,
    InformationApi,
    ItTalentApi,
    JobhuntApi,
    LogApi,
    MarkApi,
    MessageApi,
    PartnersApi,
    PersonApi,
    PositionApi,
    ProfileApi,
    RegisterApi,
    ResumeApi,
    SnapshotApi,
    TagApi,
    UnlikeApi,
    UserApi,
    VersionApi,
    VocabularyApi {}

export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'
export type Call = keyof Api
export type PathOf<M extends Method> = Call extends infer C ? (C extends `${M} ${infer Path}` ? Path : never) : never

type Ends<M extends Method, P extends PathOf<M>> = `${M} ${P}` extends keyof Api
  ? Api[`${M} ${P}`] extends Endpoint<infer In, infer Out>
    ? { in: In; out: Out }
    : never
  : never
export type RequestOf<M extends Method, P extends PathOf<M>> = Ends<M, P>['in']
export type ReplyOf<M extends Method, P extends PathOf<M>> = Ends<M, P>['out']

export type * from './account.ts'
export type * from './banner.ts'
export type * from './candidates.ts'
export type * from './category.ts'
export type * from './chanel.ts'
export type * from './chat.ts'
export type * from './company.ts'
export type * from './corp.ts'
export type * from './file.ts'
export type * from './friend.ts'
export type * from './greet.ts'
export type * from './history.ts'
export type * from './home.ts'
export type * from './hope.ts'
export type * from './im.ts'
export type * from './information.ts'
export type * from './jobhunt.ts'
export type * from './log.ts'
export type * from './mark.ts'
export type * from './message.ts'
export type * from './partners.ts'
export type * from './person.ts'
export type * from './position.ts'
export type * from './profile.ts'
export type * from './register.ts'
export type * from './resume.ts'
export type * from './shapes.ts'
export type * from './snapshot.ts'
export type * from './tag.ts'
export type * from './talent.ts'
export type * from './unlike.ts'
export type * from './user.ts'
export type * from './version.ts'
export type * from './vocabulary.ts'
