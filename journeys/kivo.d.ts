/** What the app offers by hand in a browser. Journeys reach it inside `page.evaluate`. */
declare const kivo: typeof import('../app/shell/consoleTools.web.ts').consoleTools
