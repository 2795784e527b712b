import { computed, observable, observableRef } from 'mobx'
import type { Entry } from '#/core/storage/records/UserRegisterData'
import { PositionCategoryTable } from '#/data/PositionCategoryTable'
import type { StepProps } from '../wizardPage'

export interface Section extends Entry {
  /** One entry, or two with short names, on each line. */
  readonly lines: readonly (readonly Entry[])[]
}

/** Heights of the rows, from which the scroll offsets are computed. */
export const HEADING = 40
export const LINE = 50
/** Longer names take a whole line. */
export const isShort = ({ value }: Entry) => value.length <= 5

const lines = (leaves: readonly Entry[]) => {
  const sorted = leaves.toSorted((a, b) => a.value.length - b.value.length)
  const short = sorted.filter(isShort)
  const pairs = short.flatMap((_, index) => (index % 2 ? [] : [short.slice(index, index + 2)]))
  return [...pairs, ...sorted.slice(short.length).map(leaf => [leaf])]
}

const sectionsWith = (text: string): Section[] =>
  PositionCategoryTable.all.flatMap(({ key, value, children }) => {
    const found = children.filter(leaf => leaf.value.includes(text))
    return found.length ? [{ key, value, lines: lines(found) }] : []
  })

/** Position category of the last job, or of the wished one. */
export class PositionForm {
  @observableRef accessor position: Entry | undefined
  @observableRef accessor section: Entry | undefined
  /** Last search text. */
  @observable accessor searched = ''
  private text = ''
  private top = 0
  /** True after scrolling to a section by its name, until the user scrolls. */
  private isLed = false
  readonly isWish: boolean

  constructor({ currentStep, userData }: StepProps) {
    this.isWish = currentStep === '13'
    const { companyPosition, companyPositionSection, hopePosition, hopePositionSection } = userData
    this.position = this.isWish ? hopePosition : companyPosition
    this.section = (this.isWish ? hopePositionSection : companyPositionSection) ?? this.sections[0]
  }

  get valid() {
    return this.position !== undefined
  }
  get answers() {
    const { position, section = null } = this
    return this.isWish
      ? { hopePosition: position, hopePositionSection: section }
      : { companyPosition: position, companyPositionSection: section }
  }

  @computed get sections() {
    return sectionsWith(this.searched)
  }
  /** Scroll offset of each section. */
  @computed get offsets() {
    let end = 0
    return this.sections.map(({ lines }) => {
      const start = end
      end += HEADING + lines.length * LINE
      return start
    })
  }
  /** Scroll offset that shows the selected entry below the line before it. */
  get choiceOffset() {
    for (const [at, { lines }] of this.sections.entries()) {
      const line = lines.findIndex(leaves => leaves.some(({ key }) => key === this.position?.key))
      if (line >= 0) return (this.offsets[at] ?? 0) + Math.max(0, HEADING + (line - 1) * LINE)
    }
    return 0
  }

  /** Called with the list's scroll offset. */
  onScroll = (y: number) => {
    // Browsers repeat the end of a scroll, maybe after an entry has been selected.
    if (y === this.top) return
    this.top = y
    if (this.isLed) {
      this.isLed = false
      return
    }
    const section = this.sections[this.offsets.findLastIndex(start => start <= y + 1)]
    if (section && section.key !== this.section?.key) this.section = section
  }

  onChoose = (position: Entry, section: Entry) => {
    this.position = position
    this.section = section
  }

  /** Scroll offset for a section; the last ones cannot reach the top. */
  leadTo = (at: number) => {
    this.section = this.sections[at]
    this.isLed = true
    return this.offsets[at] ?? 0
  }

  onChangeText = (text: string) => {
    this.text = text
  }

  onSearch = () => {
    if (this.text === this.searched) return
    this.searched = this.text
    if (this.text) this.position = undefined
    this.section = this.sections[0]
  }
}
