import { localTableData } from '#/core/local/LocalTableData'
import { net } from '#/core/net/NetClient'
import { state } from '#/core/state/AppState'

const own = () => ({ condition: { user: state.user._id } })
const device = () => ({ condition: { deviceId: state.user.deviceId } })

/** A seeker's job wishes and subscribed lines: from the server for users, from the device for guests. */
export const jobPreferences = {
  wish: () => (state.user.phone ? net.get('/api/hope/get', own(), false) : localTableData.get('hope', device())),
  subscription: () =>
    state.user.phone ? net.get('/api/chanel/get', own(), false) : localTableData.get('chanel', device()),

  async wishes() {
    if (!state.user.phone) return localTableData.list('hope')
    return (await net.get('/api/hope/list', { ...own(), select: 'position,place,industry' }, false)).items
  },
  async subscriptions() {
    if (!state.user.phone) return localTableData.list('chanel')
    return (await net.get('/api/chanel/list', own(), false)).items
  },
}
