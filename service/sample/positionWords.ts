import { PositionLeafTable } from '../../app/data/PositionCategoryTable.ts'
import { jobs } from './jobs.ts'
import { sampleId } from './random.ts'
import { rareJobs } from './rareJobs.ts'

/** Search words mapped to position categories. */
export const positionMappings = () =>
  [
    ...[...jobs, ...rareJobs].flatMap(({ key, titles, skills }) =>
      [...titles, ...skills].map(name => ({ name, position: key })),
    ),
    // The app itself only finds exact matches of these.
    ...PositionLeafTable.all.map(({ key, value }) => ({ name: value, position: key })),
  ].map((mapping, index) => ({ _id: sampleId('ab', index + 1), ...mapping }))
