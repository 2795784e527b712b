import { View } from 'react-native'

/** Divider between short texts on a line. */
export const JobhuntDividerVerticalLine = ({ room = 10, color = '#505050' }) => (
  <View style={{ width: 1, height: 13, marginHorizontal: room, backgroundColor: color }} />
)
