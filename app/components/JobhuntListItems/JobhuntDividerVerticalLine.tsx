import { View } from 'react-native'

/** Parts short texts on one line. */
export const JobhuntDividerVerticalLine = () => (
  <View style={{ width: 1, height: 13, marginHorizontal: 10, backgroundColor: '#505050' }} />
)
