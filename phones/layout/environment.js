const NativeEnvironment = require('jest-expo/src/preset/nativeEnvironment')
const enums = require('yoga-layout/load')

/** Jest's own modules cannot load Yoga, which is an ES module. */
module.exports = class extends NativeEnvironment {
  async setup() {
    await super.setup()
    this.global.yoga = { ...enums, default: await enums.loadYoga() }
    this.global.boxes = new WeakMap()
  }
}
