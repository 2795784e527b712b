import { sample } from 'es-toolkit/array/sample'
import { isIncomplete } from '#/components/ChoosePhoto/readyToSubmit'
import { initialAvatars } from '#/core/avatars'
import { nav } from '#/core/ServiceHub'
import { guardUnsavedChanges } from '#/core/tool'
import type { ServerUser } from '#contract'
import { BasicForm, type BasicKind, type BasicParams } from '../shared/BasicForm'
import { japanese } from '../shared/basicWords'

export class ItBasicInformationModel extends BasicForm {
  readonly kind: BasicKind = {
    words: japanese,
    levels: { text: 'jpValue', japanese: '日本語', english: '英語' },
    asksInWords: true,
    next: 'itResumeDetail',
    resume: 'itResume',
  }
  /** True for a built-in avatar, which changes with the sex. */
  private isDrawn: boolean
  private readonly correction = guardUnsavedChanges(
    () => [this.name, this.sex, this.photo, isIncomplete(this.portrait), this.birth, this.yearsInJapan, this.language],
    'japanese',
  )

  constructor(params: BasicParams) {
    super(params)
    this.isDrawn = !params.data?.avatar
  }

  onSexChange = ({ id }: { id: string }) => {
    this.sex = id
    if (this.isDrawn) this.photo = sample(initialAvatars[id === 'M' ? 'M' : 'F'])
  }

  override onSavePhotoPress(id: string) {
    super.onSavePhotoPress(id)
    this.isDrawn = false
  }

  override get exit() {
    return this.isEdit ? this.correction : super.exit
  }

  protected override handBack(data: Partial<ServerUser>) {
    nav.of(this).ok({ data, language: this.language })
  }
}
