import { Log } from './Log'

type Method<This, Args extends unknown[], Result> = (this: This, ...args: Args) => Result

/** Finds the class that defines a method, for an object that may belong to a subclass. */
const ownerOf = (self: object, name: string | symbol) => {
  let found = Object.getPrototypeOf(self)
  while (found && !Object.hasOwn(found, name)) found = Object.getPrototypeOf(found)
  return (found ?? self).constructor.name
}

const before =
  <This extends object, Args extends unknown[], Result>(
    on: boolean,
    line: (self: This, name: string | symbol, args: Args) => string,
  ) =>
  (method: Method<This, Args, Result>, context: ClassMethodDecoratorContext<This>): Method<This, Args, Result> =>
    on
      ? function (...args) {
          Log.debug(line(this, context.name, args))
          return method.apply(this, args)
        }
      : method

/** Logs each call as Class#method. */
export const operationLog = <This extends object, Args extends unknown[], Result>(on = true) =>
  before<This, Args, Result>(on, (self, name) => `${ownerOf(self, name)}#${String(name)}`)

/** Logs a request by its name and path; other first arguments are omitted, as they may contain credentials. */
export const apiLog = <This extends object, Args extends unknown[], Result>(on = true) =>
  before<This, Args, Result>(on, (_, name, [first]) =>
    [String(name).toUpperCase(), ...(typeof first === 'string' ? [first] : [])].join(' '),
  )
