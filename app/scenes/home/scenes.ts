import type { PendingScene, SceneTable } from '#/core/router/scene'

export interface HomeScenes {
  homePage: PendingScene
  mainPositionList: PendingScene
  companyList: PendingScene
}

export const homeScenes: SceneTable<HomeScenes> = {
  homePage: {},
  mainPositionList: {},
  companyList: {},
}
