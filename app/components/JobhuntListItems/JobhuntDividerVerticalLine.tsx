import { View } from 'react-native'

/** Parts short texts on one line. */
export const JobhuntDividerVerticalLine = ({ room = 10, color = '#505050' }) => (
  <View style={{ width: 1, height: 13, marginHorizontal: room, backgroundColor: color }} />
)
