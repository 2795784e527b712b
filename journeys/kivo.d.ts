/** Debugging tools of the app, available within `page.evaluate`. */
declare const kivo: typeof import('../app/shell/consoleTools.web.ts').consoleTools
