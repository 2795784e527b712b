import { registerRootComponent } from 'expo'
import { configure } from 'mobx'
import { AppRegistry } from 'react-native'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { loadFonts } from '#/platform/fonts'
import { phone } from '#/platform/phone'
import { splash } from '#/platform/splash'
import { AppRoot } from './AppRoot'
import { ActionSheet } from './feedback/ActionSheet'
import { ConfirmDialog } from './feedback/ConfirmDialog'
import { LoadingOverlay } from './feedback/LoadingOverlay'
import { Toasts } from './feedback/Toast'

// Models change their state between one reply and the next; a change need not be wrapped to be seen.
configure({ enforceActions: 'never' })

const App = () => (
  <SafeAreaProvider>
    <AppRoot />
    <Toasts />
    <LoadingOverlay />
    <ConfirmDialog />
    <ActionSheet />
  </SafeAreaProvider>
)

splash.show()
phone.stayLight()
void loadFonts()
registerRootComponent(App)
// The phone's host starts the app by this name; a build without one starts what the line above registers.
AppRegistry.registerComponent('kivo', () => App)
