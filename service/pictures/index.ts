import { advantagesSvg } from './advantages.ts'
import { avatarSvg, guestSvg } from './avatars.ts'
import { groupSvg, offerSvg, popUpSvg, serviceSvg } from './home.ts'
import { companySvg } from './logos.ts'
import { activitySvg, serviceCodeSvg, titledSvg } from './notices.ts'
import { partnerSvg } from './partners.ts'
import { mapSvg, placeSvg, registrationSvg } from './places.ts'

/** Generated pictures by their ids. */
const drawn: readonly [ids: RegExp, draw: (id: string) => string][] = [
  [/^0{21,22}\d{2,3}$/, avatarSvg],
  [/^00e32e3bf4aebb5144e0dc4337ed877b$/, guestSvg],
  [/^(industry\d\d|d1\d{22})$/, companySvg],
  [/^d2\d{22}$/, placeSvg],
  [/^d3\d{22}$/, mapSvg],
  [/^d4\d{22}$/, titledSvg],
  [/^d5\d{22}$/, registrationSvg],
  [/^d6\d{22}$/, activitySvg],
  [/^d7\d{22}$/, serviceCodeSvg],
  [/^d8\d{22}$/, groupSvg],
  [/^d9\d{22}$/, offerSvg],
  [/^da\d{22}$/, serviceSvg],
  [/^db\d{22}$/, popUpSvg],
  [/^dc\d{22}$/, advantagesSvg],
  [/^dd\d{22}$/, partnerSvg],
]

export const stockPicture = (id: string) => drawn.find(([ids]) => ids.test(id))?.[1](id)
