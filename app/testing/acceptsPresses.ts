import { screen, waitFor } from '@testing-library/react-native'
import { logPressOnNew } from '#/core/feedback/NewContent'

const isNew = ({ props }: { props: { onStartShouldSetResponder?: unknown } }) =>
  props.onStartShouldSetResponder === logPressOnNew

/** Waits until no content is so new that it drops presses. */
export const acceptsPresses = () => waitFor(() => expect(screen.container.queryAll(isNew)).toHaveLength(0))
