import { observable, observableRef } from 'mobx'
import { Arrival } from '#/components/DetailFrame/Arrival'
import { levelWheels } from '#/components/Picker/levelWheels'
import { rangeWheels } from '#/components/Picker/rangeWheels'
import { PickerModal } from '#/components/PickerModal/PickerModal'
import { tagNames } from '#/core/actions/tagNames'
import { LoadingOverlay } from '#/core/feedback/LoadingOverlay'
import { error, helper, i, j, nav, net, statis, toast } from '#/core/ServiceHub'
import { appModel } from '#/core/store/AppModel'
import { type Check, leaving, oneAtATime, passes } from '#/core/tool'
import { CodeDictionary } from '#/data/CodeDictionary'
import { railways } from '#/data/railways'
import type { JobPosition } from '#contract'
import { afterPublish, type PublishMod } from '../shared/afterPublish'
import { blank, type Draft, draftOf, hireTypesOf, summaryOf, type TagKind } from './draft'
import { type KindName, kinds } from './kinds'

export interface PublishParams {
  /** The position to change; a new one without it. */
  id?: string
  mod?: PublishMod
}

/** Seconds: a save is waited for. */
const PATIENCE = 120
const DISCUSSION = 'discussion'

/** The form for a full-time position or an hourly job. */
export abstract class PublishPositionModel {
  @observableRef accessor data: Draft = blank
  @observable accessor stationName = ''
  /** Names of tags by their id. */
  @observableRef accessor tagNames: { [id: string]: string } = {}
  /** A position that could not be read is not written over. */
  readonly arrival = new Arrival()
  /** It has been saved, and closes by itself. */
  @observable accessor isResting = false

  abstract readonly kindName: KindName
  readonly params: PublishParams
  private original: Draft = blank
  private readonly once = oneAtATime()
  private readonly exit = leaving(() => Boolean(this.hasEntries && !this.params?.id), 'content')

  constructor(params: PublishParams) {
    this.params = params
  }

  get kind() {
    return kinds[this.kindName]
  }
  get positionName() {
    return helper.positionName(this.data.positionType)
  }
  get hireTypes() {
    return hireTypesOf(this.data)
      .map(key => this.kind.hireTypes.text(key))
      .filter(Boolean)
      .join(' ')
  }
  get allDescription() {
    return summaryOf(this.data, this.hireTypes)
  }
  get languageValue() {
    const { japanese, english } = this.data.language
    if (!japanese && !english) return ''
    return `日语 ${CodeDictionary['1008'].text(japanese)}  英语 ${CodeDictionary['1009'].text(english)}`
  }
  get salaryValue() {
    const { salary, discussion } = this.data
    return salary ? helper.formatSalary(salary.from, salary.to, this.kind.type, discussion) : ''
  }
  tagsOf = (type: TagKind) => this.data.tags.filter(tag => tag.type === type)
  tagText = (type: TagKind) => this.tagNamesOf(type).join('、')
  private tagNamesOf = (type: TagKind) => this.tagsOf(type).map(({ id }) => this.tagNames[id] ?? '')

  private get hasEntries() {
    const { name, positionType, address, station, salary, experience, workSystem, tags } = this.data ?? blank
    const hasExtras = tags.some(({ type }) => type !== 'skill')
    return [name, positionType, address.address, station, salary, experience, workSystem, hasExtras].some(Boolean)
  }

  open() {
    void this.fetch()
  }

  fetch = () =>
    this.arrival.of(async () => {
      const { id } = this.params
      if (!id) return
      const data = draftOf((await net.get('/api/position/get', { id })) as Partial<JobPosition>)
      this.tagNames = await tagNames(data.tags.map(tag => tag.id))
      this.data = this.original = data
      await this.nameStation()
    })

  private async nameStation() {
    const { StationTable } = await railways()
    this.stationName = StationTable.text(this.data.station)
  }

  private change = (fields: Partial<Draft>) => {
    this.data = { ...this.data, ...fields }
  }

  onToPositionNamePress = async () => {
    const answer = await nav.go('positionName', { positionName: this.data.name })
    if (answer) this.change({ name: answer.positionName })
  }
  onToPositionPress = () => nav.go('position', { fromModel: this, positionKey: this.data.positionType })
  /** Skills belong to a kind of work; so does what else is offered with it. */
  setPosition = ({ key }: { key: string }) => {
    if (key !== this.data.positionType) this.change({ positionType: key, tags: [] })
  }
  onDescriptionPress = async () => {
    const answer = await nav.go('positionDescription', { description: this.data, publishType: this.kindName })
    if (answer) this.change(answer)
  }
  onWorkPlacePress = async () => {
    const answer = await nav.go('workPlace', { address: this.data.address })
    if (answer) this.change(answer)
  }

  onStationPress = async () => {
    const { city, station } = this.data
    const isFree = this.kindName === 'employee'
    const { city: firstCity, station: first } = isFree ? blank : this.original
    const answer = await nav.go('areaAndTram', {
      data: { title: j('选择车站'), mod: 'publistPosition', city, station: [station], line: [] },
      reset: { city: firstCity, station: [first], line: [] },
      require: !isFree,
    })
    if (!answer) return
    this.change({ city: answer.city, station: answer.station })
    await this.nameStation()
  }

  onAlsoPress = async () => {
    const { field, title, list } = this.kind.also
    const columns = () => [{ id: 'chosen', label: title, items: list.all }] as const
    const asked = { title, columns, chosen: { chosen: this.data[field] }, showChinese: true, validateDate: false }
    const answer = await PickerModal.ask(asked)
    if (answer) this.change({ [field]: answer.chosen })
  }

  onLanguagePress = async () => {
    const language = await PickerModal.ask({
      ...levelWheels('value', true),
      title: i('语言要求'),
      subTitle: { left: i('日语'), right: i('英语') },
      chosen: this.data.language,
      showChinese: true,
      validateDate: false,
    })
    if (language) this.change({ language })
  }

  onSalaryPress = async () => {
    const { START, END, INTERVAL, UNIT } = this.kind.scale
    const { salary, discussion } = this.data
    const { from, to } = salary ?? { from: this.kind.firstSalary, to: this.kind.firstSalary }
    const chosen: { from: string | number; to: string | number } = discussion
      ? { from: DISCUSSION, to: DISCUSSION }
      : { from, to }
    const amounts = [{ key: DISCUSSION, value: '面议' }, ...helper.computedSalary(START, END, INTERVAL, UNIT)]
    const asked = { title: this.kind.salaryTitle, chosen, showChinese: true, validateDate: false }
    const answer = await PickerModal.ask({ ...rangeWheels<string | number>(amounts), ...asked })
    if (!answer) return
    const isOpen = answer.from === DISCUSSION
    const range = isOpen ? { from: START, to: END } : { from: Number(answer.from), to: Number(answer.to) }
    this.change({ discussion: isOpen, salary: range })
  }

  onChooseTagsPress = async (type: TagKind) => {
    const { positionType: positionId, tags } = this.data
    if (type === 'skill' && !positionId) return toast.show(i('请选择职位类型'))
    const selectedTags = this.tagsOf(type).map(({ id }) => id)
    const answer = await nav.go('tagV2', { tagType: type, positionId, selectedTags })
    if (!answer) return
    this.tagNames = { ...this.tagNames, ...Object.fromEntries(answer.res.map(({ key, value }) => [key, value])) }
    const others = tags.filter(tag => tag.type !== type)
    this.change({ tags: [...others, ...answer.res.map(({ key: id }) => ({ id, type }))] })
  }

  onBackPress = () => !this.isResting && this.exit.leave()
  back = () => {
    void this.onBackPress()
    return true
  }

  private get checks(): Check[] {
    const { name, positionType, jobContent, requirements, address, station, language, salary } = this.data
    const { also, noStation } = this.kind
    return [
      [!name, i('请填写职位名称')],
      [!positionType, i('请选择职位类型')],
      [!jobContent, i('请填写职位描述中的工作内容')],
      [!requirements, i('请填写职位描述中的应聘资格')],
      [!hireTypesOf(this.data).length, i('请填写职位描述中的雇佣形式')],
      [!address.address || !address.number, i('请填写工作地点')],
      [!station, noStation],
      ...(also.field === 'experience' ? [[!this.data.experience, also.missing] satisfies Check] : []),
      [!language.japanese, i('请选择语言要求')],
      ...(also.field === 'workSystem' ? [[!this.data.workSystem, also.missing] satisfies Check] : []),
      [!salary, i('请选择薪资范围')],
      [!this.tagsOf('skill').length, i('请选择技能要求')],
    ]
  }

  onSavePress = (action: 'save' | 'publish') =>
    this.once(async () => {
      if (this.isResting) return
      try {
        if (action === 'publish' && !(await this.mayPublish())) return
        if (!passes(this.checks)) return
        LoadingOverlay.show(PATIENCE)
        await this.publish(action === 'save')
      } catch (failure) {
        await error.perform(failure)
      } finally {
        LoadingOverlay.hide()
      }
    })

  private async mayPublish() {
    const answer = await net.get('/api/user/checkUpdatePosition', { condition: { type: '4' } }, false)
    return (await helper.checkPublish(answer)) === 'success'
  }

  private async publish(isDraft: boolean) {
    const { id, mod } = this.params
    const { data: draft, original, kind, kindName } = this
    if (id && isDraft && JSON.stringify(draft) === JSON.stringify(original)) return nav.cancel()
    const data = await this.body(isDraft ? '1' : '4')
    if (id) await net.post('/api/position/update', { id, data }, false)
    else await net.post('/api/position/add', { data }, false)
    statis.setPoint('Position', { type: kind.type, mode: id ? 'U' : 'A', ptype: draft.positionType })
    if (!id) return afterPublish(kindName, mod, isDraft, () => this.rest())
    const { tagNamesOf } = this
    nav.ok({ data, skills: tagNamesOf('skill'), holidays: tagNamesOf('holiday'), welfares: tagNamesOf('welfare') })
  }

  private rest() {
    this.isResting = true
  }

  /** The position as the server takes it. */
  private async body(status: '1' | '4') {
    const { StationTable } = await railways()
    const { experience, workSystem, salary = { from: 0, to: 0 }, ...draft } = this.data
    const { _id: boss = '', card } = appModel.user
    const station = StationTable.get(draft.station)
    const at = station && { lat: station.latitude, lng: station.longitude }
    const { type } = this.kind
    const common = {
      ...draft,
      ...{ type, boss, company: card?.company ?? '', status, salary },
      ...(station && { stationGroup: station.group, line: station.line }),
    }
    if (type === '1') {
      const work = draft.location ?? at
      const away =
        at && work ? helper.getDistance(Number(at.lng), Number(at.lat), Number(work.lng), Number(work.lat)) : 0
      return { ...common, workSystem, location: work, distance: away }
    }
    // A full-time position is shown on the map at its station.
    const isMapped = !at || (draft.addressMap && draft.station === this.original.station)
    const addressMap = isMapped
      ? draft.addressMap
      : (await net.get('/api/position/address', { latAndLng: at }, false)).map
    return { ...common, experience, addressMap, location: at ?? draft.location, distance: 0 }
  }
}

export class PublishDetailModel extends PublishPositionModel {
  readonly kindName = 'employee'
}
export class PublishArbeitModel extends PublishPositionModel {
  readonly kindName = 'arbeit'
}
