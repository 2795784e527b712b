import { CameraView } from 'expo-camera'
import { StyleSheet } from 'react-native'

/** Camera preview that fills its container. `onRead` is called repeatedly while a QR code is visible. */
export const Scanner = ({ onRead }: { onRead: (text: string) => void }) => (
  <CameraView
    style={StyleSheet.absoluteFill}
    barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
    onBarcodeScanned={({ data }) => onRead(data)}
  />
)
