import { observableRef } from 'mobx'
import { Arrival } from '#/components/DetailFrame/Arrival'
import { saveMe } from '#/core/actions/saveMe'
import { CONST, emitter, error, i, j, localTableData, nav, net, toast } from '#/core/ServiceHub'
import { KeptCondition } from '#/core/screen/KeptCondition'
import { appModel } from '#/core/store/AppModel'
import { lookingFor } from '#/core/store/lookingFor'
import { PrefectureTable } from '#/data/places/PrefectureTable'
import { railways } from '#/data/railways'
import { arbeitDefaults } from '../JobHuntArbeit/JobHuntArbeitModel'
import { byLine } from '../shared/byLine'

/** A subscribed line, as a whole or by some of its stations. */
interface Subscribed {
  id: string
  lineKey: string
  lineValue: string
  /** Empty for the whole line. */
  stationKey: string[]
  stationValue: string[]
  cityKey: string
}

/** Lines and stations as the picker answers them. */
interface Choice {
  line: readonly string[]
  station: readonly string[]
}

export const MOST = 6

export class LocationModel {
  @observableRef accessor chanelItems: readonly Subscribed[] = []
  readonly arrival = new Arrival()
  private readonly arbeitModel?: { initChanel(): unknown }

  constructor({ arbeitModel }: { arbeitModel?: { initChanel(): unknown } }) {
    this.arbeitModel = arbeitModel
  }

  open = () => this.onLoadChanel()

  onLoadChanel = () =>
    this.arrival.of(async () => {
      const [{ RailwayLineTable, StationTable }, records] = await Promise.all([railways(), lookingFor.subscriptions()])
      this.chanelItems = byLine(records).map(({ line, entries }) => {
        const stations = entries.flatMap(({ station }) => station || [])
        return {
          id: entries[0]?._id ?? line,
          lineKey: line,
          lineValue: RailwayLineTable.text(line),
          stationKey: stations,
          stationValue: stations.map(StationTable.text),
          cityKey: entries[0]?.city ?? '',
        }
      })
    })

  onAddLocationPress = async () => {
    const { chanelItems } = this
    if (chanelItems.length >= MOST) {
      toast.show(i('最多添加6个位置'))
      return
    }
    const nothing = { station: [], line: [], city: '' }
    const choice = await nav.go('areaAndTram', {
      data: { ...nothing, title: j('订阅位置'), mod: 'location', existLine: this.lines },
      reset: nothing,
    })
    if (!choice) return
    if (!chanelItems.length) this.noteFirst()
    await this.attempt(() => this.addChanel(choice.area, choice))
  }

  onRowPress = async (entry: Subscribed) => {
    const { lineKey, stationKey, cityKey } = entry
    const choice = await nav.go('areaAndTram', {
      data: {
        title: i('订阅位置'),
        mod: 'deleteLocation',
        station: stationKey,
        line: stationKey.length ? [] : [lineKey],
        city: cityKey,
        existLine: this.lines,
        currentLine: lineKey,
      },
    })
    if (choice?.type === 'delete') await this.attempt(() => this.removeChanel(entry, choice))
    else if (choice) await this.attempt(() => this.updateChanel(entry, choice.area, choice))
  }

  onBackPress = () => {
    void this.arbeitModel?.initChanel()
    void nav.go('personJobHunt')
  }

  private get lines() {
    return this.chanelItems.map(({ lineKey }) => lineKey)
  }

  /** Whatever came of it, the screen shows what is subscribed now. */
  private attempt = async (work: () => Promise<unknown>) => {
    try {
      await work()
    } catch (failure) {
      await error.perform(failure)
    }
    await this.onLoadChanel()
  }

  /** Only what belongs to the opened line goes; if nothing of it is chosen, all of it does. */
  private removeChanel = async ({ lineKey, stationKey }: Subscribed, { station }: Choice) => {
    const some = stationKey.filter(key => station.includes(key))
    await this.unsubscribe(some.length ? { line: [], station: some } : { line: [lineKey], station: stationKey })
    emitter.emit('changeChanel')
  }

  /** What is new comes before the old goes: a connection that breaks in between leaves one too many, never none. */
  private updateChanel = async ({ id, lineKey, stationKey }: Subscribed, area: string, choice: Choice) => {
    const { StationTable } = await railways()
    const isWhole = !stationKey.length
    const line = choice.line.filter(code => code !== lineKey || !isWhole)
    const station = choice.station.filter(code => !stationKey.includes(code))
    // Whoever removes a line removes its stations, too: where only some are wanted now, it becomes the first of them.
    const isNarrowed = isWhole && station.some(code => StationTable.get(code)?.line === lineKey)
    if (isNarrowed) await this.narrow(id, station.shift())
    if (line.length || station.length) await this.subscribe(area, { line, station })
    const isGone = isWhole && !isNarrowed && !choice.line.includes(lineKey)
    const former = { line: isGone ? [lineKey] : [], station: stationKey.filter(code => !choice.station.includes(code)) }
    try {
      if (isGone || former.station.length) await this.unsubscribe(former)
    } finally {
      await this.show(choice)
    }
  }

  private addChanel = async (area: string, choice: Choice) => {
    await this.subscribe(area, choice)
    await this.show(choice)
  }

  private show = async (choice: Choice) => {
    await this.showChosen(choice)
    emitter.emit('changeChanel')
    emitter.emit('jobhuntKind', 'arbeit')
  }

  /** Makes the subscription of a whole line one of a station on it. */
  private narrow = (id: string, station?: string) => {
    const data = { station }
    if (appModel.user.phone) return net.put('/api/chanel/update', { id, data })
    return localTableData.update('chanel', { id, data })
  }

  private subscribe = async (city: string, { line, station }: Choice) => {
    const { _id: user = '', deviceId, phone } = appModel.user
    const area = PrefectureTable.get(city)?.area ?? ''
    if (phone) {
      const data = { area, city, line: [...line], station: [...station], userId: user }
      await net.post('/api/location/add', { data })
      return
    }
    const { StationTable } = await railways()
    const records = [
      ...line.map(code => ({ line: code })),
      ...station.map(code => ({ line: StationTable.get(code)?.line, station: code })),
    ]
    for (const record of records) await localTableData.add('chanel', { area, city, ...record, user, deviceId })
  }

  private unsubscribe = async ({ line, station }: Choice) => {
    const { _id: user = '', phone } = appModel.user
    if (phone) {
      const condition = { user, line: line[0] ?? [], stations: [...station] }
      await net.remove('/api/chanel/remove', { condition }, false)
      return
    }
    const goes = (code: string | undefined, list: readonly string[]) => !!code && list.includes(code)
    for (const { _id: id = '', ...record } of await localTableData.list('chanel'))
      if (goes(record.line, line) || goes(record.station, station)) await localTableData.remove('chanel', { id })
  }

  /** The list of hourly jobs comes back with the new choice. */
  private showChosen = async ({ line, station }: Choice) => {
    const condition = new KeptCondition(CONST.FILTER.ARBEIT, arbeitDefaults)
    await condition.load()
    if (line[0]) {
      condition.change({ line: line[0], station: [] })
      return
    }
    const { StationTable } = await railways()
    const first = StationTable.get(station[0])?.line ?? ''
    condition.change({ line: first, station: station.filter(code => StationTable.get(code)?.line === first) })
  }

  /** From the first subscription on the seeker counts as looking for hourly jobs. */
  private noteFirst() {
    const { deviceId, phone } = appModel.user
    const arbeit = true
    const noted = phone
      ? saveMe({ arbeit }, { ask: id => net.put('/api/account/updateUser', { id, arbeit }) })
      : localTableData.update('user', { condition: { deviceId }, data: { arbeit } })
    noted.catch(error.perform)
  }
}
