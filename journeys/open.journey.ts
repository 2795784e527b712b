import { journey } from './world.ts'

journey('a newcomer sees the identity choice', async ({ phone, shot }) => {
  const { page } = await phone()
  await page.getByText('我要找工作').waitFor()
  await page.getByText('我要招聘').waitFor()
  await shot(page, 'main')
})
