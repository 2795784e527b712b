import { observable } from 'mobx'
import { router } from '#/core/router/router'
import { helper, i, nav, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import type { PickerParams } from '../scenes'
import { closeWith } from '../shared/closeWith'
import { RailwaySearch } from '../shared/RailwaySearch'

const modes = ['first', 'location', 'jobhunt', 'employee', 'arbeit'] as const

export class LineModel extends RailwaySearch {
  /** Selected prefecture and its region. */
  @observable accessor city = '130001'
  @observable accessor area = '03'

  private readonly params: PickerParams<'line'>
  private readonly closeWith = closeWith()

  constructor(params: PickerParams<'line'>) {
    super()
    this.params = params
    this.code = params.chanelLineCode ?? ''
    if (params.selectArea) this.setPlace(params.selectCity ?? this.city, params.selectArea)
  }

  open = async () => {
    await this.load()
    const { publishModel, arbeitModel } = this.params
    if (publishModel && !arbeitModel) {
      this.code = this.tables?.StationTable.get(publishModel.data.stationCode)?.line ?? this.code
    }
  }

  private setPlace(city: string, area: string) {
    this.city = city
    this.area = area
  }

  get mod() {
    return modes.find(mode => mode === (this.params.mod || appModel.user.mod))
  }

  get items() {
    return this.tables?.linesIn(this.city, this.keyword) ?? []
  }

  get cityName() {
    return helper.cityName(this.city)
  }

  get canClear() {
    const { mod, updateType, chanelItemsLength = 0 } = this.params
    return mod === 'employee' || (mod === 'arbeit' && Boolean(updateType) && chanelItemsLength > 1)
  }

  onLinePress = (code: string) => {
    this.code = code
  }

  onCityPress = () => nav.go('city', { lineModel: this, activeCityName: this.city })

  /** Selects a prefecture and shows its lines. */
  setCity = (city: string, area = '') => {
    this.setPlace(city, area)
    this.code = ''
  }

  onClearPress = () => {
    const { mod, employeeModel, arbeitModel, locationModel } = this.params
    if (mod === 'employee') return this.closeWith(() => employeeModel?.clearLine())
    if (!arbeitModel || !locationModel) return
    locationModel.removeChanel(this.code, '')
    router.backTo('location')
  }

  onNext = () => {
    const { code: line, city, area, mod, params } = this
    if (!line) return toast.show(i('选择线路'))
    const { updateType, employeeModel, arbeitModel, locationModel, publishModel } = params
    const takers = { employeeModel, arbeitModel, locationModel, publishModel }
    const initData = { line, city, area, station: '' }
    void nav.go('station', { ...takers, selectArea: area, selectCity: city, line, mod, updateType, initData })
  }
}
