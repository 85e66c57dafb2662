const isPlain = (value: object): boolean => {
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

const cloneDeep = <T>(value: T): T => {
  if (Array.isArray(value)) return value.map(cloneDeep) as T;
  if (typeof value !== 'object' || value === null) return value;
  if (!isPlain(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, cloneDeep(member)])) as T;
};

/**
 * A copy of the same class with the same operations; plain records and lists in it are copied deeply,
 * instances of classes are shared.
 */
export const clone = <T>(value: T): T => {
  if (value instanceof Date) return new Date(value) as T;
  if (typeof value !== 'object' || value === null || Array.isArray(value) || isPlain(value))
    return cloneDeep(value);
  const copy: unknown = Object.create(Object.getPrototypeOf(value) as object);
  const members = Object.getOwnPropertyDescriptors(value);
  for (const member of Object.values(members)) {
    if ('value' in member) member.value = cloneDeep<unknown>(member.value);
  }
  return Object.defineProperties(copy, members) as T;
};

/** Equal key by key, one level deep. */
export const shallowEqual = (a: unknown, b: unknown): boolean => {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false;
  const keys = Object.keys(a);
  return (
    keys.length === Object.keys(b).length &&
    keys.every(key => Object.hasOwn(b, key) && Object.is(Reflect.get(a, key), Reflect.get(b, key)))
  );
};

/** "name=value" of the named members, for texts about an object. */
export const formatProps = <T extends object>(object: T, ...names: (keyof T & string)[]): string =>
  names.map(name => `${name}=${String(object[name])}`).join(', ');
