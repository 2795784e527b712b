import * as permission from '#/core/permission'
import { onBannerPress } from './banner'
import { checkLogout } from './checkLogout'
import * as checks from './checks'
import * as generic from './generic'
import { getHistoryTime } from './historyTime'
import * as places from './places'
import * as positions from './positions'
import { getPublishTime } from './publishTime'
import { random6 } from './random6'
import { computedSalary, formatSalary } from './salary'
import * as serverLists from './serverLists'
import { ageData, employeeSalary, workingYearsData } from './sliders'
import { atJpYear, workExperience } from './years'

/** What all screens share to show and look up their data. */
export const Helper = {
  ...checks,
  checkLogout,
  ...generic,
  ...permission,
  ...places,
  ...positions,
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
