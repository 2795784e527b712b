/** The local service also delivers this page. */
export const localService = globalThis.location?.origin ?? 'http://127.0.0.1:4000'
