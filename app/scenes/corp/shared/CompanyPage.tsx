import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, Text } from 'react-native'
import { NetError } from '#/components/NetError/NetError'
import { Page } from '#/components/Page/Page'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { CompanyScreen } from './CompanyScreen'
import { type Company, ownCompany } from './OwnCompany'

interface Props extends Omit<ComponentProps<typeof Page>, 'children'> {
  model: CompanyScreen
  children: (company: Company) => ReactNode
}

const Missing = observer(({ model: { arrival, load } }: Pick<Props, 'model'>) => {
  if (arrival.refusal) return <Text style={styles.refusal}>{i(arrival.refusal)}</Text>
  return arrival.hasFailed ? <NetError onReload={load} /> : null
})

/** A page about the own company, or another try to load it. */
export const CompanyPage = observer(({ model, children, foot, ...page }: Props) => {
  const { record } = ownCompany
  return (
    <Page {...page} foot={record && foot}>
      {record ? children(record) : <Missing model={model} />}
    </Page>
  )
})

const styles = StyleSheet.create({
  refusal: { ...Font.font15, marginTop: 160, textAlign: 'center', color: Color.textGray },
})
