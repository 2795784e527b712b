import type { PictureName } from '#/components/Picture/Picture'
import { Color } from '#/core/theme'

interface Kind {
  picture: PictureName
  /** Label of the start button; `find` is the label in a list. */
  enter: string
  find: string
  colour: string
  ground: string
  press: 'onEmployeePress' | 'onArbeitPress' | 'onITCasePress'
}

/** The three kinds of work. */
export const kinds: readonly Kind[] = [
  {
    picture: 'jobEmployee',
    enter: '进入「社员」',
    find: '寻找社员工作',
    colour: Color.primary,
    ground: Color.primaryLight,
    press: 'onEmployeePress',
  },
  {
    picture: 'jobArbeit',
    enter: '进入「时给」',
    find: '寻找时给工作',
    colour: Color.orange,
    ground: Color.CRegister.yellowLight2,
    press: 'onArbeitPress',
  },
  {
    picture: 'jobItcase',
    enter: '进入「IT案件」',
    find: '寻找IT案件',
    colour: '#4f9fdb',
    ground: Color.blueLight,
    press: 'onITCasePress',
  },
]
