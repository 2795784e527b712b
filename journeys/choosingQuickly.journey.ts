import { aMoment } from './hands.ts'
import { untilEqual } from './until.ts'
import { usedPhone } from './usedPhone.ts'
import { journey } from './world.ts'

journey('two quick presses choose the two tags, levels and hire types that stood there', async world => {
  const { page } = await usedPhone(world, world.service.people.recruiter)
  const button = (name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true }).last()
  const choose = async (names: [string, string]) => {
    await button(names[0]).waitFor()
    // On a page that has just come, a press at the point of the last one would do nothing.
    await aMoment(page, 1100)
    const boxes = await Promise.all(names.map(name => button(name).boundingBox()))
    for (const { x, y, width, height } of boxes.filter(box => !!box)) {
      await page.mouse.click(x + width / 2, y + height / 2)
      await aMoment(page, 300)
    }
    const chosen = () =>
      page.evaluate(() =>
        [...document.querySelectorAll('[aria-pressed=true]')]
          .filter(one => one.checkVisibility())
          .map(one => one.textContent),
      )
    await untilEqual(chosen, names)
  }
  await page.getByRole('tab', { name: '招聘' }).waitFor()
  await page.evaluate(() => void kivo.nav.go('tagV2', { tagType: 'skill', positionId: '1402', selectedTags: [] }))
  await choose(['刀工', '菜单开发'])
  await page.evaluate(
    () => void kivo.nav.go('employeeFilterV2', { condition: {}, position: '', searchType: 'employee' }),
  )
  await choose(['N1合格', 'N2合格'])
  await page.evaluate(() => void kivo.nav.go('positionDescriptionHireType', { publishType: 'employee', chosen: [] }))
  await choose(['契约社员', '业务委托'])
})
