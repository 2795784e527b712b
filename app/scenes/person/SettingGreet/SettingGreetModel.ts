import { observableRef } from 'mobx'
import { readMine } from '#/core/actions/readMine'
import { saveMe } from '#/core/actions/saveMe'
import { error, i, nav, net, toast } from '#/core/ServiceHub'
import { listModel } from '#/core/screen/ListModel'
import { appModel } from '#/core/store/AppModel'
import { oneAtATime, SavedSwitch } from '#/core/tool'
import type { GreetChoice, Identity } from '#contract'

/** Which greeting goes out by itself when a conversation begins, in one identity. */
export class SettingGreetModel {
  readonly mod: Identity
  private readonly field: 'greetC' | 'greetB'
  @observableRef accessor greet: GreetChoice
  readonly automatic: SavedSwitch
  readonly events = { reloadGreet: () => void this.list.refresh() }
  private readonly once = oneAtATime()

  constructor({ mod }: { mod: Identity }) {
    this.mod = mod
    this.field = mod === 'jobhunt' ? 'greetC' : 'greetB'
    this.greet = appModel.user[this.field] ?? { isOpen: false, key: '' }
    this.automatic = new SavedSwitch(
      {
        save: async isOpen => {
          await this.read()
          await this.save({ ...this.greet, isOpen })
          this.tellWhen()
        },
      },
      this.greet.isOpen,
    )
  }

  async open() {
    try {
      await this.read()
      this.automatic.isOn = this.greet.isOpen
    } catch (failure) {
      await error.perform(failure)
    }
  }

  private async read() {
    this.greet = (await readMine(this.field)) ?? this.greet
  }

  readonly list = listModel({
    limit: 30,
    fetch: page => {
      const condition = { type: this.mod, createBy: appModel.user._id ?? '', visible: true }
      return net.get('/api/greet/list', { condition, select: 'content,visible', ...page }, false)
    },
    row: ({ _id: id, content: value, visible }) => ({ id, value, visible }),
  })

  private async save(greet: GreetChoice) {
    const { field } = this
    await saveMe({ [field]: greet }, { ask: (id, data) => net.post('/api/user/update', { id, data }) })
    this.greet = greet
  }

  private tellWhen() {
    // Without a greeting nothing goes out.
    if (!this.greet.key) return
    toast.confirm(i('提示'), i('您的打招呼语已修改成功，将在下次打招呼时自动生效。'), [i('确定')])
  }

  onGreetSelect = (key: string) =>
    this.once(async () => {
      if (!this.automatic.isOn) return
      await this.save({ isOpen: true, key })
      this.tellWhen()
    })

  onAddPress = () => nav.go('addGreet', { greetData: this.list.items, mod: this.mod })

  onRemovePress = (key: string) =>
    this.once(async () => {
      await net.remove('/api/greet/remove', { id: key })
      this.list.remove(key)
      if (key !== this.greet.key) return
      await this.save({ isOpen: false, key: '' })
      this.automatic.isOn = false
    })
}
