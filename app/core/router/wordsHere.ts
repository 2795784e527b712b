import { i, j } from '#/data/I18n'
import { router } from './router'

/** Screens that speak Japanese. */
const japanese: readonly (string | undefined)[] = [
  'casePersons',
  'corpITResource',
  'hisCase',
  'hisTalents',
  'itAddWorkExperience',
  'itBasicInformation',
  'itCaseItem',
  'itCaseOthers',
  'iTCaseOthersHireType',
  'itCasePerson',
  'itCasePrice',
  'itEducate',
  'itPosition',
  'itQualification',
  'itResume',
  'itResumeDetail',
  'itTalentDetail',
  'itWorkExperience',
  'projectExperience',
  'publishITCase',
  'publishTalent',
  'talentChat',
  'talentsState',
  'multiDetails',
  'workEngineering',
]

/** What is said above a screen of either language, in that of the shown one. */
export const wordsHere = (text: string) => (japanese.includes(router.currentScene()) ? j(text) : i(text))
