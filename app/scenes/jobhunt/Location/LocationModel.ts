import { observableRef } from 'mobx'
import { LoadState } from '#/components/DetailFrame/LoadState'
import { CONST, emitter, error, i, j, nav, toast } from '#/core/ServiceHub'
import { PersistedCondition } from '#/core/screen/PersistedCondition'
import { jobPreferences } from '#/core/store/jobPreferences'
import { MAX_LINES } from '#/data/limits'
import { railways } from '#/data/railways'
import { arbeitDefaults } from '../JobHuntArbeit/JobHuntArbeitModel'
import { byLine } from '../shared/byLine'
import { type Places, subscriptions } from '../shared/subscriptions'

/** A subscribed line, with some of its stations or as a whole. */
interface Subscribed {
  id: string
  lineKey: string
  lineValue: string
  /** Empty for the whole line. */
  stationKey: string[]
  stationValue: string[]
  cityKey: string
}

export class LocationModel {
  @observableRef accessor chanelItems: readonly Subscribed[] = []
  readonly arrival = new LoadState()
  private readonly arbeitModel?: { initChanel(): unknown }

  constructor({ arbeitModel }: { arbeitModel?: { initChanel(): unknown } }) {
    this.arbeitModel = arbeitModel
  }

  open = () => this.onLoadChanel()

  onLoadChanel = () =>
    this.arrival.of(async () => {
      const [{ RailwayLineTable, StationTable }, records] = await Promise.all([
        railways(),
        jobPreferences.subscriptions(),
      ])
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
    if (chanelItems.length >= MAX_LINES) {
      toast.show(i('最多添加6个位置'))
      return
    }
    const nothing = { station: [], line: [], city: '' }
    const choice = await nav.go('areaAndTram', {
      data: { ...nothing, title: j('订阅位置'), mod: 'location', existLine: this.lines },
      reset: nothing,
    })
    if (!choice) return
    if (!chanelItems.length) subscriptions.noteFirst().catch(error.perform)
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

  /** Reloads the subscriptions after success and failure, here and in the list of hourly jobs. */
  private attempt = async (work: () => Promise<unknown>) => {
    try {
      await work()
    } catch (failure) {
      emitter.emit('changeChanel')
      await error.perform(failure)
    }
    await this.onLoadChanel()
  }

  /** Removes the selected stations of the opened line, or all without a selection. */
  private removeChanel = async ({ lineKey, stationKey }: Subscribed, { station }: Places) => {
    const some = stationKey.filter(key => station.includes(key))
    await subscriptions.remove(some.length ? { line: [], station: some } : { line: [lineKey], station: stationKey })
    emitter.emit('changeChanel')
  }

  private updateChanel = async ({ lineKey, stationKey, cityKey }: Subscribed, city: string, choice: Places) => {
    // Two phones at once may have added more: the server would refuse the new line after the old one is gone.
    if (this.chanelItems.length > MAX_LINES) return toast.show(i('最多添加6个位置'))
    const before = { line: stationKey.length ? [] : [lineKey], station: stationKey }
    const hasRoom = this.chanelItems.length < MAX_LINES
    await subscriptions.change({ ...before, city: cityKey }, { ...choice, city }, hasRoom)
    await this.show(choice)
  }

  private addChanel = async (city: string, choice: Places) => {
    await subscriptions.add(city, choice)
    await this.show(choice)
  }

  /** Returns to the list of hourly jobs with the new choice. */
  private show = async ({ line, station }: Places) => {
    const condition = new PersistedCondition(CONST.FILTER.ARBEIT, arbeitDefaults)
    const [{ StationTable }] = await Promise.all([railways(), condition.load()])
    const lineOf = (code?: string) => StationTable.get(code)?.line ?? ''
    const first = line[0] ?? lineOf(station[0])
    condition.change({ line: first, station: station.filter(code => !line.length && lineOf(code) === first) })
    emitter.emit('changeChanel')
    emitter.emit('jobhuntKind', 'arbeit')
  }
}
