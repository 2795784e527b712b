import { toast } from '#/core/ServiceHub'

/** The app's own word before the system asks for a permission. */
export const explain = (reason: string) =>
  new Promise<boolean>(answer => toast.confirm('提示', reason, ['拒绝', '开启'], at => answer(at === 1)))
