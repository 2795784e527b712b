import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { Spinner } from '#/core/feedback/Spinner'
import { Color } from '#/core/theme'

/** What comes sooner needs no spinner. */
const SPINNER_DELAY_MS = 500

/** Until a screen is there. On a phone it is at once; a browser may have to fetch it over a slow line. */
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
