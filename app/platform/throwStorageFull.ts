/** Throws a readable error when the storage quota is exceeded: the system's own message is not for users. */
export const throwStorageFull = (cause: unknown): never => {
  throw new Error('无法保存到手机，请清理存储空间后重试', { cause })
}
