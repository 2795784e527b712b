import { CodeDictionary } from '#/data/CodeDictionary'
import type { Bench } from '../../../scripts/bench.ts'
import { cityName } from './places'
import { positionName } from './positions'
import { getPublishTime } from './publishTime'
import { formatSalary } from './salary'

const positions = Array.from({ length: 1000 }, (_, index) => ({
  salary: { from: 20 + (index % 30), to: index % 10 ? 50 + (index % 50) : 9999 },
  city: ['131016', '130001', '271004', '011002', '342084'][index % 5],
  positionType: ['1302', '0101', '1404'][index % 3],
  experience: `000${index % 7}`,
  language: { japanese: `000${(index % 9) + 1}` },
  updateAt: new Date(Date.now() - index * 3_600_000).toISOString(),
}))

export default async ({ time, figure }: Bench) => {
  const texts = () => {
    for (const { salary, city, positionType, experience, language, updateAt } of positions) {
      formatSalary(salary.from, salary.to, '0')
      cityName(city)
      positionName(positionType)
      CodeDictionary['1010'].text(experience)
      CodeDictionary['1008'].text(language.japanese)
      getPublishTime(updateAt)
    }
  }
  figure('1,000 full-time positions in words, the first time', await time(texts, 1), 'ms', 50)
  figure('1,000 full-time positions in words', await time(texts), 'ms', 50)
}
