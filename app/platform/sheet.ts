type Sheet = (options: string[]) => Promise<number>

/** The system's action sheet, whose last option cancels; undefined if the app has to render its own. */
export const systemSheet: Sheet | undefined = undefined
