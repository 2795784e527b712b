import * as permission from '#/core/permission'
import { getHistoryTime } from './helper/historyTime'
import * as places from './helper/places'
import * as positions from './helper/positions'
import { getPublishTime } from './helper/publishTime'
import { random6 } from './helper/random6'
import * as resumes from './helper/resumes'
import { computedSalary, formatSalary } from './helper/salary'
import * as serverLists from './helper/serverLists'
import { ageData, employeeSalary, workingYearsData } from './helper/sliders'
import { atJpYear, workExperience } from './helper/years'
import { onBannerPress } from './nav/banner'
import { checkLogout } from './nav/checkLogout'
import * as checks from './nav/checks'
import * as generic from './utils/generic'

/** Formatters and lookups for all screens. */
export const Helper = {
  ...checks,
  checkLogout,
  ...generic,
  ...permission,
  ...places,
  ...positions,
  ...resumes,
  ...serverLists,
  ageData,
  atJpYear,
  computedSalary,
  employeeSalary,
  formatSalary,
  getHistoryTime,
  getPublishTime,
  onBannerPress,
  random6,
  workExperience,
  workingYearsData,
}
