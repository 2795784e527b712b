import { CONST, nav } from '#/core/ServiceHub'
import { Color } from '#/core/theme'

const mod = CONST.MOD.FIRST

/** Second step of a new recruiter: the kind of candidates. */
export class CorpModel {
  readonly addPositionList = [
    { text: '招聘社员工作', icon: 'position', color: Color.primary, open: () => nav.go('publishDetail', { mod }) },
    { text: '招聘时给社员', icon: 'clock', color: Color.orange, open: () => nav.go('publishArbeit', { mod }) },
    { text: '招聘IT社员', icon: 'skill', color: Color.blue, open: () => nav.go('publishITCase', { mod }) },
    { text: 'IT协力社员', icon: 'partner', color: Color.red, open: () => nav.go('corpITResource') },
  ] as const
}
