import { jobs } from './jobs.ts'
import { sampleId, seededRandom } from './random.ts'
import { resumeFiles } from './resumeFiles.ts'
import { formerCompanies, schools, seeker, year } from './seekers.ts'
import { skillIds } from './tags.ts'

const first = 501

/** A seeker with three jobs, two schools and three job wishes. */
const experienced = (number: number) => {
  const { user, resume, hopes, chanels } = seeker(number)
  const { between, pick, some } = seededRandom(95_000 + number)
  const [wished] = hopes
  const wishes = [wished?.position, ...some(jobs, 3).map(({ key }) => key)]
  const work = [...new Set(wishes)].slice(0, 3).flatMap(key => jobs.find(job => job.key === key) ?? [])
  const started = year - between(29, 42) + 22
  const changed = [started, started + between(2, 3), started + between(4, 6)]
  const status = pick(['0003', '0002', '0004'])
  return {
    user: {
      ...user,
      birth: `${started - 24}-06-12`,
      firstJob: `${started}-04-01`,
      status,
    },
    resume: {
      ...resume,
      education: [
        {
          school: pick(schools.slice(0, 4)),
          degree: '0005',
          degreeType: '1',
          start: String(started - 6),
          end: String(started - 2),
          major: pick(['日语', '国际贸易', '会计学']),
        },
        {
          school: pick(schools.slice(5, 7)),
          degree: '0006',
          degreeType: '1',
          start: String(started - 2),
          end: String(started),
          major: pick(['经营学', '经济学', '旅游管理']),
        },
      ],
      experience: work.map(({ key, tasks }, index) => ({
        position: key,
        content: some(tasks, 3).join('\n'),
        company: formerCompanies[(number + index) % formerCompanies.length] ?? '',
        start: `${changed[2 - index]}-04`,
        end: index ? `${changed[3 - index]}-03` : status === '0004' ? '至今' : `${year - 1}-12`,
        skill: some(skillIds(key), 4),
      })),
      attach: resumeFiles.filter(({ owner }) => owner === user._id).map(({ entry }) => entry),
    },
    hopes: work.map(({ key, pay, industries }, index) => ({
      ...wished,
      _id: index ? sampleId('40', number * 10 + index) : sampleId('40', number),
      position: key,
      industry: some(industries, 2),
      skill: some(skillIds(key), 3),
      salary: { from: pay[0], to: pay[1] },
    })),
    chanels,
  }
}

export const experiencedSeekers = () => Array.from({ length: 20 }, (_, index) => experienced(first + index))
