import { ToastService } from '#/core/feedback/Toast'

const answering = (button: 0 | 1) => () =>
  jest.spyOn(ToastService, 'confirm').mockImplementation((_title, _message, _buttons, answer) => answer?.(button))

/** Answers all further questions with their second button. */
export const sayYes = answering(1)
export const sayNo = answering(0)
