import type { ViewProps } from 'react-native'

interface Adjusted {
  /** Label for screen readers. */
  label?: string
  at: number
  /** Texts of all values. */
  texts: readonly string[]
  /** Steps by key. */
  keys: { [key: string]: number }
  disabled?: boolean
  step: (by: number) => void
}

/** Props that make a wheel or slider usable with screen readers and keyboards. */
export const adjustable = ({ label, at, texts, keys, disabled = false, step }: Adjusted): ViewProps => {
  const steps: Adjusted['keys'] = { ...keys, decrement: -1, increment: 1 }
  return {
    accessible: true,
    focusable: !disabled,
    accessibilityRole: 'adjustable',
    accessibilityLabel: label,
    'aria-valuemin': 0,
    'aria-valuemax': texts.length - 1,
    'aria-valuenow': Math.max(at, 0),
    'aria-valuetext': texts[at],
    'aria-disabled': disabled,
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }) => step(steps[nativeEvent.actionName] ?? 0),
    onKeyDown: event => {
      const by = steps['key' in event ? String(event.key) : event.nativeEvent.key]
      if (!by) return
      event.preventDefault()
      step(by)
    },
  }
}
