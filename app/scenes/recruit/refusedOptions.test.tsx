import { render, screen } from '@testing-library/react-native'
import { CustomError } from '#/core/error/CustomError'
import { server } from '#/testing/server'
import { ITCaseKeyword } from './ITCaseKeyword/ITCaseKeyword'
import { ItCaseFilterV2 } from './ItCaseFilterV2/ItCaseFilterV2'
import { Keyword } from './Keyword/Keyword'

test.each([
  ['engineers', <ItCaseFilterV2 key="" mod="recruit" />],
  ["engineers' skills", <ITCaseKeyword key="" mod="talent" />],
  ["candidates' skills", <Keyword key="" />],
])('a filter for %s tells why the server refuses its options', async (_, page) => {
  const refused = new CustomError('E_REFUSED', '账号已停用')
  server.answers = { '/api/category/list': refused, '/api/tag/getKeyword': refused }
  await render(page)
  expect(await screen.findByText('账号已停用')).toBeOnTheScreen()
})
