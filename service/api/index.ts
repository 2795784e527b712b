import type { ForAll, ForPeople } from '../handler.ts'
import { accountForAll, accountForPeople } from './account.ts'
import { bannersForAll } from './banners.ts'
import { candidatesForPeople } from './candidates.ts'
import { chanelsForPeople } from './chanels.ts'
import { chatsForPeople } from './chats.ts'
import { companiesForAll } from './companies.ts'
import { corpForPeople } from './corp.ts'
import { detailsForAll } from './details.ts'
import { filesForAll, filesForPeople } from './files.ts'
import { friendsForPeople } from './friends.ts'
import { homeForAll } from './home.ts'
import { informationForPeople } from './information.ts'
import { jobhuntForAll } from './jobhunt.ts'
import { logsForAll } from './logs.ts'
import { messagesForPeople } from './messages.ts'
import { partnersForPeople } from './partners.ts'
import { personsForPeople } from './persons.ts'
import { placesForAll } from './places.ts'
import { positionsForAll, positionsForPeople } from './positions.ts'
import { profileForPeople } from './profile.ts'
import { publishingForPeople } from './publishing.ts'
import { recruitingForAll, recruitingForPeople } from './recruiting.ts'
import { registrationForPeople } from './registration.ts'
import { resumesForPeople } from './resumes.ts'
import { userForAll, userForPeople } from './user.ts'
import { vocabularyForAll } from './vocabulary.ts'

/** Everything that goes beyond the common paths of a resource. */
export const forAll = {
  ...accountForAll,
  ...bannersForAll,
  ...companiesForAll,
  ...detailsForAll,
  ...filesForAll,
  ...homeForAll,
  ...jobhuntForAll,
  ...logsForAll,
  ...placesForAll,
  ...positionsForAll,
  ...recruitingForAll,
  ...userForAll,
  ...vocabularyForAll,
} satisfies ForAll

export const forPeople = {
  ...accountForPeople,
  ...candidatesForPeople,
  ...chanelsForPeople,
  ...chatsForPeople,
  ...corpForPeople,
  ...filesForPeople,
  ...friendsForPeople,
  ...informationForPeople,
  ...messagesForPeople,
  ...partnersForPeople,
  ...personsForPeople,
  ...positionsForPeople,
  ...profileForPeople,
  ...publishingForPeople,
  ...recruitingForPeople,
  ...registrationForPeople,
  ...resumesForPeople,
  ...userForPeople,
} satisfies ForPeople
