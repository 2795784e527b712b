import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Button } from '#/components/Button/Button'
import { LoadPlaceholder } from '#/components/DetailFrame/LoadPlaceholder'
import { FormPage } from '#/components/FormPage/FormPage'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { type LegalPage, legalPages } from '#/core/tool'
import type { PublishForm } from './PublishForm'

interface Foot {
  save: string
  submit: string
  /** Terms of a submission: three parts of a sentence, the second of which is the link. */
  terms: { text: [string, string, string]; page: LegalPage }
}
interface Props extends Foot {
  model: PublishForm
  title?: string
  children: ReactNode
}

/** Footer of the IT side's forms; `begin` names the submitted item. */
export const itFoot = (begin: string): Foot => ({
  save: i('保存'),
  submit: i('提出'),
  terms: {
    text: [
      i(begin),
      i('『KivoSorel利用規約』'),
      i('に同意することと見なします。規約に違反した場合、アカウントが凍結される可能性がございます。'),
    ],
    page: 'license_jp',
  },
})

/** A form with its terms and two buttons that stay visible. */
export const PublishPage = observer(({ model, title, save, submit, terms, children }: Props) => {
  const { arrival, isResting, onSavePress } = model
  const buttons = arrival.isThere && (
    <>
      <Button light text={save} disabled={isResting} onPress={() => onSavePress('1')} style={styles.save} />
      <Button text={submit} disabled={isResting} onPress={() => onSavePress('4')} style={styles.submit} />
    </>
  )
  const [before, link, after] = terms.text
  return (
    <FormPage title={title} foot={buttons}>
      {arrival.isThere ? (
        <View style={isResting && styles.resting}>
          {children}
          <Text style={styles.terms}>
            {before}
            <Text accessibilityRole="link" onPress={() => legalPages.show(terms.page)} style={styles.link}>
              {link}
            </Text>
            {after}
          </Text>
        </View>
      ) : (
        <LoadPlaceholder arrival={arrival} onReload={model.fetch} />
      )}
    </FormPage>
  )
})

const styles = StyleSheet.create({
  save: { flex: 1 },
  submit: { flex: 2 },
  resting: { pointerEvents: 'none' },
  terms: { ...Font.font12, paddingHorizontal: 20, paddingVertical: 14, color: Color.textGray },
  link: { color: Color.primary },
})
