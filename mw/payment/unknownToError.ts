/**
 * Returns an error unchanged, ignoring `message`, and wraps any other value in a new one that
 * keeps it as `cause`.
 */
export const unknownToError = (value: unknown, message?: string): globalThis.Error =>
  value instanceof globalThis.Error ? value : new globalThis.Error(message ?? String(value), {cause: value});
