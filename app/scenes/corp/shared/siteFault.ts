import { CONST, i } from '#/core/ServiceHub'

/** Validates the URL of a company's web site, which is optional; returns the error message. */
export const siteFault = (site: string) =>
  site !== '' && !CONST.REG.SITE.test(site) && `${i('公司官网格式错误,例如:')}https://www.example.com`
