import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { WorksTag } from '#/components/WorksTag/WorksTag'
import type { ItExperienceTexts } from '#/core/itcase/resumeTexts'
import { i } from '#/core/ServiceHub'
import { Color, Font } from '#/core/theme'
import { BasicInfoRow } from './BasicInfoRow'

type Project = ItExperienceTexts['projects'][number]

interface HeadProps {
  text: string
  period: string
  isProject?: boolean
  onPress?: () => void
}

const Head = ({ text, period, isProject, onPress }: HeadProps) => (
  <Press disabled={!onPress} onPress={onPress} style={styles.head}>
    {isProject && <View style={styles.dot} />}
    <Text numberOfLines={1} style={isProject ? styles.project : styles.company}>
      {text}
    </Text>
    <Text style={styles.period}>{period}</Text>
    {onPress && <Icon name="right" size={16} color={Color.textGray} />}
  </Press>
)

const ProjectLines = ({ project, onPress }: { project: Project; onPress?: () => void }) => (
  <View style={styles.lines}>
    <Head isProject text={project.caseName} period={project.period} onPress={onPress} />
    {project.caseDetail ? <Text style={styles.detail}>{project.caseDetail}</Text> : null}
    <BasicInfoRow title={i('役割')} content={project.role} width={56} />
    <BasicInfoRow title={i('分野')} content={project.businessField} width={56} />
    <BasicInfoRow title={i('工程')} content={project.workProject} width={56} />
    <WorksTag data={project.developEnvironment} />
  </View>
)

interface Props {
  jobs: readonly ItExperienceTexts[]
  /** Label of the button that shows all of them. */
  moreText: string
  onJobPress?: (at: number) => void
  onProjectPress?: (at: number, project: number) => void
}

/** An engineer's companies and projects. Until a press, only the first company and the name of the second are shown. */
export const ItJobs = ({ jobs, moreText, onJobPress, onProjectPress }: Props) => {
  const [isWhole, showWhole] = useState(false)
  const isFolded = !isWhole && jobs.length > 1
  return (
    <View style={styles.jobs}>
      {(isFolded ? jobs.slice(0, 2) : jobs).map(({ company, period, projects }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an entry is its place
        <View key={index} style={styles.job}>
          <Head text={company} period={period} onPress={onJobPress && (() => onJobPress(index))} />
          {!(isFolded && index) &&
            projects.map((project, place) => (
              <ProjectLines
                // biome-ignore lint/suspicious/noArrayIndexKey: an entry is its place
                key={place}
                project={project}
                onPress={onProjectPress && (() => onProjectPress(index, place))}
              />
            ))}
        </View>
      ))}
      {isFolded && (
        <Press onPress={() => showWhole(true)} style={styles.more}>
          <Icon name="down" size={16} color={Color.primary} />
          <Text style={styles.moreText}>{moreText}</Text>
        </Press>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  jobs: { gap: 16 },
  job: { gap: 12 },
  lines: { gap: 6 },
  head: { minHeight: 24, flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: Color.primary },
  company: { ...Font.font15, ...Font.fontBold, flex: 1, color: Color.textDark },
  project: { ...Font.font14, flex: 1, color: Color.textDark },
  period: { ...Font.font12, color: Color.textGray },
  detail: { ...Font.font13, color: Color.text },
  more: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
  moreText: { ...Font.font14, color: Color.primary },
})
