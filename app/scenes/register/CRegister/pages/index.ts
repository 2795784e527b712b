import type { ComponentType } from 'react'
import type { Step } from '../steps'
import type { StepProps } from '../wizardPage'
import { CRegisterStepAvatar } from './CRegisterStepAvatar'
import { CRegisterStepCompany } from './CRegisterStepCompany'
import { CRegisterStepDegree } from './CRegisterStepDegree'
import { CRegisterStepEmail } from './CRegisterStepEmail'
import { CRegisterStepFirstJob } from './CRegisterStepFirstJob'
import { CRegisterStepHope } from './CRegisterStepHope'
import { CRegisterStepJapanVisa } from './CRegisterStepJapanVisa'
import { CRegisterStepLanguage } from './CRegisterStepLanguage'
import { CRegisterStepName } from './CRegisterStepName'
import { CRegisterStepPosition } from './CRegisterStepPosition'
import { CRegisterStepSchool } from './CRegisterStepSchool'
import { CRegisterStepSkill } from './CRegisterStepSkill'
import { CRegisterStepStatus } from './CRegisterStepStatus'
import { CRegisterStepWorkContent } from './CRegisterStepWorkContent'

export const pages: { [Number in Step]: ComponentType<StepProps> } = {
  '1': CRegisterStepName,
  '2': CRegisterStepEmail,
  '3': CRegisterStepLanguage,
  '4': CRegisterStepJapanVisa,
  '5': CRegisterStepStatus,
  '6': CRegisterStepFirstJob,
  '7': CRegisterStepCompany,
  '8': CRegisterStepPosition,
  '9': CRegisterStepSkill,
  '10': CRegisterStepWorkContent,
  '11': CRegisterStepDegree,
  '12': CRegisterStepSchool,
  '13': CRegisterStepPosition,
  '14': CRegisterStepHope,
  '15': CRegisterStepSkill,
  '16': CRegisterStepAvatar,
}
