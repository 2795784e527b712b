import { EditedText } from '#/components/TextEditor/EditedText'
import { saveResume } from '#/core/actions/saveResume'
import { emitter, i, nav, toast } from '#/core/ServiceHub'
import { oneAtATime } from '#/core/tool'

export interface AdvantageParams {
  mod?: 'resume'
  vantage?: string
  resumeModel?: { saveVantage(text: string): void }
}

export class AdvantageModel extends EditedText {
  private readonly params: AdvantageParams
  private readonly once = oneAtATime()

  constructor(params: AdvantageParams) {
    super(params.vantage)
    this.params = params
  }

  /** The arrow reminds of what is missing; the phone's own ways lead out. */
  onBackPress = () => void (this.text ? this.exit.leave() : toast.show(i('个人优势不能为空')))

  onSavePress = () =>
    this.once(async () => {
      const { mod, resumeModel } = this.params
      const vantage = this.text.replace(/^[\r\n]+|[\r\n]+$/g, '')
      this.text = vantage
      await saveResume({ vantage })
      if (mod !== 'resume') return nav.of(this).isOpen && nav.reset('personGroup')
      resumeModel?.saveVantage(vantage)
      emitter.emit('perfect')
      nav.of(this).cancel()
    })
}
