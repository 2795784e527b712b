const NativeEnvironment = require('jest-expo/src/preset/nativeEnvironment')

/**
 * Jest environment of all tests. Ends the timers that a test file leaves behind: they would keep its app in memory, and
 * run it during later files of the same process.
 */
module.exports = class extends NativeEnvironment {
  #timers = new Map()
  #isOver = false

  async setup() {
    await super.setup()
    for (const kind of ['Timeout', 'Interval', 'Immediate']) {
      const { [`set${kind}`]: start, [`clear${kind}`]: clear } = globalThis
      this.global[`set${kind}`] = (work, ...given) => {
        if (this.#isOver) return
        const run = (...values) => {
          if (kind !== 'Interval') this.#timers.delete(timer)
          work(...values)
        }
        const timer = start(run, ...given)
        this.#timers.set(timer, clear)
        return timer
      }
      this.global[`clear${kind}`] = timer => {
        this.#timers.delete(timer)
        clear(timer)
      }
    }
    /** Returns a function that ends all timers started since. */
    this.global.watchTimers = () => {
      const earlier = new Set(this.#timers.keys())
      return () => this.#end(earlier)
    }
  }

  async teardown() {
    this.#isOver = true
    this.#end()
    await super.teardown()
  }

  #end(except = new Set()) {
    for (const [timer, clear] of this.#timers) {
      if (except.has(timer)) continue
      clear(timer)
      this.#timers.delete(timer)
    }
  }
}
