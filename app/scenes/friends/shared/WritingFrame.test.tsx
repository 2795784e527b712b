import { act, render } from '@testing-library/react-native'
import { restorableForms } from '#/core/screen/restorableForms'
import { restorableSheet } from '#/core/screen/restorableSheet'
import { session } from '#/core/state/session'
import { restorableFormStore } from '#/platform/restorableFormStore'
import { Writing } from './Writing'
import { WritingFrame } from './WritingFrame'

const open = async (post: string) => {
  const writing = new Writing({ draftOf: () => post, send: async () => {} })
  const { unmount } = await render(<WritingFrame writing={writing}>{null}</WritingFrame>)
  await act(async () => writing.to())
  return { writing, unmount }
}

test('WritingFrame restores a comment after a restart, but only below its own post', async () => {
  session.owner = 'me'
  const { writing, unmount } = await open('1')
  expect(restorableSheet.form?.isBegun).toBe(false)
  await act(async () => writing.write('加油'))
  const begun = restorableSheet.form
  await restorableForms.persist('me', begun ? [begun] : [], 'left')
  await unmount()
  await restorableFormStore.load()
  expect((await open('2')).writing.text).toBe('')
  expect((await open('1')).writing.text).toBe('加油')
})
