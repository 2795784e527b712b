import { postAndForget } from '#/core/net/postAndForget'
import { state } from '#/core/state/AppState'

const viewer = () => ({ user: state.user._id, company: state.user.card?.company })

/** Reports views of positions and candidates to the server. */
export const ViewHistory = {
  viewPosition: (id: string) => ViewHistory.addPosition(id, 'view'),
  addPosition(position: string, type: string) {
    void postAndForget('/api/positionLog/add', { data: { ...viewer(), position, source: 'APP', type } })
  },
  viewCandidate: (id: string, kind: string) => ViewHistory.addCandidate(id, 'view', kind),
  addCandidate(candidate: string, type: string, kind: string) {
    void postAndForget('/api/candidateLog/add', { data: { ...viewer(), candidate, kind, source: 'APP', type } })
  },
}
