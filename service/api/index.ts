import type { ForAll, ForPeople } from '../handler.ts'
import { accountForAll, accountForPeople } from './account.ts'
import { logsForAll } from './logs.ts'
import { userForAll, userForPeople } from './user.ts'
import { vocabularyForAll, vocabularyForPeople } from './vocabulary.ts'

export const forAll: ForAll = { ...accountForAll, ...logsForAll, ...userForAll, ...vocabularyForAll }
export const forPeople: ForPeople = { ...accountForPeople, ...userForPeople, ...vocabularyForPeople }
