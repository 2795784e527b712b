import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { ReviewResumeError } from '#/components/ReviewResumeError/ReviewResumeError'
import { Color, Font } from '#/core/theme'
import type { ResumeReviewCheck } from '#contract'

const FAILED = '2'

interface Props {
  title: string
  /** Text beside the title. */
  side?: string
  /** Grey texts below the title. */
  facts: string[]
  reviewCheck?: readonly ResumeReviewCheck[]
  onPress?: () => void
  children?: ReactNode
}

/** A job, school or wish in a resume, with remarks of the review. */
export const ResumeEntry = ({ title, side, facts, reviewCheck = [], onPress, children }: Props) => (
  <View style={styles.entry}>
    <Press disabled={!onPress} onPress={onPress} style={styles.words}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {side ? <Text style={styles.side}>{side}</Text> : null}
        {onPress && <Icon name="right" size={18} color={Color.textGray} />}
      </View>
      <Text style={styles.facts}>{facts.filter(Boolean).join('  ')}</Text>
      {children}
    </Press>
    {reviewCheck
      .filter(({ checkType }) => checkType === FAILED)
      .map(({ note }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a note is its place
        <View key={index} style={index === 0 && styles.first}>
          <ReviewResumeError title={note?.title ?? ''} content={note?.content ?? ''} onPress={onPress} />
        </View>
      ))}
  </View>
)

const styles = StyleSheet.create({
  entry: { gap: 4, marginBottom: 20 },
  words: { gap: 4 },
  first: { marginTop: 12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { ...Font.font16, flex: 1, color: Color.textDark },
  side: { ...Font.font14, color: Color.primary },
  facts: { ...Font.font13, color: Color.textGray },
})
