import { PublishStatusFilter, statusText } from './publishStatus'
import { StatusFilter } from './StatusFilter'

test('StatusFilter requests the chosen status, and any status at first', () => {
  const filter = new StatusFilter()
  const asked = [filter.condition]
  for (const choice of PublishStatusFilter.slice(1, 3)) {
    filter.onChangeSearchPress(choice)
    asked.push(filter.condition)
  }
  expect(asked).toEqual([{}, { status: '0' }, { status: '1' }])
})

test('statusText() returns the text of each publish status', () => {
  const words = ['公開中', '未提出', '取り下げ', '審査ＮＧ', '審査中', '失効', '']
  expect(['0', '1', '2', '3', '4', '5', undefined].map(statusText)).toEqual(words)
})
