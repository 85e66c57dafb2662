type Part<T> = T extends (...args: never[]) => unknown
  ? T
  : T extends readonly unknown[]
    ? T
    : T extends object
      ? {[K in keyof T]?: Part<T[K]> | undefined}
      : T;

const isPlain = (value: unknown): value is Record<PropertyKey, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

// What a test framework or the runtime itself asks of any object; absent on a stand-in without complaint.
const probes = new Set<PropertyKey>([
  'then',
  'toJSON',
  'asymmetricMatch',
  'nodeType',
  'tagName',
  '$$typeof',
  'constructor',
]);

/** A typed stand-in that holds only the given members and names the one that was missing when it is read. */
export function fake<T>(members: Part<T>, name = 'fake'): T {
  const wrapped = new Map<unknown, unknown>();
  const proxy: unknown = new Proxy(members as object, {
    get(target, key, receiver) {
      if (!(key in target)) {
        if (typeof key === 'symbol' || probes.has(key)) return undefined;
        throw new TypeError(`${name}.${key} is not part of this stand-in`);
      }
      const value: unknown = Reflect.get(target, key, receiver);
      if (!isPlain(value)) return value;
      if (!wrapped.has(value)) wrapped.set(value, fake(value, `${name}.${String(key)}`));
      return wrapped.get(value);
    },
  });
  return proxy as T;
}
