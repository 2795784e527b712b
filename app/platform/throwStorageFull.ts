/** Why a device takes nothing more, it tells in words that are not for people. */
export const throwStorageFull = (cause: unknown): never => {
  throw new Error('无法保存到手机，请清理存储空间后重试', { cause })
}
