/** The local service also serves this page. */
export const localService = globalThis.location?.origin ?? 'http://127.0.0.1:4000'
