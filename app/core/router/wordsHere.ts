import { i, j } from '#/data/I18n'
import { router } from './router'

/** Screens that speak Japanese. */
const japanese = [
  ...['itBasicInformation', 'itWorkExperience', 'projectExperience', 'itResumeDetail', 'itQualification'],
  ...['publishTalent', 'publishITCase', 'itCaseOthers', 'itCasePrice', 'multiDetails', 'workEngineering'],
  ...['casePersons', 'itCaseItem', 'itEducate', 'talentChat'],
]

/** What is said above a screen of either language, in that of the shown one. */
export const wordsHere = (text: string) => (japanese.includes(router.currentScene() ?? '') ? j(text) : i(text))
