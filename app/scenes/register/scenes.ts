import type { Scene, SceneTable } from '#/core/router/scene'
import type { CompanyRecord } from '#contract'
import type { RegisterParams } from './CRegister/CRegisterModel'

/** The wizard by which a seeker signs up. */
export interface RegisterScenes {
  CRegister: Scene<RegisterParams>
  /** A company, or the name alone as it was typed. */
  CRegisterCompanyFilter: Scene<object, { companyItem: CompanyRecord | null; text: string }>
}

export const registerScenes: SceneTable<RegisterScenes> = {
  CRegister: {
    load: async () => (await import('./CRegister/CRegister')).CRegister,
    first: 'CRegister',
  },
  CRegisterCompanyFilter: {
    load: async () => (await import('./CRegisterCompanyFilter/CRegisterCompanyFilter')).CRegisterCompanyFilter,
    first: 'CRegisterCompanyFilter',
  },
}
