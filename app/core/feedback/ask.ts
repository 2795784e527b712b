import { i } from '#/data/I18n'
import { ToastService } from './Toast'

interface Words {
  title?: string
  no?: string
  yes?: string
}

/** Asks a yes/no question; resolves with true for yes. */
export const ask = (question: string, { title = i('提示'), no = i('取消'), yes = i('确定') }: Words = {}) =>
  new Promise<boolean>(answer => ToastService.confirm(title, question, [no, yes], at => answer(at === 1)))
