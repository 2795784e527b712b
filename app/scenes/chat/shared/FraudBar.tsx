import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useState } from 'react'
import { Keyboard, Text } from 'react-native'
import { NoticeStrip } from '#/components/NoticeStrip/NoticeStrip'
import { Color, usePageSize } from '#/core/theme'
import { fraudNotice } from './fraudNotice'

/** Minimum height of the window: below it the notice would hide the messages. */
const LEAST = 380

/** Height of the window above the keyboard. In browsers the window itself shrinks. */
const useRoom = () => {
  const { height } = usePageSize()
  const [keyboard, setKeyboard] = useState(0)
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => setKeyboard(endCoordinates.height)),
      Keyboard.addListener('keyboardDidHide', () => setKeyboard(0)),
    ]
    return () => {
      for (const subscription of subscriptions) subscription.remove()
    }
  }, [])
  return height - keyboard
}

/** Fraud warning with a link to the customer service; shown until it is closed. */
export const FraudBar = observer(({ children }: { children: ReactNode }) => {
  const isLow = useRoom() < LEAST
  return fraudNotice.isShown && !isLow ? <NoticeStrip onClose={fraudNotice.close}>{children}</NoticeStrip> : null
})

export const FraudLink = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Text accessibilityRole="link" style={{ color: Color.primary }} onPress={onPress}>
    {text}
  </Text>
)
