import type { AppModel } from './AppModel'
import type { UserRecord } from './UserRecord'

export const save = async (app: AppModel, { user }: { user?: UserRecord; csrftoken?: string; cookie?: string }) => {
  if (user) app.user = user
}
