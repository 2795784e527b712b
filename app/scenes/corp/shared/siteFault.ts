import { CONST, i } from '#/core/ServiceHub'

/** What is wrong with the address of a company's web site; it may have none. */
export const siteFault = (site: string) =>
  site !== '' && !CONST.REG.SITE.test(site) && `${i('公司官网格式错误,例如:')}https://www.example.com`
