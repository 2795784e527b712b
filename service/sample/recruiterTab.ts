import { lazy } from '../../app/data/lazy.ts'
import type {
  ChatSession,
  CompanyRecord,
  DeliveryRecord,
  MarkRecord,
  RecordMeta,
  ServerUser,
} from '../../contract/index.ts'
import type { Kinds } from '../records/kinds.ts'
import { recruiterId } from './companies.ts'
import { users } from './people.ts'
import { positions } from './positions.ts'
import { daysAgo, sampleId, seededRandom } from './random.ts'
import { men, phone, pictures, type Sample, surnames, women } from './seekers.ts'

/** Content behind the figures on the sample recruiter's own tab: colleagues, and many candidates in each list. */

const me = recruiterId(1)
const kinds = [
  ['employee', '0'],
  ['arbeit', '1'],
  ['itcase', '2'],
] as const
const each = 20

/** Seekers of one kind of work who have not talked to the recruiter. */
const seekers = lazy(() => {
  const all = users()
    .filter(({ setting }) => setting?.identity === 'jobhunt')
    .slice(40)
  return kinds.map(([kind]) => all.filter(({ setting }) => setting?.job === kind).slice(0, each))
})
const ofEach = <T>(make: (seeker: string, position: string | undefined, at: number) => T) =>
  kinds.flatMap(([, type], kind) => {
    const own = positions().filter(position => position.boss === me && position.type === type)
    return (seekers()[kind] ?? []).map(({ _id }, index) => make(_id, own[index % own.length]?._id, kind * each + index))
  })

export const markedSeekers = () =>
  ofEach(
    (employee, _, at): Sample<MarkRecord> => ({
      _id: sampleId('e1', 5000 + at),
      user: me,
      type: 'employee',
      employee,
      createAt: daysAgo(at + 1),
    }),
  )

export const interviews = () =>
  ofEach(
    (createBy, position, at): Sample<DeliveryRecord> => ({
      _id: sampleId('f3', 5000 + at),
      createBy,
      recruiter: me,
      type: 'interview',
      positions: position ? [position] : [],
      createAt: daysAgo(at + 1),
    }),
  )

/** Old conversations, removed from the lists of both. */
export const oldSessions = () =>
  ofEach((seeker, position, at) =>
    [
      [me, seeker],
      [seeker, me],
    ].map(
      ([from, to], side): Sample<ChatSession> => ({
        _id: sampleId('e2', 5000 + 2 * at + side),
        from,
        to,
        isShow: false,
        msg: '',
        positions: position ? [position] : [],
        createAt: daysAgo(90 + at),
        updateAt: daysAgo(60 + at),
      }),
    ),
  ).flat()

export const recommendedResumes = () =>
  (seekers()[0] ?? []).slice(0, 14).map(
    ({ _id: userId }, index): Sample<Kinds['recommendedResume'] & RecordMeta> => ({
      _id: sampleId('f7', index + 1),
      receiveUser: me,
      userId,
      createAt: daysAgo(index ** 2 * 2 + 0.02),
    }),
  )

const colleagues = 18
const founder = sampleId('4e', 903)
const founded = sampleId('c0', 61)

const colleague = (at: number): Sample<ServerUser> => {
  const { chance, pick } = seededRandom(9500 + at)
  const woman = chance(0.5)
  const name = pick([...surnames]) + pick(woman ? women : men)
  const avatar = pick(pictures(woman ? 501 : 502, 4, 2))
  return {
    _id: sampleId('4e', 910 + at),
    phone: phone(5910 + at),
    name,
    avatar,
    valid: 1,
    setting: { identity: 'recruit', sound: true },
    card: {
      company: sampleId('c0', 1),
      name,
      avatar,
      position: pick(['人事担当', '採用担当', '営業担当', '人事担当', '採用担当', '営業担当', '営業部長']),
      status: '1',
    },
    createAt: daysAgo(100 - at),
  }
}

export const colleaguesAndFounder = (): Sample<ServerUser>[] => [
  ...Array.from({ length: colleagues }, (_, index) => colleague(index)),
  {
    _id: founder,
    phone: phone(5903),
    name: '沈嘉宁',
    valid: 1,
    setting: { identity: 'recruit', sound: true },
    card: { company: founded, name: '沈嘉宁', position: '代表取締役', avatar: pictures(501, 1)[0], status: '1' },
  },
]

/** A company as a new business card creates it, with a nearly empty page. */
export const newCompany = (): Sample<CompanyRecord> => ({
  _id: founded,
  name: '株式会社アサギリ茶房',
  shortName: '',
  industry: '14',
  size: '',
  logo: 'industry14',
  images: [],
  certification: [],
  status: '0',
  createBy: founder,
  grade: '0000',
  createAt: daysAgo(1),
})
