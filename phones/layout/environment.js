const NativeEnvironment = require('jest-expo/src/preset/nativeEnvironment')
const enums = require('yoga-layout/load')

/** For tests that lay out what the app draws. Jest's own modules cannot load Yoga, which is an ES module. */
module.exports = class extends NativeEnvironment {
  constructor(...given) {
    super(...given)
    this.global.boxes = new WeakMap()
  }
  async setup() {
    await super.setup()
    this.global.yoga = { ...enums, default: await enums.loadYoga() }
  }
}
