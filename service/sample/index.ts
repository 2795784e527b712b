import type { Given } from '../store.ts'
import { chinaCities } from './chinaCities.ts'
import { companies } from './companies.ts'
import { positionMappings } from './jobs.ts'
import { chanels, hopes, resumes, users } from './people.ts'
import { itTalents, positions } from './positions.ts'
import { tags } from './tags.ts'
import { categories, countries, emojis, versions } from './vocabulary.ts'

/** What a new service holds: the shared vocabulary, and companies and people who exist nowhere else. */
export const samples: Given = {
  category: categories,
  chanel: chanels,
  chinaCity: chinaCities,
  company: companies,
  country: countries,
  emoji: emojis,
  hope: hopes,
  itTalent: itTalents,
  position: positions as Given['position'],
  positionMapping: positionMappings,
  resume: resumes,
  tag: tags,
  user: users,
  version: versions,
}
