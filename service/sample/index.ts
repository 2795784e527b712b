import type { VersionRecord } from '../../contract/index.ts'
import type { Store } from '../store.ts'

/** National numbers; both people live in Japan. */
export const samplePeople = { seeker: '9000000001', recruiter: '9000000002' }

const versions = (['ios', 'android'] as const).flatMap((os): Partial<VersionRecord>[] => [
  {
    os,
    kind: 'min',
    version: '1.0.0',
    title: '发现新版本',
    content: '当前版本过低，请更新后继续使用。',
    buttontext: '立即更新',
    image: '',
    style: '',
  },
  { os, kind: 'new', version: '1.0.0', title: '', content: '', buttontext: '', image: '', style: '' },
])

/** Fills a new store. */
export const addSamples = (store: Store) => {
  if (store.first('version', () => true)) return
  store.together(() => {
    for (const version of versions) store.add('version', version)
    const people = [
      {
        phone: `81${samplePeople.seeker}`,
        name: '林悦',
        setting: { identity: 'jobhunt', job: 'employee', sound: true } as const,
      },
      { phone: `81${samplePeople.recruiter}`, name: '佐藤健', setting: { identity: 'recruit', sound: true } as const },
    ]
    for (const person of people) store.add('user', { ...person, valid: 1 })
  })
}
