import type { ItCasePosition } from '#contract'
import { ownPosition } from './ownPosition'

test.each([
  [true, true, 'all'],
  [true, false, 'business'],
  [false, true, 'personal'],
])('ownPosition(): a case for partners (%s) and engineers (%s) has the icon "%s"', async (business, personal, icon) => {
  const item = { _id: 'case', type: '2', status: '0', to: { business, personal } } as ItCasePosition
  expect(await ownPosition(item)).toMatchObject({ id: 'case', isCase: true, status: '0', icon })
})
