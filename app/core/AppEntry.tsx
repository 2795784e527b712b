import { registerRootComponent } from 'expo'
import { configure } from 'mobx'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { loadFonts } from '#/platform/fonts'
import { AppRoot } from './AppRoot'
import { ActionSheet } from './feedback/ActionSheet'
import { ConfirmDialog } from './feedback/ConfirmDialog'
import { LoadingOverlay } from './feedback/LoadingOverlay'
import { Toasts } from './feedback/Toast'

// Models change their state between one reply and the next; a change need not be wrapped to be seen.
configure({ enforceActions: 'never' })

void loadFonts()
registerRootComponent(() => (
  <SafeAreaProvider>
    <AppRoot />
    <Toasts />
    <LoadingOverlay />
    <ConfirmDialog />
    <ActionSheet />
  </SafeAreaProvider>
))
