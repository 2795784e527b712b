import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native'
import { turn } from '#/components/Picker/wheelRules'
import { PickerModal } from '#/components/PickerModal/PickerModal'
import { CustomError } from '#/core/error/CustomError'
import { router } from '#/core/router/router'
import { nav } from '#/core/ServiceHub'
import type { UserRegisterData } from '#/core/storage/records/UserRegisterData'
import { BasicInfoOptions } from '#/data/BasicInfoOptions'
import { CodeDictionary } from '#/data/CodeDictionary'
import { server } from '#/testing/server'
import type { Step } from '../steps'
import type { StepForm } from '../wizardPage'
import { pages } from '.'
import { salaryWheels } from './salaryWheels'

type Columns = (chosen: object) => { items: { key: number }[] }[]

const submit = jest.fn()
const show = (currentStep: Step, userData: UserRegisterData = {}) => {
  const Page = pages[currentStep]
  return render(<Page {...{ currentStep, userData, chinaCities: [], isEndPage: false, onSubmit: submit }} />)
}
const press = (text: string) => fireEvent.press(screen.getByText(text))
/** Answers of the page; undefined while it is incomplete. */
const handedOn = async () => {
  submit.mockClear()
  await press('下一步')
  await act(async () => {})
  return submit.mock.calls[0]?.[0]
}
const entry = (key: string) => ({ key, value: key })

test('registration: a degree from 大专 up requires the type of study, any other one removes it', async () => {
  await show('11')
  await press('本科')
  expect(await handedOn()).toBeUndefined()
  await press('全日制')
  await press('硕士')
  expect(await handedOn()).toMatchObject({ maxLevelEducation: { key: '0006' }, maxLevelEducationType: { key: '1' } })
  await press('高中')
  expect(await handedOn()).toMatchObject({ maxLevelEducationType: undefined, isShowMaxLevelEducationType: false })
  await press('本科')
  expect(await handedOn()).toBeUndefined()
})

test.each<[what: string, Step, told: () => UserRegisterData, low: number, high: number, answer: object]>([
  // An open keyboard, and then only the last row of the wheel is hidden.
  ['a birth date', '1', () => ({ name: '林', sexItem: { key: 'F', value: '女' } }), 360, 575, { birth: '1990-01-01' }],
  // The last line of the consent, and then only the space below it.
  ['a consent', '14', () => wish, 605, 620, { agreeSendAttachToB: true }],
])(
  'registration: a page is submitted only after %s on it has been in sight',
  async (_, step, told, low, high, answer) => {
    await show(step, told())
    const scroll = screen.getByTestId('fields')
    const room = (height: number) => fireEvent(scroll, 'layout', { nativeEvent: { layout: { height } } })
    await room(700)
    await fireEvent(scroll, 'contentSizeChange', 390, 640)
    await room(low)
    expect(await handedOn()).toBeUndefined()
    await room(high)
    expect(await handedOn()).toMatchObject(answer)
  },
)

test('registration: a stored salary without an upper limit is preselected', async () => {
  const ask = jest.spyOn(PickerModal, 'ask').mockResolvedValue(undefined)
  await show('14', { hopeStartSalary: 20, hopeEndSalary: 9999 })
  await fireEvent.press(screen.getByRole('button', { name: '你的期望薪资 20-100以上万円' }))
  const asked = ask.mock.calls[0]?.[0] as { columns: Columns; chosen: object } | undefined
  expect(asked?.columns(asked.chosen)[1]?.items.map(({ key }) => key)).toContain(9999)
})

test('registration: the wheels for Japanese and English change independently', async () => {
  await show('3', { jpSelected: entry('0003'), enSelected: entry('0002') })
  await press('N1合格')
  expect(await handedOn()).toMatchObject({
    jpSelected: { key: '0002' },
    enSelected: { key: '0002', value: 'CET-6合格' },
  })
  await press('IELTS')
  expect(await handedOn()).toMatchObject({ jpSelected: { key: '0002', value: 'N1合格' }, enSelected: { key: '0005' } })
})

test('registration: switching between student and worker resets the job-hunting status', async () => {
  await show('5')
  await press('经验者')
  await press('在职-考虑职位')
  expect(await handedOn()).toMatchObject({ cIdentityStatus: { key: '0004', sort: '0002' } })
  await press('非经验者')
  expect([screen.queryByText('在职-考虑职位'), await handedOn()]).toEqual([null, undefined])
})

test('registration: "尚未赴日" sets the years in Japan to 0, until it is pressed again', async () => {
  const years = new Date().getFullYear() - 12
  await show('4', { comeToJapanDate: `${years}-1-1`, yearsInJapan: '10' })
  screen.getByText(/年以上/)
  await press('尚未赴日')
  await press('日本国籍')
  const answers = { notInJp: true, comeToJapanDate: '', yearsInJapan: '0', passportType: { key: '1001' } }
  expect(await handedOn()).toMatchObject(answers)
  await press('尚未赴日')
  expect(await handedOn()).toMatchObject({ notInJp: false, comeToJapanDate: `${years}-1-1`, yearsInJapan: '10' })
})

describe('list of positions', () => {
  const type = (text: string) => fireEvent.changeText(screen.getByPlaceholderText('请输入职位类型'), text)
  const leave = async () => {
    await fireEvent(screen.getByPlaceholderText('请输入职位类型'), 'blur')
    await act(() => jest.advanceTimersByTimeAsync(300))
  }
  beforeEach(() => jest.useFakeTimers())

  test('registration: a search for a position narrows the list and clears the choice', async () => {
    await show('8', { companyPosition: { key: '1301', value: '翻译' } })
    await type('直播。')
    await leave()
    expect([screen.queryByText('翻译'), await handedOn()]).toEqual([null, undefined])
    await press('直播运营')
    await leave()
    expect(await handedOn()).toMatchObject({ companyPosition: { key: '1702' }, companyPositionSection: { key: '17' } })
    await type('it')
    await leave()
    expect(screen.queryByText('直播运营')).toBeNull()
  })

  test('registration: a press on a position that ends the typing selects that position', async () => {
    await show('13')
    await type('直播')
    await fireEvent(screen.getByPlaceholderText('请输入职位类型'), 'blur')
    await press('翻译')
    await leave()
    expect(await handedOn()).toMatchObject({ hopePosition: { key: '1301' }, hopePositionSection: { key: '13' } })
  })
})

test('registration: at most 15 skills can be chosen, and those of another position are dropped', async () => {
  const tag = (at: number) => ({ _id: `t${at}`, name: `技能${at}` })
  const own = { name: '茶道', addTag: true, selected: true, type: 'skill', kind: '' } as const
  server.answers['/api/tag/list'] = { items: Array.from({ length: 16 }, (_, index) => tag(index)) }
  const known = [{ ...own, _id: 1, position: '0101' }, { ...own, _id: 2, position: '0301' }, tag(3), tag(99)]
  await show('9', { companyPosition: entry('0101'), companyPositionSkillTagList: known as never })
  await waitFor(() => screen.getAllByText('技能3'))
  const chosen = async () => (await handedOn())?.companyPositionSkillTagList.map(({ name }: { name: string }) => name)
  expect(await chosen()).toEqual(['技能3', '茶道'])
  for (const at of [0, 1, 2, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14]) await press(`技能${at}`)
  expect(await chosen()).toHaveLength(15)
  await fireEvent.press(screen.getByRole('button', { name: '技能4', selected: true }))
  expect(await chosen()).toHaveLength(14)
})

test('registration: skills that the server refuses leave the chosen ones, and the reason', async () => {
  server.answers['/api/tag/list'] = new CustomError('E_REFUSED', '账号已停用')
  await show('9', {
    companyPosition: entry('0101'),
    companyPositionSkillTagList: [{ _id: 't3', name: '技能3' }] as never,
  })
  await screen.findByText('账号已停用')
  expect((await handedOn())?.companyPositionSkillTagList).toMatchObject([{ name: '技能3' }])
})

const wish = {
  hopeIndustryList: ['IT', '物流', '教育'].map(entry),
  hopeCityList: ['東京都', '大阪府', '沖縄県'].map(entry),
  hopeStartSalary: 20,
  hopeEndSalary: 25,
  agreeSendAttachToB: true,
}
const job = { companyName: 'ホシ', companySelected: { _id: 'c1' }, companyStartTime: '2020-04-01', companyEndTime: '1' }

test.each<[label: string | RegExp, Step, answers: object, changed: object]>([
  ['删除 物流', '14', wish, { hopeIndustryList: ['IT', '教育'].map(entry) }],
  ['删除 大阪府', '14', wish, { hopeCityList: ['東京都', '沖縄県'].map(entry) }],
  [/推荐您的简历/, '14', wish, { agreeSendAttachToB: false }],
  [/屏蔽该公司/, '7', { ...job, isFilterCompany: true }, { isFilterCompany: false }],
  [/自动生成/, '10', { workContent: '接客', autoGenerateResume: true }, { autoGenerateResume: false }],
])('registration: a press on "%s" undoes only that answer', async (label, step, answers, changed) => {
  await show(step, answers)
  await fireEvent.press(await screen.getByLabelText(label))
  expect(await handedOn()).toMatchObject({ ...answers, ...changed })
})

test('registration: one month of a period changes alone, and none if the picker is cancelled', async () => {
  const ask = jest.spyOn(PickerModal, 'ask').mockReset().mockResolvedValue(undefined)
  const period = { companyStartTime: '2019-04-01', companyEndTime: '2021-03-01' }
  await show('7', { ...told, ...period })
  for (const month of [/^入职时间/, /^离职时间/]) await fireEvent.press(screen.getByLabelText(month))
  expect([ask.mock.calls.length, await handedOn()]).toEqual([2, expect.objectContaining(period)])
  ask.mockImplementation(async ({ chosen }) => ({ ...chosen, year: 2022 }))
  await fireEvent.press(screen.getByLabelText(/^离职时间/))
  expect(await handedOn()).toMatchObject({ ...period, companyEndTime: '2022-03-01' })
})

test('registration: only a company picked from the list can be blocked', async () => {
  const answer = jest.spyOn(nav, 'go')
  const box = () => screen.getByRole('checkbox')
  answer.mockResolvedValue({ text: 'ホシ', companyItem: { _id: 'c1' } })
  await show('7', { companyStartTime: '2020-04-01', companyEndTime: '1' })
  await press('请选择')
  await fireEvent.press(box())
  const answers = { companyName: 'ホシ', isFilterCompany: true, companyStartTime: '2020-04-01', companyEndTime: '1' }
  expect(await handedOn()).toMatchObject(answers)
  answer.mockResolvedValue({ text: 'ほし', companyItem: null })
  await fireEvent.press(screen.getByLabelText('最近就职的公司名称'))
  await fireEvent.press(box())
  expect(await handedOn()).toMatchObject({ companyName: 'ほし', companySelected: null, isFilterCompany: false })
})

const cities = [
  { key: '210100', value: '沈阳市' },
  { key: '210200', value: '大连市' },
]
const { sexData, expStatusData, unExpStatusData, passportTypeData, japanesePassPortType } = BasicInfoOptions
const skill = { _id: 't1', name: 'Excel', selected: true } as never
const told: UserRegisterData = {
  name: '林',
  sexItem: sexData[1],
  birth: '1995-05-23',
  email: 'lin@kivo.example',
  province: { key: '210000', value: '辽宁省' },
  city: cities[1],
  jpSelected: CodeDictionary['1008'].get('0003'),
  enSelected: CodeDictionary['1009'].get('0004'),
  notInJp: false,
  comeToJapanDate: '2020-4-1',
  yearsInJapan: '5.5',
  passportType: passportTypeData[3],
  cIdentity: entry('1'),
  cIdentityStatus: expStatusData[1],
  firstJob: '2018-07-01',
  companyName: 'ホシ',
  companySelected: { _id: 'c1' } as never,
  isFilterCompany: true,
  companyStartTime: '2019-04-01',
  companyEndTime: '1',
  companyPosition: entry('0101'),
  companyPositionSection: entry('01'),
  companyPositionSkillTagList: [skill],
  workContent: '接客',
  autoGenerateResume: true,
  maxLevelEducation: entry('0005'),
  maxLevelEducationType: entry('1'),
  isShowMaxLevelEducationType: true,
  educationSchoolName: '一大',
  educationSubjectName: '日语',
  educationStartTime: '2014-09-01',
  educationEndTime: '2018-06-01',
  hopePosition: entry('0301'),
  hopePositionSection: entry('03'),
  hopeSkillTagList: [skill],
  ...wish,
  avatar: '',
}

test.each<[string, UserRegisterData]>([
  ['a seeker with work experience', told],
  [
    'a seeker from school who agrees to nothing',
    {
      ...told,
      notInJp: true,
      comeToJapanDate: '',
      yearsInJapan: '0',
      passportType: japanesePassPortType,
      cIdentity: entry('2'),
      cIdentityStatus: unExpStatusData[1],
      isFilterCompany: false,
      companyEndTime: '2020-03-01',
      autoGenerateResume: false,
      agreeSendAttachToB: false,
    },
  ],
])('registration: pages that open again return the former answers of %s', async (_, userData) => {
  server.answers['/api/tag/list'] = {
    items: [
      { _id: 't0', name: 'Word' },
      { _id: 't1', name: 'Excel' },
    ],
  }
  const chinaCities = [{ key: '210000', value: '辽宁省', children: cities }]
  const forms: StepForm[] = []
  for (const [step, Page] of Object.entries(pages)) {
    await render(
      <Page
        {...{ currentStep: step as Step, userData, chinaCities, isEndPage: false, onSubmit: submit }}
        onForm={form => forms.push(form)}
      />,
    )
  }
  await act(async () => {})
  // A cancelled question changes nothing.
  jest.spyOn(nav, 'go').mockResolvedValue(undefined)
  jest.spyOn(PickerModal, 'ask').mockResolvedValue(undefined)
  jest.spyOn(router, 'open').mockReturnValue()
  for (const [name, ask] of forms.flatMap(Object.entries)) if (name.startsWith('onSelect')) await act(ask)
  expect(Object.assign({}, ...forms.map(({ answers }) => answers))).toEqual(userData)
})

test('registration: without a press, the only consent given is that to recommendations', async () => {
  const forms: StepForm[] = []
  for (const [step, Page] of Object.entries(pages)) {
    await render(
      <Page
        {...{ currentStep: step as Step, userData: {}, chinaCities: [], isEndPage: false, onSubmit: submit }}
        onForm={form => forms.push(form)}
      />,
    )
  }
  const given = forms.flatMap(({ answers }) => Object.entries(answers))
  expect(given.filter(([, value]) => value === true)).toEqual([['agreeSendAttachToB', true]])
})

test.each([
  ['2019-09-01', '2019-09-01', true],
  ['2019-09-01', '2019-06-01', false],
  ['2019-09-01', undefined, false],
])('registration validates a school from %s to %s', async (educationStartTime, educationEndTime, fits) => {
  const school = { educationSchoolName: '一中', educationStartTime, educationEndTime }
  await show('12', { ...school, maxLevelEducation: entry('0003') })
  expect(Boolean(await handedOn())).toBe(fits)
  await show('12', { ...school, maxLevelEducation: entry('0002') })
  expect(await handedOn()).toBeUndefined()
})

test.each([
  [20, 25, 100],
  [95, 100, 100],
  [96, 96, 100],
  [9999, 9999, 9999],
])('salaryWheels(): a lower salary of %d offers %d to %d as the upper one', (from, first, last) => {
  const rules = salaryWheels()
  const turned = turn(rules, { from: 30, to: 40, isTurned: false }, 'from', from)
  const keys = rules.columns(turned)[1]?.items.map(({ key }) => key) ?? []
  expect([turned.to, keys[0], keys.at(-1)]).toEqual([first, first, last])
})
