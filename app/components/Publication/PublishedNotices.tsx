import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i, j } from '#/core/ServiceHub'
import { Color, Font, usePageSize } from '#/core/theme'
import type { Publication } from './Publication'

const RefreshButton = observer(({ published }: { published: Publication }) => {
  const { polishNumber, onRefreshPress } = published
  const color = polishNumber ? Color.white : Color.textGray
  return (
    <Press
      isFinal
      disabled={!polishNumber}
      onPress={onRefreshPress}
      style={[styles.button, !polishNumber && styles.off]}
    >
      <Icon name="refresh" size={14} color={color} />
      <Text style={[styles.label, { color }]}>
        {polishNumber ? `${j('可刷新')}${polishNumber}${i('回')}` : i('刷新不可')}
      </Text>
    </Press>
  )
})

/** First delay before the page checks the result of the review; further ones are longer. */
const REVIEW_MS = 26_000
/** A timer that fires this late was suspended with the phone: the page reloads anyway. */
const LATE_MS = 2000

const useReview = ({ isInReview, reload }: Publication) => {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const askIn = (ms: number) => {
      const dueAt = Date.now() + ms
      timer = setTimeout(() => {
        if (Date.now() - dueAt < LATE_MS) reload?.()
        askIn(2 * ms)
      }, ms)
    }
    if (isInReview) askIn(REVIEW_MS)
    return () => clearTimeout(timer)
  }, [reload, isInReview])
}

interface Props {
  published: Publication
  /** Explains the benefit of a refresh. */
  refreshWords: string
}

/** The publisher's notices above a record: the offer to refresh it, or the reason for a rejection. */
export const PublishedNotices = observer(({ published, refreshWords }: Props) => {
  const { height } = usePageSize()
  useReview(published)
  const { status, note, isOpen, showToast } = published
  const [room, setRoom] = useState(0)
  if (isOpen && showToast) {
    return (
      <View onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)} style={styles.bar}>
        <Icon name="idea" size={18} color={ink} />
        <Text style={styles.words}>{i(refreshWords)}</Text>
        <RefreshButton published={published} />
      </View>
    )
  }
  // Keeps its height after a withdrawal, so that the text does not move.
  if (status !== '3') return <View style={{ height: room }} />
  return (
    <View style={[styles.bar, { maxHeight: height / 3 }]}>
      <Icon name="idea" size={18} color={ink} />
      <ScrollView style={styles.note}>
        <Text style={styles.words}>{i('審査NG原因：') + (note || i('無し'))}</Text>
      </ScrollView>
    </View>
  )
})

const ink = '#ff9933'
const styles = StyleSheet.create({
  bar: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 15,
    paddingVertical: 8,
    backgroundColor: '#fff2e1',
  },
  words: { ...Font.font13, color: ink, flex: 1 },
  note: { flexGrow: 0, flexShrink: 1, maxHeight: 140 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    minHeight: 30,
    paddingHorizontal: 12,
    borderRadius: 15,
    backgroundColor: Color.primary,
  },
  off: { backgroundColor: Color.line },
  label: Font.font13,
})
