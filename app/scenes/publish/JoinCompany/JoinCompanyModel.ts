import { router } from '#/core/router/router'
import { i } from '#/core/ServiceHub'
import { ask } from '#/core/tool'
import type { FoundCompany } from '#contract'
import { type CompanySeeker, isBlocking } from '../CompanyName/CompanyNameModel'
import { takeToCard } from '../shared/createCompany'

export type JoinOrBlockParams = CompanySeeker & { data: FoundCompany }

export class JoinCompanyModel {
  private readonly params: JoinOrBlockParams

  constructor(params: JoinOrBlockParams) {
    this.params = params
  }

  onJoinCompanyPress = async () => {
    const { params } = this
    const { _id, name } = params.data
    if (isBlocking(params)) {
      if (!(await ask(i('如果您屏蔽了该公司，则该公司的Boss将看不到您的个人信息。')))) return
      void params.shieldCompanyModel.addShiledComp(_id)
      router.backTo('shieldCompany')
    } else if (
      await ask(i('请核实加入当前公司是否正确\n ※若操作错误，账号将会被冻结\n ※需注销后重新创建公司或加入公司'))
    ) {
      takeToCard(params.cardModel, _id, name)
    }
  }
}
