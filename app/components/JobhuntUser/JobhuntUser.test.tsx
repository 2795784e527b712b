import { render, screen } from '@testing-library/react-native'
import { DegreeBadge, VisaBadge } from './badges'
import { type CandidateWords, JobhuntUser } from './JobhuntUser'

const education = [{ school: '早稻田大学', degreeDesc: '硕士' }]

test.each<[type: 'employee' | 'arbeit', data: CandidateWords, last: string | null]>([
  ['employee', { vantage: '善于沟通', education }, '善于沟通'],
  ['employee', { education }, '早稻田大学·硕士'],
  ['employee', { education, reviewResumeStatus: '5' }, null],
  ['arbeit', { vantage: '善于沟通', lineDescList: { lineDesc: '山手線', lineGroupList: [] } }, '山手線'],
  [
    'arbeit',
    { lineDescList: { lineDesc: '山手線', lineGroupList: [{ value: '新宿' }, { value: '渋谷' }] } },
    '山手線: 新宿·渋谷',
  ],
  ['arbeit', { education }, '早稻田大学·硕士'],
])(
  'JobhuntUser: last line of a candidate card (strength, school, railway) for %s with %j',
  async (type, data, last) => {
    await render(<JobhuntUser type={type} data={{ name: '林悦', ...data }} />)
    const [, ...texts] = screen.queryAllByText(/./).map(({ props }) => props.children)
    expect(texts).toEqual(last ? [last] : [])
  },
)

test('VisaBadge is shown with a known visa type, DegreeBadge with a degree from junior college up', async () => {
  const shown = async (badge: React.JSX.Element) => {
    const { toJSON } = await render(badge)
    return toJSON() !== null
  }
  const visas = ['1001', '0010', '0011', '1002'].map(visaType => <VisaBadge key={visaType} visaType={visaType} />)
  const degrees = ['0004', '0003', ''].map(degreeType => <DegreeBadge key={degreeType} degreeType={degreeType} />)
  const all: boolean[] = []
  for (const badge of [...visas, ...degrees]) all.push(await shown(badge))
  expect(all).toEqual([true, true, false, false, true, false, false])
})
