import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useState } from 'react'
import { Keyboard, Text, useWindowDimensions } from 'react-native'
import { NoticeStrip } from '#/components/NoticeStrip/NoticeStrip'
import { Color } from '#/core/theme'
import { fraudNotice } from './fraudNotice'

/** Where less is left of the window, whoever writes would not see what they answer to. */
const LEAST = 380

/** What a keyboard leaves of the window. In a browser the window itself shrinks. */
const useRoom = () => {
  const { height } = useWindowDimensions()
  const [keyboard, setKeyboard] = useState(0)
  useEffect(() => {
    const heard = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => setKeyboard(endCoordinates.height)),
      Keyboard.addListener('keyboardDidHide', () => setKeyboard(0)),
    ]
    return () => {
      for (const one of heard) one.remove()
    }
  }, [])
  return height - keyboard
}

/** Warns of fraud until it is closed. What it says has a way to the customer service in it. */
export const FraudBar = observer(({ children }: { children: ReactNode }) => {
  const isLow = useRoom() < LEAST
  return fraudNotice.isShown && !isLow ? <NoticeStrip onClose={fraudNotice.close}>{children}</NoticeStrip> : null
})

export const FraudLink = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Text accessibilityRole="link" style={{ color: Color.primary }} onPress={onPress}>
    {text}
  </Text>
)
