/** Most libraries want an address where the device's files go by their paths. */
export const fileUri = (path: string) => (path.startsWith('/') ? `file://${path}` : path)
