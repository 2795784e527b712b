import { itCaseEntry } from '#/components/JobhuntListItems/itCaseEntry'
import { isItCaseNarrowed, openFilter } from '#/core/actions/openFilter'
import { CONST, j, nav } from '#/core/ServiceHub'
import type { ItCaseItem, PartnerCaseCondition, PublisherOptions } from '#contract'

export const anyCase: PartnerCaseCondition = {
  city: '',
  line: [],
  station: [],
  language: [],
  experience: [],
  workLanguage: [],
  startTime: '',
}

/** Row of a case for partners, without the bonus, which is for seekers. */
export const partnerCaseRow = async (item: ItCaseItem, options?: Partial<PublisherOptions>) => ({
  ...(await itCaseEntry(item, options)),
  bonus: false,
})

interface Narrowed {
  value: PartnerCaseCondition
  change: (fields: Partial<PartnerCaseCondition>) => void
}

const ANY = CONST.UNLIMIT.ITLANGUAGE
const listed = (codes: readonly string[] = []) => (codes.length ? [...codes] : [ANY])

/** State of the filter page, which has its own code for "no limit". */
const filtered = ({
  language,
  experience,
  workLanguage,
  workProject,
  startTime,
  customSalary,
}: PartnerCaseCondition) => ({
  language: listed(language),
  experience: listed(experience),
  workLanguage: listed(workLanguage),
  workProject: listed(workProject),
  startTime: startTime || ANY,
  customSalary,
})

/** The two filters of a list of partners' cases, for its `SortFilterBar`. */
export const caseWays = ({ value, change }: Narrowed, mod: 'caseBrowse' | 'caseSearch') => [
  {
    text: '場所',
    isOn: !!value.city,
    onPress: async () => {
      const answer = await nav.go('chooseCity', { area: value.city, mod, isJapanese: true })
      if (answer) change({ city: answer.area })
    },
  },
  {
    text: j('筛选'),
    isOn: isItCaseNarrowed(filtered(value)),
    onPress: () => openFilter.itCase({ value: filtered(value), change }),
  },
]
