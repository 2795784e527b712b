import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactNode } from 'react'
import { LoadPlaceholder } from '#/components/DetailFrame/LoadPlaceholder'
import { Page } from '#/components/Page/Page'
import type { CompanyScreen } from './CompanyScreen'
import { type Company, ownCompany } from './OwnCompany'

interface Props extends Omit<ComponentProps<typeof Page>, 'children'> {
  model: CompanyScreen
  children: (company: Company) => ReactNode
}

/** A page about the user's company, or an error with a retry. */
export const CompanyPage = observer(({ model, children, foot, ...page }: Props) => {
  const { record } = ownCompany
  return (
    <Page {...page} foot={record && foot}>
      {record ? children(record) : <LoadPlaceholder arrival={model.arrival} onReload={model.load} />}
    </Page>
  )
})
