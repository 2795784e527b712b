import { i, j } from '#/core/ServiceHub'
import type { JobKind } from '#contract'

/** Titles of the blocks. */
const chinese = () => ({
  page: i('热门职位'),
  hot: i('热门职位'),
  companies: i('热门企业'),
  month: i('本月名企'),
  newest: i('最新上线'),
  services: i('更多服务'),
  /** Labels beside a title, and below the last row. */
  more: i('更多'),
  all: i('查看更多'),
})
const japanese = (): ReturnType<typeof chinese> => ({
  page: i('IT案件'),
  hot: j('推荐职位'),
  companies: i('お薦めの企業'),
  month: i('今月のお薦め'),
  newest: i('最新の掲載'),
  services: i('他のサービス'),
  more: i('さらに表示'),
  all: i('さらに表示'),
})

/** Texts for each kind of work; `list` is the title of the full list. */
export const sections = {
  employee: { type: '0', list: '热门社員', words: chinese },
  arbeit: { type: '1', list: '热门時給', words: chinese },
  itcase: { type: '2', list: 'お薦め案件', words: japanese },
} as const satisfies { [Kind in JobKind]: object }
