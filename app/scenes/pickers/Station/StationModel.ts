import { router } from '#/core/router/router'
import { i, nav, net, toast } from '#/core/ServiceHub'
import { deviceStore } from '#/core/storage/deviceStore'
import { appModel } from '#/core/store/AppModel'
import { pressed } from '#/core/tool'
import type { PickerParams } from '../scenes'
import { RailwaySearch } from '../shared/RailwaySearch'

export class StationModel extends RailwaySearch {
  private readonly params: PickerParams<'station'>

  constructor(params: PickerParams<'station'>) {
    super()
    this.params = params
    if (params.publishModel) this.code = params.publishModel.data.stationCode
    else if (params.arbeitModel) this.code = params.chanelStationCode ?? ''
  }

  open = async () => {
    await this.load()
    const { publishModel, arbeitModel, mod } = this.params
    if (!publishModel && !arbeitModel && mod !== 'first') this.code ||= await deviceStore.station.read()
  }

  get items() {
    return this.tables?.StationTable.named(this.keyword, this.params.line) ?? []
  }

  get lineName() {
    return this.tables?.RailwayLineTable.text(this.params.line) ?? ''
  }

  /** Action of the button beside "下一步"; undefined without one. */
  get other() {
    const { publishModel, mod, chanelStationCode, chanelItemsLength } = this.params
    if (publishModel || (chanelItemsLength ?? 2) < 2) return undefined
    return mod === 'arbeit' && chanelStationCode && chanelItemsLength ? 'clear' : 'line'
  }

  onStationPress = (code: string) => {
    this.code = code
  }

  onChangeLinePress = () => {
    const { updateType, line, initData: _, ...params } = this.params
    if (updateType) void nav.go('line', { ...params, mod: 'arbeit', chanelLineCode: line, updateType })
    else nav.cancel()
  }

  onClearPress = () => {
    const { locationModel, arbeitModel } = this.params
    if (!this.code) return
    locationModel?.removeChanel('', this.code)
    if (arbeitModel) router.backTo('location')
    else router.open('personJobHunt')
  }

  /** Selects the whole line. */
  onLinePress = () => this.finish('')

  onNextPress = () => {
    const { code } = this
    const isOfLine = this.tables?.StationTable.get(code)?.line === this.params.line
    // The station may belong to the position's former line.
    if (!code || (this.params.publishModel && !isOfLine)) return toast.show(i('请选择一个站点'))
    return this.finish(code)
  }

  @pressed private async finish(station: string) {
    const { mod, initData, updateType, arbeitModel, locationModel } = this.params
    const data = { ...initData, station }
    const { user } = appModel
    if (mod === 'first') {
      const _id = await net.post('/api/account/saveInitData', { userData: user, data, type: 'init' })
      await appModel.save({ user: { ...appModel.user, ...(typeof _id === 'string' && { _id }) } })
      if (!nav.of(this).isOpen) return
      return net.cookie ? router.reset('basicInformation') : router.reset('personGroup')
    }
    if (mod === 'jobhunt') {
      await net.post('/api/account/saveInitData', { data: { ...data, user: user._id }, type: 'chanel' })
      return nav.of(this).isOpen && router.open('personJobHunt')
    }
    if (!arbeitModel) return this.saveToFromModel(station)
    locationModel?.[updateType ? 'updateChanel' : 'saveChanel'](data.area, data.city, data.line, station)
    router.backTo('location')
  }

  /** Passes the choice to the opener's model. */
  private saveToFromModel(station: string) {
    const { initData, line, publishModel, employeeModel, locationModel } = this.params
    const { area, city } = initData
    if (publishModel) {
      publishModel.data.line = line
      publishModel.setStation(area, city, line, station)
      return router.back(2)
    }
    employeeModel?.saveStation(area, city, line, station)
    locationModel?.saveChanel(area, city, line, station)
    router.open('personJobHunt')
  }
}
