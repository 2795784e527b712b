import { nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { ask } from '#/core/tool'
import { server } from '#/testing/server'
import { CertificateModel } from '../Certificate/CertificateModel'
import { EditCompanyCertificateModel, EditCompanyImageModel } from '../EditCompanyImage/CompanyPhotosModel'
import { EditCompanyV2Model } from '../EditCompanyV2/EditCompanyV2Model'
import { ownCompany } from '../shared/OwnCompany'
import { EditCompanyModel } from './EditCompanyModel'

jest.mock('#/core/feedback/ask', () => ({ ask: jest.fn(async () => true) }))
const told = jest.spyOn(toast, 'show').mockImplementation()
const left = jest.spyOn(nav, 'cancel').mockImplementation()

test('EditCompanyModel validates and submits a changed company, and sends nothing without a change', async () => {
  Object.assign(appModel.user, { _id: 'me', card: { company: 'c' } })
  const names = { name: 'ABC株式会社', shortName: 'ABC', industry: '01', size: '0001' }
  server.answers['/api/company/get'] = { _id: 'c', createBy: 'me', ...names, certification: ['p'], status: '1' }
  server.answers['/api/company/update'] = ({ data }: { data: object }) => ({ _id: 'c', ...data })
  await ownCompany.load()
  const model = new EditCompanyModel()
  model.open()
  server.asked = []

  model.onEditPress()
  await model.onSavePress()
  expect([model.isEdit, server.asked]).toEqual([false, []])

  model.onEditPress()
  model.onTextChange('site', 'kivo')
  model.certification.set([])
  await model.onSavePress()
  model.certification.set(['p'])
  await model.onSavePress()
  model.onTextChange('address', '東京都')
  await model.onSavePress()
  expect(told.mock.calls.map(([text]) => text)).toEqual([
    '请上传登記簿謄本（营业执照）提交审核！',
    '请输入公司地址',
    '公司官网格式错误,例如:https://www.example.com',
  ])
  model.onTextChange('site', '')
  await model.onSavePress()
  expect([model.isEdit, model.isUnderReview, server.asked]).toEqual([false, true, ['PUT /api/company/update']])

  // A saved change no longer counts as unsaved.
  jest.mocked(ask).mockClear()
  model.onEditPress()
  model.exit.leave()
  await new Promise(done => setTimeout(done))
  expect([jest.mocked(ask).mock.calls.length, left.mock.calls.length]).toEqual([0, 1])
})

test('EditCompanyModel: only the creator of a company may edit it', async () => {
  Object.assign(appModel.user, { _id: 'me', card: { company: 'c' } })
  const isFounder = async (createBy: string) => {
    server.answers['/api/company/get'] = { _id: 'c', createBy }
    const model = new EditCompanyModel()
    await model.load()
    return model.isFounder
  }
  expect([await isFounder('me'), await isFounder('colleague')]).toEqual([true, false])
})

test.each([
  ['the own company', 'ABC', ['paper']],
  ['another company: none', 'XYZ', []],
])('CertificateModel shows the stored papers of %s', async (_, companyName, papers) => {
  server.answers['/api/company/get'] = { _id: 'c', name: 'ABC', certification: ['paper'] }
  const page = new CertificateModel({ mod: 'edit', companyName })
  await page.open()
  expect(page.photos.ids).toEqual(papers)
})

test.each(['0', '1'])('EditCompanyCertificateModel keeps papers uploaded by a colleague (status %s)', async status => {
  const blank = { _id: 'c', certification: [], status: '0' }
  server.answers['/api/company/get'] = blank
  const page = new EditCompanyCertificateModel()
  await page.load()
  page.photos.set(['mine'])
  server.answers['/api/company/get'] = { ...blank, certification: ['theirs'], status }
  server.asked = []
  await page.onPressSureButton()
  expect([page.isLocked, page.photos.ids, server.asked]).toEqual([true, ['theirs'], ['GET /api/company/get']])
})

test('EditCompanyImageModel saves no photos if it cannot load those of colleagues first', async () => {
  server.answers['/api/company/get'] = { _id: 'c', images: ['one'] }
  const page = new EditCompanyImageModel()
  await page.load()
  page.photos.set(['one', 'mine'])
  server.answers['/api/company/get'] = new Error('no line')
  server.asked = []
  await page.onPressSureButton()
  expect([page.photos.ids, server.asked]).toEqual([['one', 'mine'], ['GET /api/company/get']])
})

test('EditCompanyImageModel does not count stored entries without a photo towards the limit', async () => {
  const stored = Array.from({ length: 18 }, (_, index) => `photo${index}`)
  server.answers['/api/company/get'] = { _id: 'c', images: ['', ...stored, ''] }
  const page = new EditCompanyImageModel()
  await page.load()
  page.photos.set([...stored, 'new', 'newer'])
  server.answers['/api/company/update'] = { _id: 'c' }
  await page.onPressSureButton()
  expect(server.sent.at(-1)).toEqual([
    'PUT /api/company/update',
    { id: 'c', data: { images: [...stored, 'new', 'newer'] } },
  ])
})

test("EditCompanyImageModel does not take an own change with a lost reply for a colleague's", async () => {
  const lost = async (page: EditCompanyImageModel | EditCompanyCertificateModel, field: string) => {
    server.answers['/api/company/get'] = { _id: 'c', status: '0', [field]: [] }
    await page.load()
    page.photos.set(['mine'])
    server.answers['/api/company/update'] = new Error('no line')
    await page.onPressSureButton()
    server.answers['/api/company/get'] = { _id: 'c', status: '0', [field]: ['mine'] }
    server.answers['/api/company/update'] = { _id: 'c' }
  }
  const album = new EditCompanyImageModel()
  await lost(album, 'images')
  album.photos.set([])
  await album.onPressSureButton()
  expect(server.sent.at(-1)).toEqual(['PUT /api/company/update', { id: 'c', data: { images: [] } }])

  const papers = new EditCompanyCertificateModel()
  await lost(papers, 'certification')
  const told = jest.spyOn(toast, 'show')
  told.mockClear()
  await papers.onPressSureButton()
  expect(told).not.toHaveBeenCalled()
})

test('EditCompanyV2Model asks before it closes while required fields of the company are missing', async () => {
  const asked = jest.spyOn(toast, 'confirm').mockReturnValue()
  const basics = { name: 'ABC', shortName: 'ABC', industry: '01', size: '0001', logo: 'logo' }
  const leaves = async (company: object) => {
    left.mockClear()
    server.answers['/api/company/get'] = { _id: 'c', ...company }
    await ownCompany.load()
    new EditCompanyV2Model().onBackPress()
    return left.mock.calls.length
  }
  expect([await leaves({ ...basics, size: '' }), await leaves(basics)]).toEqual([0, 1])
  expect(asked).toHaveBeenCalledTimes(1)
})
