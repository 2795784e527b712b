import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { render, screen, waitFor } from '@testing-library/react-native'
import { SvgXml } from 'react-native-svg'
import { Picture } from './Picture'

const shown = () => JSON.stringify(screen.toJSON())

test('Picture renders its SVG once it is loaded', async () => {
  await render(<Picture name="icon_empty" width={120} />)
  await waitFor(() => expect(shown()).toContain('RNSVGSvgView'))
})

const folder = join(__dirname, '../../assets/pictures')
const files = readdirSync(folder).filter(file => file !== 'drawing.ts')

test.each(files)('the SVG parser of phones accepts %s', async file => {
  const onError = jest.fn()
  await render(<SvgXml xml={require(join(folder, file)).default} onError={onError} />)
  expect(onError).not.toHaveBeenCalled()
  expect(shown()).toContain('RNSVGPath')
})
