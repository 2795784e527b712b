import { StyleSheet, Text, View } from 'react-native'
import { Color, Font } from '#/core/theme'
import { type Step, stages, steps } from '../steps'

/** Progress bar. Hidden in the first stage, and on the list of positions, which needs the space. */
export const CRegisterProgressBar = ({ step }: { step: Step }) => {
  const reached = stages.indexOf(steps[step][0])
  if (reached === 0 || step === '8') return null
  return (
    <View
      accessible
      role="img"
      aria-label={`${stages[reached]} ${reached + 1}/${stages.length}`}
      style={styles.content}
    >
      <View style={styles.bar}>
        <View style={[styles.filled, { width: `${((reached + 1) * 100) / stages.length}%` }]} />
      </View>
      <View style={styles.labels}>
        {stages.map((stage, index) => (
          <Text key={stage} style={[styles.label, index <= reached && styles.active]}>
            {stage}
          </Text>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 25, paddingTop: 10 },
  bar: { height: 5, borderRadius: 3, overflow: 'hidden', backgroundColor: Color.CRegister.greyLight },
  filled: { height: 5, borderRadius: 3, backgroundColor: Color.primary },
  labels: { flexDirection: 'row', justifyContent: 'space-around', paddingTop: 4 },
  label: { ...Font.font11, color: Color.textGray },
  active: { color: Color.CRegister.text },
})
