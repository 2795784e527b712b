import { localTableData } from '#/core/local/LocalTableData'
import { net } from '#/core/net/NetClient'
import { state } from '#/core/state/AppState'

const own = () => ({ condition: { user: state.user._id } })
const device = () => ({ condition: { deviceId: state.user.deviceId } })

/** What a seeker looks for, and where hourly jobs shall lie: on the server for who is registered, else on the device. */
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
