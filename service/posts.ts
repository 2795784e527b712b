import { PrefectureTable } from '../app/data/places/PrefectureTable.ts'
import { inJapan } from './japan.ts'
import { newestFirst } from './network.ts'
import type { Person } from './rights.ts'
import { sightOf } from './sight.ts'
import type { Doc, Store } from './store.ts'

type Post = Doc<'post'>
type Comment = Doc<'comment'>
type Like = Doc<'like'>

interface Counts {
  comments: number
  likes: number
  isLiked: boolean
}
const none: Counts = { comments: 0, likes: 0, isLiked: false }

export const when = (time: string, now = new Date().toISOString()) => {
  const minutes = Math.floor((Date.parse(now) - Date.parse(time)) / 60_000)
  if (minutes < 1) return '刚刚'
  if (minutes < 60) return `${minutes}分钟前`
  const { day, clock } = inJapan(time)
  const today = inJapan(now).day
  if (day === today) return clock
  if (day === inJapan(Date.parse(now) - 24 * 3_600_000).day) return `昨天 ${clock}`
  return day.slice(0, 4) === today.slice(0, 4) ? `${day.slice(5)} ${clock}` : day
}

/** The newest first, and of each day first what is by those who are close. */
export const closestFirst = (posts: Post[], isClose: (author: string) => boolean) => {
  const rank = ({ user = '', createAt }: Post) => Date.parse(inJapan(createAt).day) + Number(isClose(user))
  return newestFirst(posts).sort((a, b) => rank(b) - rank(a))
}

/** Whom an item belongs to, and what is said of it. */
export const likedItem = ({ post, comment, reply }: Like) => reply ?? comment ?? post

/**
 * All that was written and liked, as one person sees it: nothing of those whom they do not meet, nor what hangs on it.
 * The counts are of what is seen.
 */
export class Posts {
  readonly posts: ReadonlyMap<string, Post>
  readonly comments: ReadonlyMap<string, Comment>
  readonly likes: readonly Like[]
  readonly #store: Store
  readonly #me: string
  readonly #counts = new Map<string, Counts>()
  readonly #places = new Map<string, string>()

  constructor(store: Store, me: Person) {
    const { isApart } = sightOf(store, me)
    const isMet = ({ user }: { readonly user?: string }) => !isApart(user)
    this.#store = store
    this.#me = me._id
    this.posts = new Map(store.all('post', isMet).map(post => [post._id, post]))
    const written = store.all('comment', comment => isMet(comment) && this.posts.has(comment.post ?? ''))
    const first = new Set(written.flatMap(({ _id, under }) => (under ? [] : [_id])))
    const shown = written.filter(({ under }) => !under || first.has(under))
    this.comments = new Map(shown.map(comment => [comment._id, comment]))
    const isThere = (id?: string) => !id || this.comments.has(id)
    this.likes = store.all(
      'like',
      like => isMet(like) && this.posts.has(like.post ?? '') && isThere(like.comment) && isThere(like.reply),
    )
    for (const { post, under } of shown) this.#count([post, under], { comments: 1, likes: 0 })
    for (const like of this.likes) {
      this.#count([like.post, like.comment, like.reply], { comments: 0, likes: 1 })
      const item = likedItem(like) ?? ''
      if (like.user === me._id) this.#counts.set(item, { ...this.counts(item), isLiked: true })
    }
  }

  #count(ids: readonly (string | undefined)[], more: Pick<Counts, 'comments' | 'likes'>) {
    for (const id of ids) {
      if (!id) continue
      const { comments, likes, isLiked } = this.counts(id)
      this.#counts.set(id, { comments: comments + more.comments, likes: likes + more.likes, isLiked })
    }
  }

  counts(id: string) {
    return this.#counts.get(id) ?? none
  }

  likeOf(id: string) {
    const { likes: likeCount, isLiked: isLikePress } = this.counts(id)
    return { likeCount, isLikePress }
  }

  /** Where a person looks for work. */
  placeOf(user = '') {
    const known = this.#places.get(user)
    if (known !== undefined) return known
    const wish = this.#store.first('hope', hope => hope.user === user && Boolean(hope.place?.some(Boolean)))
    const place = PrefectureTable.text(wish?.place?.find(Boolean))
    this.#places.set(user, place)
    return place
  }

  author(user = '') {
    const { name = '', avatar, sex } = this.#store.byId('user', user) ?? {}
    return { name, avatar, sex }
  }

  /** The first comments of a post, or the replies under a comment, in the order in which they were written. */
  under(id: string) {
    return [...this.comments.values()].filter(({ post, under }) => (under ? under === id : post === id))
  }

  /** What others have written to the person, and what of the person's they like; the newest first. */
  commentsToMe() {
    return newestFirst([...this.comments.values()].filter(({ to, user }) => to === this.#me && user !== this.#me))
  }
  likesToMe() {
    return newestFirst(this.likes.filter(({ to, user }) => to === this.#me && user !== this.#me))
  }
}
