import { CameraView } from 'expo-camera'
import { StyleSheet } from 'react-native'

/** What the camera sees, over the whole place that it is given. `onRead` hears a QR code as long as it is in view. */
export const Scanner = ({ onRead }: { onRead: (text: string) => void }) => (
  <CameraView
    style={StyleSheet.absoluteFill}
    barcodeScannerSettings={{ barcodeTypes: ['qr'] }}
    onBarcodeScanned={({ data }) => onRead(data)}
  />
)
