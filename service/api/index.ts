import type { PublicHandlers, SignedInHandlers } from '../handler.ts'
import { accountPublic, accountSignedIn } from './account.ts'
import { bannersPublic } from './banners.ts'
import { candidatesSignedIn } from './candidates.ts'
import { chanelsSignedIn } from './chanels.ts'
import { chatsSignedIn } from './chats.ts'
import { companiesPublic } from './companies.ts'
import { corpSignedIn } from './corp.ts'
import { detailsPublic } from './details.ts'
import { filesPublic, filesSignedIn } from './files.ts'
import { friendsSignedIn } from './friends.ts'
import { homePublic } from './home.ts'
import { informationSignedIn } from './information.ts'
import { jobhuntPublic } from './jobhunt.ts'
import { logsPublic } from './logs.ts'
import { messagesSignedIn } from './messages.ts'
import { partnersSignedIn } from './partners.ts'
import { personsSignedIn } from './persons.ts'
import { placesPublic } from './places.ts'
import { positionsPublic, positionsSignedIn } from './positions.ts'
import { profileSignedIn } from './profile.ts'
import { publishingSignedIn } from './publishing.ts'
import { recruitingPublic, recruitingSignedIn } from './recruiting.ts'
import { registrationSignedIn } from './registration.ts'
import { resumesSignedIn } from './resumes.ts'
import { userPublic, userSignedIn } from './user.ts'
import { vocabularyPublic } from './vocabulary.ts'

/** Endpoints beyond the common ones of a resource. */
export const publicHandlers = {
  ...accountPublic,
  ...bannersPublic,
  ...companiesPublic,
  ...detailsPublic,
  ...filesPublic,
  ...homePublic,
  ...jobhuntPublic,
  ...logsPublic,
  ...placesPublic,
  ...positionsPublic,
  ...recruitingPublic,
  ...userPublic,
  ...vocabularyPublic,
} satisfies PublicHandlers

export const signedInHandlers = {
  ...accountSignedIn,
  ...candidatesSignedIn,
  ...chanelsSignedIn,
  ...chatsSignedIn,
  ...corpSignedIn,
  ...filesSignedIn,
  ...friendsSignedIn,
  ...informationSignedIn,
  ...messagesSignedIn,
  ...partnersSignedIn,
  ...personsSignedIn,
  ...positionsSignedIn,
  ...profileSignedIn,
  ...publishingSignedIn,
  ...recruitingSignedIn,
  ...registrationSignedIn,
  ...resumesSignedIn,
  ...userSignedIn,
} satisfies SignedInHandlers
