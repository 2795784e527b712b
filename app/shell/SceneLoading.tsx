import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { Spinner } from '#/core/feedback/Spinner'
import { Color } from '#/core/theme'

/** Delay of the spinner. */
const SPINNER_DELAY_MS = 500

/** Placeholder while a screen's code loads: immediate on phones, maybe slow in browsers. */
export const SceneLoading = ({ delayMs = SPINNER_DELAY_MS }: { delayMs?: number }) => {
  const [isLong, setLong] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setLong(true), delayMs)
    return () => clearTimeout(timer)
  }, [delayMs])
  return (
    <View style={{ flex: 1, justifyContent: 'center', backgroundColor: Color.white }}>
      {isLong && <Spinner size="large" testID="waiting" />}
    </View>
  )
}
