import { CONST, emitter, error, nav, net } from '#/core/ServiceHub'
import { clipboard } from '#/platform/clipboard'

export interface UploadGuideParams {
  kind: 'computer' | 'phone'
}

const LIFETIME_SECONDS = 600
const DIGITS = 6

export class UploadGuideModel {
  /** Ties a file that is uploaded at a computer to the seeker. */
  readonly code = Math.floor(Math.random() * 16 ** DIGITS)
    .toString(16)
    .padStart(DIGITS, '0')
  private readonly kind: UploadGuideParams['kind']

  constructor({ kind }: UploadGuideParams) {
    this.kind = kind
  }

  open() {
    if (this.kind === 'computer') void this.register()
  }
  private async register() {
    try {
      await net.post('/api/sms/add', { data: { code: this.code, type: 'FILE_UPLOAD', expire: LIFETIME_SECONDS } })
    } catch (failure) {
      await error.perform(failure)
    }
  }

  close() {
    emitter.emit('reloadAnnexResume')
  }

  onCopyPress = () => clipboard.write(CONST.UPLOAD_URL_RESUME).catch(error.perform)
  onBackPress = () => nav.ok({})
}
