import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Text } from 'react-native'
import { NoticeStrip } from '#/components/NoticeStrip/NoticeStrip'
import { Color } from '#/core/theme'
import { fraudNotice } from './fraudNotice'

/** Warns of fraud until it is closed. What it says has a way to the customer service in it. */
export const FraudBar = observer(({ children }: { children: ReactNode }) =>
  fraudNotice.isShown ? <NoticeStrip onClose={fraudNotice.close}>{children}</NoticeStrip> : null,
)

export const FraudLink = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Text accessibilityRole="link" style={{ color: Color.primary }} onPress={onPress}>
    {text}
  </Text>
)
