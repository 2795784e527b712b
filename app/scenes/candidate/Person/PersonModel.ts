import { computed, observable, observableRef } from 'mobx'
import { chipName, chipNames } from '#/core/actions/tagNames'
import { helper, i } from '#/core/ServiceHub'
import { IndustryTable } from '#/data/IndustryTable'
import type { NamedHope } from '#contract'
import type { PersonParams } from '../scenes'
import { type Candidate, CandidateModel } from '../shared/CandidateModel'
import { fetchPerson } from '../shared/fetchCandidate'
import { mayTalkToSeeker } from '../shared/mayTalkToSeeker'
import { jobsInWords, schoolsInWords, shareTitle, statusName, visaName, wishInWords } from '../shared/words'

/** Number of jobs shown at first. */
const FIRST = 3

const wish = (record: NamedHope) => {
  const { _id: id, position, places, hopePosition, salaryDesc, skillData } = wishInWords(record)
  return {
    id,
    hopePosition,
    hopePositionCode: position,
    hopePlace: places,
    hopeSalary: salaryDesc,
    hopeIndustry: IndustryTable.all
      .flatMap(({ key, value }) => (record.industry?.includes(key) ? value : []))
      .join('/'),
    skills: skillData.flatMap(({ name }) => name || []),
  }
}

export class PersonModel extends CandidateModel<PersonParams> {
  /** Names of skill tags by their id. */
  @observableRef accessor skills: { [id: string]: string } = {}
  @observable private accessor isExpanded = false

  protected ask(id: string) {
    return fetchPerson(id)
  }

  protected override take(detail: Candidate) {
    super.take(detail)
    const ids = (detail.resume.experience ?? []).flatMap(({ skill }) => skill ?? [])
    void chipNames(ids).then(names => {
      this.skills = names
    })
  }

  /** The opener's name for the seeker. */
  override get shortName() {
    return this.params.shortName || super.shortName
  }

  @computed get item() {
    const { employee = { _id: '', shortName: '' }, resume = {} } = this.detail ?? {}
    const education = schoolsInWords(resume)
    const age = helper.fullYearsSince(employee.birth)
    return {
      avatar: employee.avatar,
      // An unknown sex is shown as female.
      sex: employee.sex === 'M' ? 'M' : 'F',
      vantage: resume.vantage ?? '',
      jp: helper.languageLevel('japanese', resume.language?.japanese, ' '),
      workExperience: helper.workExperience(employee.firstJob),
      tags: [
        statusName(employee.status),
        age === undefined ? '' : `${age}岁`,
        education[0]?.degreeDesc,
        visaName(resume.visaType),
      ],
      education,
      hasAttach: Boolean(resume.attach?.length),
    }
  }

  @computed private get list() {
    return jobsInWords(this.detail?.resume.experience)
  }

  get experienceNeedExpend() {
    return !this.isExpanded && this.list.length > FIRST
  }

  get experience() {
    const jobs = this.experienceNeedExpend ? this.list.slice(0, FIRST) : this.list
    return jobs.map(job => ({ ...job, skills: job.jobSkill.map(id => chipName(this.skills, id)) }))
  }

  expandAll = () => {
    this.isExpanded = true
  }

  /** Wishes that match the opener's list come first. */
  @computed get hope() {
    const wishes = (this.detail?.hope?.items ?? []).map(wish)
    const first = wishes.find(({ hopePositionCode }) => hopePositionCode === this.params.active)
    return first ? [first, ...wishes.filter(one => one !== first)] : wishes
  }

  override work() {
    const [last] = this.list
    return { position: last?.jobPostion ?? '', company: last?.jobCompany ?? '' }
  }

  protected mayTalk() {
    const { kind = '', allowCommunicateMod } = this.params
    return mayTalkToSeeker({ wishes: this.hope, kind, allowCommunicateMod: allowCommunicateMod === true })
  }

  protected shared() {
    const [first] = this.hope
    const { jp, workExperience } = this.item
    return {
      language: 'zh' as const,
      title: shareTitle(`${this.shortName}: `, [first?.hopePosition, jp, workExperience], first?.hopePlace[0]),
      description: this.work().position,
      page: `person.html/${this.params.id}`,
    }
  }

  get industryTitle() {
    return `${i('期望行业')}:\u00a0`
  }
}
