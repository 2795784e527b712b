import { helper, i, itcase } from '#/core/ServiceHub'
import type { NetworkPerson } from '#contract'

/** Facts about a person as one text: "28岁·来日3年·大连市". */
export interface Facts {
  age: string
  yearsInJapan: string
  hometown: string
}

export const factsOf = async (
  { birth, yearsInJapan, hometown }: Partial<NetworkPerson>,
  /** Formats the home town. */
  home = (name: string) => name,
): Promise<Facts> => {
  const town = await helper.getChinaCity(hometown)
  return {
    age: itcase.getAge(birth, i('岁')),
    yearsInJapan: yearsInJapan ? `·${i('来日')}${yearsInJapan}${i('年')}` : '',
    hometown: town && `·${home(town)}`,
  }
}
