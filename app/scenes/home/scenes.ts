import type { Scene, SceneTable } from '#/core/router/scene'
import type { CompanyListParams } from './CompanyList/CompanyListModel'
import type { MainPositionListParams } from './MainPositionList/params'

export interface HomeScenes {
  homePage: Scene
  mainPositionList: Scene<MainPositionListParams>
  companyList: Scene<CompanyListParams>
}

export const homeScenes: SceneTable<HomeScenes> = {
  homePage: { load: async () => (await import('./HomePage/HomePage')).HomePage },
  mainPositionList: { load: async () => (await import('./MainPositionList/MainPositionList')).MainPositionList },
  companyList: { load: async () => (await import('./CompanyList/CompanyList')).CompanyList },
}
