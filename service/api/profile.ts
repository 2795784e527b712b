import type { ForPeople } from '../handler.ts'

export const profileForPeople = {
  'GET /api/analyse/summary': (_, { store, me }) => {
    const deliveries = store.all('delivery', ({ createBy }) => createBy === me._id)
    const positionsOf = (type: 'delivery' | 'interview') =>
      new Set(deliveries.filter(delivery => delivery.type === type).flatMap(({ positions = [] }) => positions)).size
    const talks = store.all('message', ({ from }) => from === me._id)
    return {
      posts: positionsOf('delivery'),
      interview: positionsOf('interview'),
      marks: store.all('mark', ({ user, type }) => user === me._id && type === 'position').length,
      msgs: new Set(talks.flatMap(({ positions = [] }) => positions)).size,
      attachment: store.first('resume', ({ user }) => user === me._id)?.attach ?? [],
    }
  },
  'GET /api/user/getAppStoreUrl': () => ({ errMsg: '敬请期待', url: '' }),
} satisfies ForPeople
