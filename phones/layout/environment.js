const Environment = require('../../jest.environment')
const enums = require('yoga-layout/load')

/** Jest environment for layout tests: Jest cannot import Yoga, which is an ES module. */
module.exports = class extends Environment {
  constructor(...given) {
    super(...given)
    this.global.boxes = new WeakMap()
  }
  async setup() {
    await super.setup()
    this.global.yoga = { ...enums, default: await enums.loadYoga() }
  }
}
