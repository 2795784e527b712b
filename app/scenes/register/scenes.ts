import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface RegisterScenes {
  CRegister: PendingScene
  CRegisterCompanyFilter: PendingScene
}

export const registerScenes: SceneTable<RegisterScenes> = {
  CRegister: { first: 'CRegister' },
  CRegisterCompanyFilter: { first: 'CRegisterCompanyFilter' },
}
