import type { ReactNode } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { i } from '#/core/ServiceHub'
import { Color, usePageSize } from '#/core/theme'
import { focusTrapProps } from '#/platform/focusOrder'
import { Pressable } from '#/platform/pressable'
import { usePresence } from '../shared/usePresence'

interface Props {
  /** Label for screen readers. */
  label: string
  isOpen: boolean
  onClose: () => void
  children: ReactNode
}

/** Width of the backdrop at its left; a tap there closes it. */
const FREE = 150

/** Panel that slides in from the right over a dimmed screen. */
export const SideBar = ({ label, isOpen, onClose, children }: Props) => {
  const { width } = usePageSize()
  const [shown, isThere] = usePresence(isOpen, 200)
  if (!isThere) return null
  const opacity = shown.interpolate({ inputRange: [0, 1], outputRange: [0, 0.55] })
  const translateX = shown.interpolate({ inputRange: [0, 1], outputRange: [width - FREE, 0] })
  return (
    <View {...focusTrapProps} aria-label={label} style={StyleSheet.absoluteFill}>
      <Animated.View style={[styles.mask, { opacity }]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={i('关闭')}
          tabIndex={-1}
          onPress={onClose}
          style={styles.touch}
        />
      </Animated.View>
      <Animated.View style={[styles.bar, { transform: [{ translateX }] }]}>{children}</Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  mask: { ...StyleSheet.absoluteFill, backgroundColor: Color.textBlack },
  touch: { flex: 1 },
  bar: { position: 'absolute', top: 0, right: 0, bottom: 0, left: FREE, backgroundColor: Color.white },
})
