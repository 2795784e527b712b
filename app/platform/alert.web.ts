import type { AlertButton, alert as phone } from './alert'

const looks = `
  .kivo-alert { width: 270px; padding: 0; border: 0; border-radius: 14px; overflow: hidden; text-align: center;
    font: 15px/1.5 SourceHanSansCN-Regular, sans-serif; color: #333; background: #fff }
  .kivo-alert::backdrop { background: rgba(0, 0, 0, 0.4) }
  .kivo-alert h2 { margin: 20px 16px 0; font-size: 17px }
  .kivo-alert p { margin: 20px 16px }
  .kivo-alert h2 + p { margin-top: 8px }
  .kivo-alert img { display: block; min-width: 50%; max-width: 100%; min-height: 80px; max-height: 65vh; margin: auto;
    object-fit: cover }
  .kivo-alert div { display: flex; border-top: 1px solid #e6e6e6 }
  .kivo-alert button { flex: 1; min-height: 46px; border: 0; background: none; font: inherit; font-size: 17px; color: #38c1b9 }
  .kivo-alert button + button { border-left: 1px solid #e6e6e6 }
`

export const element = <Tag extends keyof HTMLElementTagNameMap>(tag: Tag, text = '') =>
  Object.assign(document.createElement(tag), { textContent: text })

/** Shows content in a dialog above the whole page. */
export const openDialog = (content: readonly HTMLElement[], buttons: readonly AlertButton[] = [{ text: '好' }]) => {
  const dialog = element('dialog')
  dialog.className = 'kivo-alert'
  const answer = (button?: AlertButton) => {
    dialog.remove()
    button?.onPress?.()
  }
  const row = element('div')
  row.append(...buttons.map(button => Object.assign(element('button', button.text), { onclick: () => answer(button) })))
  dialog.append(element('style', looks), ...content, row)
  dialog.oncancel = () => answer(buttons.find(({ cancels }) => cancels))
  document.body.append(dialog)
  dialog.showModal()
}

/** Browser counterpart of the system dialog. */
export const alert: typeof phone = (title, message, buttons) =>
  openDialog([...(title ? [element('h2', title)] : []), element('p', message)], buttons)
