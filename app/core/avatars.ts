import { CONST } from './CONST'

const { DEFAULT_AVATAR: plain, DEFAULT_AVATAR_V2: drawn } = CONST

/** Built-in avatars that seekers can choose, by sex. */
export const avatarsBySex: Record<'F' | 'M', readonly string[]> = { F: drawn.slice(0, 12), M: drawn.slice(12) }

/** Built-in avatars for new forms, which begin with any of them: before the sex is known, and by sex. */
export const initialAvatars: Record<'unknown' | 'F' | 'M', readonly string[]> = {
  unknown: plain.slice(0, 4),
  F: plain.slice(4, 8),
  M: plain.slice(8, 12),
}
