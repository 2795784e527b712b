import { StatusBar } from 'expo-status-bar'
import { Text, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Icon } from '#/components/Icon/Icon'
import { Press } from '#/components/Press/Press'
import { i } from '#/core/ServiceHub'
import { screen } from '#/core/screen/screen'
import { Color } from '#/core/theme'
import { Scanner } from '#/platform/scanner'
import { QRScannerModel } from './QRScannerModel'
import { styles } from './QRScannerStyles'

const Marker = () => (
  <View style={styles.over}>
    <View style={styles.shade} />
    <View style={styles.marker}>
      {[styles.topLeft, styles.topRight, styles.bottomLeft, styles.bottomRight].map((corner, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the four corners never change
        <View key={index} style={corner} />
      ))}
    </View>
  </View>
)

const Words = ({ onClose }: { onClose: () => void }) => {
  const { top, bottom } = useSafeAreaInsets()
  return (
    <>
      <Press accessibilityLabel={i('关闭')} onPress={onClose} style={[styles.close, { top: top + 8 }]}>
        <Icon name="close" size={28} color={Color.line} />
      </Press>
      <Text style={[styles.hint, { bottom: bottom + 60 }]}>{i('候補者のQRコードをスキャンしてください')}</Text>
    </>
  )
}

export const QRScanner = screen({
  name: 'QRScanner',
  page: '扫一扫',
  model: QRScannerModel,
  draw: ({ model }) => (
    <View style={styles.screen}>
      <StatusBar style="light" />
      <Scanner onRead={model.onRead} />
      <Marker />
      <Words onClose={model.onBackPress} />
    </View>
  ),
})
