/** A recruiter, as passed to the list of their positions. */
export interface BossData {
  id: string
  name?: string
  /** File id of the picture. */
  avatar?: string
  /** Short name of the company. */
  company?: string
  companyStatus?: string
  /** Job title. */
  position?: string
}

export interface JobSummaryParams {
  positionId: string
  /** "bemployee": the recruiter's view; default: the seekers' view. */
  mod?: 'cemployee' | 'bemployee'
  /** False hides the buttons at the lower edge. */
  showBtn?: boolean
  /** Noted by the page for recruiters: true if the record is their own. */
  isOwn?: boolean
}

export interface ITPositionParams {
  id: string
  /** "recruit": the owner's view; "btob": a partner's view; default: the seekers' view. */
  mod?: 'jobhunt' | 'recruit' | 'btob'
  /** False hides the buttons at the lower edge. */
  showBtn?: boolean
  /** Noted by the page for recruiters: true if the record is their own. */
  isOwn?: boolean
}
