import { observable } from 'mobx'
import { helper, nav } from '#/core/ServiceHub'
import { PrefectureTable, prefectureOf, prefecturesIn } from '#/data/places/PrefectureTable'
import type { PickerParams } from '../scenes'
import { closeWith } from '../shared/closeWith'

/** Popular prefectures. */
const hot = ['130001', '270008', '470007', '010006', '040002']

export class CityModel {
  /** Selected region; empty for popular places. */
  @observable accessor selectArea = ''
  /** Number of visible prefectures: all their municipalities would be too many. */
  @observable accessor currentPage = 1
  /** Selected prefecture or municipality. */
  @observable accessor activeCity: string

  /** The user's location is not determined. */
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

  /** Name of the selected place; for a municipality with its prefecture. */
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

  /** `area` is given for popular places, which belong to no selected region. */
  onCityPress = (city: string, area = this.selectArea) => {
    const { lineModel, hopeModel, mod, initData } = this.params
    if (lineModel) return this.closeWith(() => lineModel.setCity(city, area))
    if (hopeModel) return this.closeWith(() => hopeModel.setCitySelected(city, area))
    if (!initData || (mod !== 'first' && mod !== 'jobhunt')) return
    this.activeCity = city
    void nav.go('industry', { mod, initData: { ...initData, place: [city, '', ''] } })
  }
}
