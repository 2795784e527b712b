/** Data of a position for marks, reports and blocks. */
export interface Offer {
  _id: string
  boss: string
  company: string
}

export const markable = ({ _id: position, boss, company }: Offer) =>
  ({ type: 'position', position, boss, company }) as const
