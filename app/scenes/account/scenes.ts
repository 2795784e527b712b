import type { PendingScene, Scene, SceneTable } from '#/core/router/scene'

export interface AccountScenes {
  main: Scene
  account: PendingScene
  signIn: PendingScene
  signUp: PendingScene
  sms: PendingScene
  password: PendingScene
  region: PendingScene
  webview: PendingScene
  qrScanner: PendingScene
  card: PendingScene
  cardV2: PendingScene
  basicInformation: PendingScene
  person: PendingScene
  versionError: PendingScene
  itBasicInformation: PendingScene
}

export const accountScenes: SceneTable<AccountScenes> = {
  main: { load: async () => (await import('./Main/Main')).Main, first: 'main' },
  account: { first: 'account' },
  signIn: { first: 'signIn' },
  signUp: {},
  sms: {},
  password: {},
  region: {},
  webview: {},
  qrScanner: {},
  card: {},
  cardV2: { first: 'cardV2' },
  basicInformation: { first: 'basicInformation' },
  person: { first: 'person' },
  versionError: { first: 'versionError' },
  itBasicInformation: {},
}
