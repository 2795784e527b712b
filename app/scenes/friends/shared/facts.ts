import { helper, i, itcase } from '#/core/ServiceHub'
import type { NetworkPerson } from '#contract'

/** Of a person, in words that are read one after the other: "28岁·来日3年·大连市". */
export interface Facts {
  age: string
  yearsInJapan: string
  hometown: string
}

export const factsOf = async (
  { birth, yearsInJapan, hometown }: Partial<NetworkPerson>,
  /** How a home town is named. */
  home = (name: string) => name,
): Promise<Facts> => {
  const town = await helper.getChinaCity(hometown)
  return {
    age: itcase.getAge(birth, i('岁')),
    yearsInJapan: yearsInJapan ? `·${i('来日')}${yearsInJapan}${i('年')}` : '',
    hometown: town && `·${home(town)}`,
  }
}
