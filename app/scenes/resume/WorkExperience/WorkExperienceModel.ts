import { TextEditorModel } from '#/components/TextEditor/TextEditorModel'
import { nav } from '#/core/ServiceHub'

/** Model with a job description. */
interface Described {
  workDescription: string
  setWorkDescription(text: string): void
}

export interface WorkExperienceParams {
  jobModel?: Described
  positionDescriptionModel?: Described
}

export class WorkExperienceModel extends TextEditorModel {
  readonly opener?: Described

  constructor({ jobModel, positionDescriptionModel }: WorkExperienceParams) {
    const opener = jobModel ?? positionDescriptionModel
    super(opener?.workDescription)
    this.opener = opener
  }

  onSavePress = () => {
    this.opener?.setWorkDescription(this.text)
    nav.cancel()
  }
}
