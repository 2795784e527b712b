declare module 'react-dom' {
  /** Renders the changes of state that the callback makes before it returns. */
  export const flushSync: (change: () => void) => void
}
