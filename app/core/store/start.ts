import { emitter } from '#/core/ServiceHub'
import { Tool } from '#/core/tool/screenSize'
import type { AppModel } from './AppModel'

export const init = async (app: AppModel) => {
  app.isPhone12Up = Tool.isIPhone12Up()
  app.isPhone14pro = Tool.isPhone14pro()
  app.kind = 'main'
  emitter.emit('hideInitPage')
}
