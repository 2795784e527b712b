import type { ViewProps } from 'react-native'

interface Adjusted {
  /** What it is for. */
  label?: string
  at: number
  /** All that can be chosen, in words. */
  texts: readonly string[]
  /** How far each key goes. */
  keys: { [key: string]: number }
  disabled?: boolean
  step: (by: number) => void
}

/** What is turned or pulled, for screen readers and keyboards. */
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
