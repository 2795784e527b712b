import type { Scene, SceneTable } from '#/core/router/scene'
import type { CompanyRecord } from '#contract'
import type { RegisterParams } from './CRegister/CRegisterModel'

/** The registration wizard for seekers. */
export interface RegisterScenes {
  CRegister: Scene<RegisterParams>
  /** Resolves with a company, or with the typed name only. */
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
