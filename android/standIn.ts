const doNothing = () => {};

/** A native module that answers what it is given to, and does nothing for all else. */
export const standIn = (members: object = {}, constants: object = {}): object =>
  new Proxy(
    {getConstants: () => constants, ...constants, ...members},
    {
      get: (module, name) => (name in module || name === 'then' ? Reflect.get(module, name) : doNothing),
    },
  );
