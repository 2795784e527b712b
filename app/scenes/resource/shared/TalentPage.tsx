import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { DetailFrame } from '#/components/DetailFrame/DetailFrame'
import { Portrait } from '#/components/Portrait/Portrait'
import { NumberedTexts, TitledLine } from '#/components/TitledLine/TitledLine'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import type { ShownTalent } from './ShownTalent'
import { type TalentKey, talentFields } from './talentFields'

const Chips = ({ texts }: { texts: readonly string[] }) => (
  <View style={styles.chips}>
    {texts.map((text, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: two may say the same
      <Text key={index} style={styles.chip}>
        {text}
      </Text>
    ))}
  </View>
)

const Head = observer(({ model: { talent, person } }: { model: ShownTalent }) => (
  <View style={styles.head}>
    <View style={styles.who}>
      <Text style={styles.name}>{talent?.name}</Text>
      <Text style={styles.person}>{[person.nationality, person.age].filter(Boolean).join('  |  ')}</Text>
    </View>
    <Portrait id={talent?.avatar} size={60} sex={talent?.sex} />
  </View>
))

const Lines = observer(({ model: { words } }: { model: ShownTalent }) =>
  (Object.keys(talentFields) as TalentKey[])
    .filter(key => words?.[key]?.length)
    .map((key, index) => {
      const said = words?.[key] ?? ''
      return (
        <TitledLine key={key} title={i(talentFields[key].label)} width={94} shaded={index % 2 === 1}>
          {typeof said === 'string' ? (
            said
          ) : key === 'qualification' ? (
            <Chips texts={said} />
          ) : (
            <NumberedTexts texts={said} />
          )}
        </TitledLine>
      )
    }),
)

interface Props extends Omit<ComponentProps<typeof DetailFrame>, 'arrival' | 'onReload' | 'renew' | 'children'> {
  model: ShownTalent
  /** Content below the lines. */
  children?: ReactNode
}

/** All data of an engineer. */
export const TalentPage = observer(({ model, children, ...frame }: Props) => (
  <DetailFrame arrival={model.arrival} onReload={model.fetch} renew={model.renew} {...frame}>
    <Head model={model} />
    <Lines model={model} />
    {children}
  </DetailFrame>
))

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Color.line,
  },
  who: { flex: 1, gap: 6 },
  name: { ...Font.font22, ...Font.fontBold, color: Color.textDark },
  person: { ...Font.font14, color: Color.textLight },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    ...Font.font13,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 3,
    overflow: 'hidden',
    color: Color.primary,
    backgroundColor: Color.primaryLight,
  },
})
