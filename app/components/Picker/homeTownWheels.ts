import type { ChinaPlace, ChinaProvince } from '#/core/helper/serverLists'
import type { WheelRules } from './wheelRules'

type HomeTown = { province: string; city: string }

const none: readonly ChinaPlace[] = [{ key: '', value: '' }]

/** Province and city of a code; the code of a province has no city. */
export const homeTownOf = (provinces: readonly ChinaProvince[], code = '') => {
  const province = provinces.find(({ key, children }) => [key, ...children.map(city => city.key)].includes(code))
  return { province, city: province?.children.find(({ key }) => key === code) }
}

/** Wheels for a province and its city. An empty city means only the province, until the user turns the wheel. */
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
