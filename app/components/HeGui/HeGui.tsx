import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { Color, Font } from '#/core/theme'
import { type LegalPage, legalPages } from '#/core/tool'
import { Pressable } from '#/platform/pressable'

/** Extends the touch area: the line is lower than a finger. */
const around = { top: 6, bottom: 6 }

const Link = ({ text, page }: { text: string; page: LegalPage }) => (
  <Press accessibilityRole="link" hitSlop={around} onPress={() => legalPages.show(page)} style={styles.part}>
    <Text style={[styles.text, styles.link]}>{text}</Text>
  </Press>
)

/** The line with the consent to the terms. It is unchecked each time it appears. */
export const HeGui = ({ onAgreeHeGui }: { onAgreeHeGui?: (checked: boolean) => void }) => {
  const [checked, setChecked] = useState(false)
  const toggle = () => {
    setChecked(!checked)
    onAgreeHeGui?.(!checked)
  }
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={toggle} style={styles.line}>
      <Press
        accessibilityRole="checkbox"
        accessibilityLabel="我已阅读并同意 用户协议 和 隐私政策"
        aria-checked={checked}
        hitSlop={around}
        onPress={toggle}
        style={styles.part}
      >
        <Icon name="checkbox" filled={checked} size={20} color={checked ? Color.primary : Color.textGray} />
      </Press>
      <View style={styles.words}>
        <Text style={styles.text}>我已阅读并同意</Text>
        <Link text="用户协议" page="license_jp" />
        <Text style={styles.text}>和</Text>
        <Link text="隐私政策" page="privacy_cn" />
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 3, paddingVertical: 6 },
  part: { height: 32, justifyContent: 'center' },
  words: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4 },
  text: { ...Font.font16, color: Color.text },
  link: { color: Color.primary, textDecorationLine: 'underline', textDecorationColor: Color.primary },
})
