import type { Scene } from '#/core/router/scene'
import { type AccountScenes, accountScenes } from '#/scenes/account/scenes'
import { type CandidateScenes, candidateScenes } from '#/scenes/candidate/scenes'
import { type ChatScenes, chatScenes } from '#/scenes/chat/scenes'
import { type CorpScenes, corpScenes } from '#/scenes/corp/scenes'
import { type DetailScenes, detailScenes } from '#/scenes/detail/scenes'
import { type FriendsScenes, friendsScenes } from '#/scenes/friends/scenes'
import { type HomeScenes, homeScenes } from '#/scenes/home/scenes'
import { type ItResumeScenes, itResumeScenes } from '#/scenes/itresume/scenes'
import { type JobHuntScenes, jobHuntScenes } from '#/scenes/jobhunt/scenes'
import { type PersonScenes, personScenes } from '#/scenes/person/scenes'
import { type PickerScenes, pickerScenes } from '#/scenes/pickers/scenes'
import { type PublishScenes, publishScenes } from '#/scenes/publish/scenes'
import { type RecruitScenes, recruitScenes } from '#/scenes/recruit/scenes'
import { type RegisterScenes, registerScenes } from '#/scenes/register/scenes'
import { type ResourceScenes, resourceScenes } from '#/scenes/resource/scenes'
import { type ResumeScenes, resumeScenes } from '#/scenes/resume/scenes'

/** Every scene by its key. Each area of the app brings its own list. */
export interface Scenes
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

export const scenes = {
  ...accountScenes,
  ...pickerScenes,
  ...jobHuntScenes,
  ...detailScenes,
  ...chatScenes,
  ...resumeScenes,
  ...publishScenes,
  ...recruitScenes,
  ...candidateScenes,
  ...homeScenes,
  ...registerScenes,
  ...itResumeScenes,
  ...resourceScenes,
  ...corpScenes,
  ...personScenes,
  ...friendsScenes,
}

export type SceneKey = keyof Scenes
export type Params<Key extends SceneKey> = Scenes[Key]['params']
type AnswerTo<Given, Kind> =
  Kind extends Scene<infer Params, infer Answer> ? (Given extends Params ? Answer : never) : never
/** What a scene answers; one that is a union of scenes by the params that it is given. */
export type Answer<Key extends SceneKey, Args extends unknown[] = []> = AnswerTo<
  Args extends [infer Given extends object] ? Given : Params<Key>,
  Scenes[Key]
>
/** The params may be left out where every one of them is optional. */
export type ParamsArgs<Key extends SceneKey> =
  Record<never, never> extends Params<Key> ? [params?: Params<Key>] : [params: Params<Key>]

export const isSceneKey = (name: string): name is SceneKey => Object.hasOwn(scenes, name)
export const sceneKeys = Object.keys(scenes).filter(isSceneKey)
