/** A recruiter, as the page that leads to their positions knows them. */
export interface BossData {
  id: string
  name?: string
  /** File id of the picture. */
  avatar?: string
  /** Its short name. */
  company?: string
  companyStatus?: string
  /** Title. */
  position?: string
}

export interface JobSummaryParams {
  positionId: string
  /** "bemployee": as its recruiter sees it; otherwise as seekers do. */
  mod?: 'cemployee' | 'bemployee'
  /** False: without the buttons at the lower edge. */
  showBtn?: boolean
}

export interface ITPositionParams {
  id: string
  /** "recruit": as its owner sees it; "btob": as a partner's recruiter does; otherwise as seekers do. */
  mod?: 'jobhunt' | 'recruit' | 'btob'
  /** False: without the buttons at the lower edge. */
  showBtn?: boolean
}
