import { i } from '#/data/I18n'
import type { Category, categoryCache } from './categoryCache'

type Ids = readonly string[] | undefined

const environment = [
  ['lang', 'Env/DevLang'],
  ['framework', 'Env/Framework'],
  ['db', 'Env/DB'],
  ['os', 'Env/OS'],
  ['ap', 'Env/APServer'],
] as const
export type ProjectSpace = { [Field in (typeof environment)[number][0]]?: readonly string[] }

const joinedValues = (items: readonly Category[]) => items.map(({ value }) => value).join('、')

/** Work phases below this number are consecutive; the others are independent. */
const FIRST_LOOSE_PHASE = 109

/** Names of phases; consecutive ones are shortened to the first〜the last. */
function phaseRuns(ids: readonly string[], names: ReadonlyMap<string, string>): string {
  const runs: string[][] = []
  const loose: string[] = []
  let previous = Number.NaN
  for (const id of [...ids].sort()) {
    const name = names.get(id)
    if (name === undefined) continue
    const number = id.length === 3 ? Number(id) : Number.NaN
    if (!(number < FIRST_LOOSE_PHASE)) loose.push(name)
    else if (number === previous + 1) runs.at(-1)?.push(name)
    else runs.push([name])
    previous = number
  }
  return [...runs.map(run => [...new Set([run[0], run.at(-1)])].join(i('〜'))), ...loose].join(i('、'))
}

/** Formatters for fields with category ids. */
export function categoryTexts({ category }: Pick<ReturnType<typeof categoryCache>, 'category'>) {
  const values = async (group: string, ids: Ids) => (ids?.length ? joinedValues(await category(group, ids)) : '')

  async function getWorkProcessScope(ids: Ids, userMade: readonly Category[] = []): Promise<string> {
    const own = new Map(userMade.map(item => [item.categoryId, item.value]))
    if (!ids?.length) return ''
    if (ids.length === 1) return joinedValues(await category('WorkProcess', ids)) || (own.get(ids[0] ?? '') ?? '')
    const others = ids.filter(id => !own.has(id))
    const found = others.length ? await category('WorkProcess', others) : []
    return phaseRuns(ids, new Map([...found.map(item => [item.categoryId, item.value] as const), ...own]))
  }

  /** Names of some ids: system entries first, then custom ones. */
  async function getCategoryNames(group: string, ids: Ids, userMade: readonly Category[] = []): Promise<string[]> {
    const own = (id: string) => userMade.find(({ categoryId }) => categoryId === id)
    const others = ids?.filter(id => !own(id)) ?? []
    const found = others.length ? await category(group, others) : []
    return [...found, ...(ids ?? []).flatMap(id => own(id) ?? [])].map(({ value }) => value)
  }

  return {
    getCategoryNames,

    getProjectLang: ({ lang }: Pick<ProjectSpace, 'lang'>) => values('Env/DevLang', lang),

    async getProjectSpace(space: ProjectSpace): Promise<string> {
      const texts = await Promise.all(environment.map(([field, group]) => values(group, space[field])))
      return texts.filter(Boolean).join('、')
    },

    getWorkProcessScope,

    /** Text of a field with one or several ids: system entries first, then custom ones. */
    async buildCategoryValue(group: string, ids: string | Ids, userMade: readonly Category[] = []): Promise<string> {
      if (!ids?.length) return ''
      if (typeof ids === 'string') {
        const own = userMade.find(({ categoryId }) => categoryId === ids)
        const item = own ?? (await category(group, ids))
        return item ? (group === 'TalentNationality' && !own ? (item.name ?? '') : '') + item.value : ''
      }
      if (group === 'WorkProcess' && ids.length > 1) return getWorkProcessScope(ids, userMade)
      return (await getCategoryNames(group, ids, userMade)).join('、')
    },
  }
}
