/** What the app offers by hand in a browser. Journeys reach it inside `page.evaluate`. */
declare const kivo: {
  im: typeof import('../app/core/im/ImClient.ts').im
  logout: typeof import('../app/core/tool/index.ts').logout
  UserBehaviorLog: typeof import('../app/core/behavior/UserBehaviorLog.ts').UserBehaviorLog
  /** What the phone's host would tell the app. */
  raise(event: string, payload?: object): void
  /** Puts a file on the device; answers its path. */
  file(name: string, content: string): string
}
