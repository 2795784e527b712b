type Sheet = (options: string[]) => Promise<number>

/** The system's own list of choices, the last of which cancels; where there is none the app draws it. */
export const systemSheet: Sheet | undefined = undefined
