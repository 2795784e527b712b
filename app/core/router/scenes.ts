import type { Scene } from '#/core/router/scene'
import type { AccountScenes } from '#/scenes/account/scenes'
import type { CandidateScenes } from '#/scenes/candidate/scenes'
import type { ChatScenes } from '#/scenes/chat/scenes'
import type { CorpScenes } from '#/scenes/corp/scenes'
import type { DetailScenes } from '#/scenes/detail/scenes'
import type { FriendsScenes } from '#/scenes/friends/scenes'
import type { HomeScenes } from '#/scenes/home/scenes'
import type { ItResumeScenes } from '#/scenes/itresume/scenes'
import type { JobHuntScenes } from '#/scenes/jobhunt/scenes'
import type { PersonScenes } from '#/scenes/person/scenes'
import type { PickerScenes } from '#/scenes/pickers/scenes'
import type { PublishScenes } from '#/scenes/publish/scenes'
import type { RecruitScenes } from '#/scenes/recruit/scenes'
import type { RegisterScenes } from '#/scenes/register/scenes'
import type { ResourceScenes } from '#/scenes/resource/scenes'
import type { ResumeScenes } from '#/scenes/resume/scenes'

/** All scenes by key. Each area of the app has its own list; the imports are in `#/scenes/scenes`. */
interface Scenes
  extends AccountScenes,
    PickerScenes,
    JobHuntScenes,
    DetailScenes,
    ChatScenes,
    ResumeScenes,
    PublishScenes,
    RecruitScenes,
    CandidateScenes,
    HomeScenes,
    RegisterScenes,
    ItResumeScenes,
    ResourceScenes,
    CorpScenes,
    PersonScenes,
    FriendsScenes {}

export type SceneKey = keyof Scenes
export type Params<Key extends SceneKey> = Scenes[Key]['params']
type AnswerTo<Given, Kind> =
  Kind extends Scene<infer Params, infer Answer> ? (Given extends Params ? Answer : never) : never
/** Result of a scene; for a union of scenes the results by their params. */
export type Answer<Key extends SceneKey, Args extends unknown[] = []> = AnswerTo<
  Args extends [infer Given extends object] ? Given : Params<Key>,
  Scenes[Key]
>
/** Makes the params optional if all of them are. */
export type ParamsArgs<Key extends SceneKey> =
  Record<never, never> extends Params<Key> ? [params?: Params<Key>] : [params: Params<Key>]
