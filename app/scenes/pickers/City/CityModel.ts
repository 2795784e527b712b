import { observable } from 'mobx'
import { helper, nav } from '#/core/ServiceHub'
import { PrefectureTable, prefectureOf, prefecturesIn } from '#/data/places/PrefectureTable'
import type { PickerParams } from '../scenes'
import { closeWith } from '../shared/closeWith'

/** The prefectures that most people ask for. */
const hot = ['130001', '270008', '470007', '010006', '040002']

export class CityModel {
  /** The region in force; empty for the common places. */
  @observable accessor selectArea = ''
  /** How many of its prefectures are shown, as their municipalities run into the hundreds. */
  @observable accessor currentPage = 1
  /** The chosen prefecture or municipality. */
  @observable accessor activeCity: string

  /** There is no look-up of where the person is. */
  readonly located = PrefectureTable.all.filter(({ code }) => code === '130001')
  readonly hot = hot.flatMap(code => PrefectureTable.get(code) ?? [])
  private readonly params: PickerParams<'city'>
  private readonly closeWith = closeWith()

  constructor(params: PickerParams<'city'>) {
    const { lineModel, hopeModel, activeCityName = '' } = params
    const wish = hopeModel?.cityKey ?? ''
    this.params = params
    this.activeCity = hopeModel ? wish : activeCityName
    this.selectArea = hopeModel ? hopeModel.area || prefectureOf(wish)?.area || '' : (lineModel?.area ?? '')
  }

  get spliceCitys() {
    return prefecturesIn(this.selectArea).slice(0, this.currentPage)
  }

  /** The chosen place, a municipality behind its prefecture. */
  get getCityName() {
    const prefecture = prefectureOf(this.activeCity)?.name ?? ''
    const name = helper.cityName(this.activeCity)
    return name && name !== prefecture ? `${prefecture}--${name}` : prefecture
  }

  onAreaPress = (area = '') => {
    this.selectArea = area
    this.currentPage = 1
  }

  loadMore = () => {
    if (this.currentPage < prefecturesIn(this.selectArea).length) this.currentPage += 1
  }

  /** `area` comes with the common places, which belong to no region in force. */
  onCityPress = (city: string, area = this.selectArea) => {
    const { lineModel, hopeModel, mod, initData } = this.params
    if (lineModel) return this.closeWith(() => lineModel.setCity(city, area))
    if (hopeModel) return this.closeWith(() => hopeModel.setCitySelected(city, area))
    if (!initData || (mod !== 'first' && mod !== 'jobhunt')) return
    this.activeCity = city
    void nav.go('industry', { mod, initData: { ...initData, place: [city, '', ''] } })
  }
}
