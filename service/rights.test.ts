import assert from 'node:assert/strict'
import { test } from 'node:test'
import { forAll, forPeople } from './api/index.ts'
import { atWork, seekerId } from './atWork.ts'
import { answerOf } from './router.ts'
import { Visitor } from './visitor.ts'

const world = atWork()
const changing = ['POST', 'PUT', 'DELETE', 'PATCH']

test('no verb gets past what is written by hand for a path', () => {
  const byHand = Object.entries({ ...forAll, ...forPeople })
  for (const [call] of byHand) {
    const path = call.split(' ')[1] ?? ''
    const known = byHand.filter(([other]) => other.endsWith(` ${path}`)).map(([, handle]) => handle as unknown)
    for (const verb of changing) assert.ok(known.includes(answerOf(verb, path).handle), `${verb} ${path}`)
  }
})

test('a company keeps its name and a person their address, whatever verb asks', async () => {
  const company = 'c00000000000000000000001'
  const newcomer = new Visitor(world.service)
  await newcomer.signIn('819000005911')
  await newcomer.post('/api/message/userUpdate', {
    ...{ id: '' },
    data: { card: { company, name: '佐藤健' }, email: '', setting: { identity: 'recruit' } },
  })
  await world.seeker.put('/api/user/update', { id: seekerId, data: { email: 'mine@kivo.example' } })
  for (const verb of changing) {
    const rename = await newcomer.ask(verb, '/api/company/update', { id: company, data: { name: '别的公司' } })
    assert.equal(rename.error?.message, '公司全称只能由创建者修改')
    const take = await newcomer.ask(verb, '/api/user/update', { data: { email: 'mine@kivo.example' } })
    assert.match(take.error?.message, /已被其他用户绑定/)
  }
})
