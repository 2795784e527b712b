import type { Scene, SceneTable } from '#/core/router/scene'
import type { CodeKind } from '#contract'
import type { BasicInformationParams } from './BasicInformation/BasicInformationModel'
import { Main } from './Main/Main'
import type { ScanResult } from './QRScanner/scanResult'
import type { BasicParams } from './shared/BasicForm'
import type { CardParams } from './shared/CardForm'
import type { WebViewParams } from './WebView/WebViewParams'

interface SignInParams {
  reset?: boolean
  /** Hides the back button. */
  lock?: boolean
}

/** Sign-in and sign-up, basic information, and web pages. */
export interface AccountScenes {
  main: Scene
  account: Scene<SignInParams, object>
  signIn: Scene<SignInParams, object>
  signUp: Scene<SignInParams & { kind?: string }, object>
  sms: Scene<{ phone: string; mod: CodeKind; sendEmail?: string }>
  password: Scene
  /** Picker for a country calling code, without "+". */
  region: Scene<{ localCode?: string }, { region: string }>
  webview: Scene<WebViewParams>
  qrScanner: Scene<object, ScanResult>
  card: Scene<CardParams, { name: string; photo: string }>
  cardV2: Scene
  basicInformation: Scene<BasicInformationParams, object>
  person: Scene
  versionError: Scene
  itBasicInformation: Scene<BasicParams, object>
}

export const accountScenes: SceneTable<AccountScenes> = {
  // Bundled with the start: it is the first screen of new users.
  main: { load: async () => Main, first: 'main' },
  account: { load: async () => (await import('./Account/Account')).Account, first: 'account' },
  signIn: { load: async () => (await import('./SignIn/SignIn')).SignIn, first: 'signIn' },
  signUp: { load: async () => (await import('./SignUp/SignUp')).SignUp },
  sms: { load: async () => (await import('./SMS/SMS')).SMS },
  password: { load: async () => (await import('./Password/Password')).Password },
  region: { load: async () => (await import('./Region/Region')).Region },
  webview: { load: async () => (await import('./WebView/WebView')).WebView },
  qrScanner: { load: async () => (await import('./QRScanner/QRScanner')).QRScanner },
  card: { load: async () => (await import('./Card/Card')).Card },
  cardV2: { load: async () => (await import('./CardV2/CardV2')).CardV2, first: 'cardV2' },
  basicInformation: {
    load: async () => (await import('./BasicInformation/BasicInformation')).BasicInformation,
    first: 'basicInformation',
  },
  person: { load: async () => (await import('./Person/StartV2')).StartV2, first: 'person' },
  versionError: { load: async () => (await import('./VersionError/VersionError')).VersionError, first: 'versionError' },
  itBasicInformation: {
    language: 'ja',
    load: async () => (await import('./ItBasicInformation/ItBasicInformation')).ItBasicInformation,
  },
}
