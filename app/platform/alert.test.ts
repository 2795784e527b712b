import { Alert } from 'react-native'
import { alert } from './alert'

test('a mere message has a button too: without one an Android never closes it', () => {
  const show = jest.spyOn(Alert, 'alert').mockReturnValue()
  alert('', '保存成功')
  expect(show).toHaveBeenCalledWith('', '保存成功', [expect.objectContaining({ text: '好' })])
})
