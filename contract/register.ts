import type { HopeRecord } from './hope.ts'
import type { ResumeRecord } from './resume.ts'
import type { Endpoint } from './shapes.ts'
import type { ServerUser } from './user.ts'

/** What a new seeker has filled in: the parts that the server did not hold before. */
export interface SeekerRegistration {
  resumeData: Partial<ResumeRecord>
  /** Empty when the seeker has a job wish already. */
  hopeData: Partial<HopeRecord> & { deviceId?: string }
  userData: Partial<ServerUser>
}

export interface RegisterApi {
  /** Answers the whole user. An address that belongs to somebody else is refused with the code "4001". */
  'POST /api/user/rgisterForC': Endpoint<
    { userId: string; data: SeekerRegistration },
    ServerUser | { code: string } | string | undefined
  >
}
