import { compareStructural, computed, observable, observableRef } from 'mobx'
import { helper, i, j, localTableData, nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { ask, guardUnsavedChanges, pressed, toggled } from '#/core/tool'
import { MAX_LINES } from '#/data/limits'
import { PrefectureTable } from '#/data/places/PrefectureTable'
import type { PickerParams } from '../scenes'
import { RailwayTables } from '../shared/RailwayTables'
import { saveFirst } from '../shared/saveFirst'
import { type RailwayChoice, railwayRules } from './railwayChoice'

type Params = PickerParams<'areaAndTram'>
type Start = Partial<Pick<Params['data'], 'city' | 'line' | 'station'>>

const TOKYO = '130001'

export class AreaAndTramModel extends RailwayTables {
  /** Selected prefecture. */
  @observable accessor area = TOKYO
  /** Expanded lines. */
  @observableRef accessor selectLineList: readonly string[] = []
  @observableRef accessor chosen: RailwayChoice = { line: [], station: [] }
  /** True if expanded lines also show stations outside the prefecture. */
  @observable accessor stationOutofArea = false

  readonly params: Params
  readonly exit

  constructor(params: Params) {
    super()
    // Without params if it is the first screen.
    this.params = params.data ? params : { data: { title: j('订阅位置'), mod: 'arbeitFirst', station: [], line: [] } }
    this.initData(this.params.data)
    const held = () => [this.area, this.chosen.line[0], this.chosen.station[0]]
    this.exit = guardUnsavedChanges(held, params.isJapanese ? 'japanese' : 'none')
  }

  get mod() {
    return this.params.data.mod
  }

  get areaName() {
    return PrefectureTable.text(this.area)
  }

  /** Lines of the prefecture, grouped by operator. */
  @computed get groupedLineData() {
    const lines = this.tables?.linesIn(this.area) ?? []
    return [...new Set(lines.map(({ company }) => company))].map(company => ({
      company,
      lines: lines.filter(line => line.company === company),
    }))
  }

  /** Lines with a selection: as a whole or by a station. */
  @computed get chosenLines() {
    return this.rules?.lines(this.chosen) ?? []
  }

  @computed private get rules() {
    return this.tables && railwayRules(this.tables, this.mod === 'deleteLocation')
  }

  open = () => this.load()

  initData = ({ city, line = [], station = [] }: Start) => {
    this.area = helper.area(city) || TOKYO
    this.chosen = { line: line.filter(Boolean), station: station.filter(Boolean) }
  }

  onUpdateAreaPress = async () => {
    const { isJapanese } = this.params
    const answer = await nav.go('chooseCity', { area: this.area, isJapanese })
    if (answer) this.initData({ city: answer.area })
  }

  onStationOutofAreaPress = (on: boolean) => {
    this.stationOutofArea = on
  }

  /** Selection state of a line. */
  stateOf = (line: string) =>
    computed(
      () => ({
        isOpen: this.selectLineList.includes(line),
        isWhole: this.chosen.line.includes(line),
        isMarked: this.chosenLines.includes(line),
      }),
      { equals: compareStructural },
    )

  /** Stations of an expanded line. */
  choicesOf(line: string) {
    const { line: lines, station: stations } = this.chosen
    const shown = this.tables?.StationTable.on(line, this.stationOutofArea ? undefined : this.area) ?? []
    return shown.map(({ code, name }) => ({
      key: code,
      text: name,
      on: lines.includes(line) || stations.includes(code),
    }))
  }

  onLinePress = (line: string) => {
    this.selectLineList = toggled(this.selectLineList, line)
  }

  onSelectLinePress = (line: string) => {
    if (this.rules) this.chosen = this.rules.line(this.chosen, line)
  }

  onSelectStationPress = (code: string) => {
    const station = this.tables?.StationTable.get(code)
    if (!station || !this.rules) return
    this.chosen =
      this.mod === 'publistPosition' ? { line: [], station: [code] } : this.rules.station(this.chosen, station)
  }

  onResetPress = () => {
    if (this.mod === 'cemployee') nav.ok({ city: '', line: [], station: [] })
    else this.initData(this.params.reset ?? {})
  }

  onNextPress = () => {
    const { area, params, chosen } = this
    const { data } = params
    const answer = { line: [...chosen.line], station: [...chosen.station] }
    if (data.mod === 'cemployee') return nav.ok({ city: area, ...answer })
    if (data.mod === 'publistPosition') {
      const isNeeded = !('require' in params && params.require === false)
      const [station = ''] = chosen.station
      return isNeeded && !station ? toast.show(j('请选择车站')) : nav.ok({ city: area, station })
    }
    const refusal = this.refusal()
    if (refusal) return toast.show(j(refusal))
    if (data.mod === 'location') return nav.ok({ area, ...answer })
    if (data.mod === 'deleteLocation') return nav.ok({ area, ...answer, type: 'edit' })
    return this.subscribe()
  }

  /** Reason why the selected lines cannot be subscribed. */
  private refusal() {
    const { data } = this.params
    const { chosenLines } = this
    const existing = new Set('existLine' in data ? data.existLine : [])
    const isOwn = 'currentLine' in data && chosenLines.includes(data.currentLine)
    const count = chosenLines.length + (data.mod === 'deleteLocation' ? 0 : existing.size)
    if (!chosenLines.length) return '请选择车站或线路'
    if (!isOwn && chosenLines.some(line => existing.has(line))) return '不能订阅重复线路'
    return count > MAX_LINES && '订阅线路不能超过6个'
  }

  onDeletePress = async () => {
    const { data } = this.params
    if ('existLine' in data && data.existLine.length === 1) return toast.show('至少要有一个订阅线路')
    const { line, station } = this.chosen
    if (await ask(i('确定要删除该线路吗？'))) nav.ok({ line: [...line], station: [...station], type: 'delete' })
  }

  /** Saves a first subscription. */
  @pressed private async subscribe() {
    await saveFirst({
      screen: this,
      kind: 'arbeit',
      add: this.saveChanel,
      answer: this.mod === 'positionDetail' ? place => place.ok({}) : undefined,
    })
  }

  private saveChanel = async (user: string) => {
    const { line, station } = this.chosen
    const { deviceId } = appModel.user
    const place = { area: PrefectureTable.get(this.area)?.area, city: this.area, user, deviceId }
    for (const code of line) await localTableData.add('chanel', { ...place, line: code })
    for (const code of station) {
      await localTableData.add('chanel', {
        ...place,
        line: this.tables?.StationTable.get(code)?.line,
        station: code,
      })
    }
  }
}
