import { Alert } from 'react-native'
import { alert } from './alert'

test('alert() adds a button to a mere message, which Android could not close without one', () => {
  const show = jest.spyOn(Alert, 'alert').mockReturnValue()
  alert('', '保存成功')
  expect(show).toHaveBeenCalledWith('', '保存成功', [expect.objectContaining({ text: '好' })])
})
