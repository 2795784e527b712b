import { View } from 'react-native'
import { Page } from '#/components/Page/Page'
import { PagingList } from '#/components/PagingList/PagingList'
import { PartnerTalentRow } from '#/components/PartnerTalents/PartnerTalentRow'
import { partnerTalent } from '#/components/PartnerTalents/partnerTalent'
import { i, nav, net } from '#/core/ServiceHub'
import { listModel } from '#/core/screen/ListModel'
import { screen } from '#/core/screen/screen'
import { CompanyCard } from '../shared/CompanyCard'
import type { TalentOwner } from '../shared/ShownTalent'

export interface HisTalentsParams {
  bossInfo: TalentOwner
}

class HisTalentsModel {
  readonly bossInfo: TalentOwner

  constructor({ bossInfo }: HisTalentsParams) {
    this.bossInfo = bossInfo
  }

  readonly list = listModel({
    limit: 12,
    fetch: ({ skip, limit }) => {
      const condition = { boss: this.bossInfo.id, status: 0, nowTime: 'now' } as const
      return net.get('/api/itTalent/list', { condition, limit, skip }, false)
    },
    row: async item => ({ ...(await partnerTalent(item)), owner: undefined }),
  })
}

/** The engineers whom one recruiter offers to partners. */
export const HisTalents = screen({
  name: 'HisTalents',
  page: '応募人材',
  model: HisTalentsModel,
  draw: ({ model }: { model: HisTalentsModel; params: HisTalentsParams }) => {
    const { name, position, companyName, companyLogo, companyStatus } = model.bossInfo
    return (
      <Page title={i('応募人材')}>
        <CompanyCard
          logo={companyLogo}
          name={name}
          words={companyName && [position, companyName].filter(Boolean).join(' • ')}
          certified={companyStatus === '1'}
        />
        <View style={{ flex: 1 }}>
          <PagingList
            model={model.list}
            nothing="データがありません"
            renderItem={({ item }) => (
              <PartnerTalentRow talent={item} onPress={() => nav.go('itTalentDetail', { id: item.id })} />
            )}
          />
        </View>
      </Page>
    )
  },
})
