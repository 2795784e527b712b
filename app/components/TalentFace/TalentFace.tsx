import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Portrait } from '#/components/Portrait/Portrait'
import type { itcase } from '#/core/ServiceHub'
import { Color, Font, usePageSize } from '#/core/theme'
import { IconFact, IconFacts } from './IconFact'
import { shortLevel } from './shortLevel'

type Texts = Awaited<ReturnType<typeof itcase.talentTexts>>

interface Props {
  talent: Partial<Texts> & { name: string; avatar?: string; sex?: string; idNumber?: string }
  /** Content before the name. */
  mark?: ReactNode
  /** Content after the name. */
  badges?: ReactNode
  /** Layout for a card that is narrower than the screen. */
  isNarrow?: boolean
}

/** Summary of an IT talent for lists and cards, from the texts of `itcase.talentTexts`. */
export const TalentFace = ({ talent, mark, badges, isNarrow }: Props) => {
  const isShort = usePageSize().width < 390 || isNarrow
  const person = [talent.nationality, talent.age, talent.idNumber && `ID : ${talent.idNumber}`].filter(Boolean)
  return (
    <View style={styles.face}>
      <View style={styles.top}>
        <View style={styles.who}>
          <View style={styles.title}>
            {mark}
            <Text style={styles.name} numberOfLines={1}>
              {talent.name}
            </Text>
            {badges}
          </View>
          {person.length > 0 && (
            <Text style={styles.text} numberOfLines={1}>
              {person.join('  |  ')}
            </Text>
          )}
        </View>
        <Portrait id={talent.avatar} size={46} sex={talent.sex} />
      </View>
      <IconFacts>
        <IconFact icon="skill" text={talent.projectLanguage} />
      </IconFacts>
      <IconFacts>
        <IconFact icon="language" text={isShort ? shortLevel(talent.japanese ?? '') : talent.japanese} />
        <IconFact icon="calendar" text={talent.startWorkMonth} />
        <IconFact icon="japan" text={talent.yearsInJapan} />
        <IconFact icon="period" text={talent.experience} />
      </IconFacts>
    </View>
  )
}

const styles = StyleSheet.create({
  face: { gap: 8 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  who: { flex: 1, minWidth: 0, gap: 4 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...Font.font16, ...Font.fontBold, flexShrink: 1, color: Color.textDark },
  text: { ...Font.font13, color: Color.textLight, flexShrink: 1 },
})
