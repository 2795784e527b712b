import type { ChinaPlace, ChinaProvince } from '#/core/helper/serverLists'
import type { WheelRules } from './wheelRules'

type HomeTown = { province: string; city: string }

const none: readonly ChinaPlace[] = [{ key: '', value: '' }]

/** A province and one of its cities. An empty city means the province alone, until the person turns to another one. */
export const homeTownWheels = (provinces: readonly ChinaProvince[]): WheelRules<HomeTown> => {
  const citiesOf = (province: string) => provinces.find(({ key }) => key === province)?.children ?? []
  return {
    columns: ({ province, city }) => [
      { id: 'province', label: '省', items: provinces },
      { id: 'city', label: '市', items: city ? citiesOf(province) : none },
    ],
    turned: (chosen, id) => (id === 'province' ? { ...chosen, city: citiesOf(chosen.province)[0]?.key ?? '' } : chosen),
  }
}
