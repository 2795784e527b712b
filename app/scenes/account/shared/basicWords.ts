import { i } from '#/data/I18n'

interface Field {
  label: string
  /** Placeholder. */
  hint: string
  /** Message if it is missing. */
  missing: string
}

export interface BasicWords {
  name: Field
  sex: Field
  email: Field
  years: Field
  /** Messages for invalid and for too precise years. */
  yearsRange: string
  yearsDecimals: string
  birth: Field
  language: Field
}

const field = (label: string, hint: string, missing: string): Field => ({
  label: i(label),
  hint: i(hint),
  missing: i(missing),
})

export const chinese: BasicWords = {
  name: field('姓名', '建议使用中文名，系统会加密显示给他人', '请填写姓名'),
  sex: field('性别', '', '请选择性别'),
  email: field('Email', '请填写Email', '请填写Email'),
  years: field('来日年数', '请填写来日年数(例:3.5)', '请填写来日年数'),
  yearsRange: i('来日年数请输入0至100之间的数值'),
  yearsDecimals: '来日年数请最多保留一位小数',
  birth: field('出生日期', '请选择出生日期', '请选择出生日期'),
  language: field('语言能力', '请选择语言能力', '请选择语言能力'),
}

export const japanese: BasicWords = {
  name: field('氏名', '名前は漢字を入力してください', '氏名を入力してください'),
  sex: field('性别', '', '性别を選んでください'),
  email: field('メール', 'Emailを入力してください', 'Emailを入力してください'),
  years: field('来日年数', '来日年数を入力してください', '来日年数を入力してください'),
  yearsRange: i('来日年数は0から100までの数値を入力してください'),
  yearsDecimals: '来日年数の小数は１桁以内で入力してください',
  birth: field('生年月日', '生年月日を選んでください', '生年月日を選んでください'),
  language: field('言語能力', '言語能力を選んでください', '言語能力を選んでください'),
}
