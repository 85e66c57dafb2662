import {use} from 'react';

const never = new Promise<never>(() => {});
// Marked as React marks what it has awaited: it does not wait for it again.
const done = Object.assign(Promise.resolve(), {status: 'fulfilled' as const, value: undefined});

/** Keeps the nearest suspense boundary on its fallback while the condition holds; draws nothing. */
export const SuspendingElement = ({condition}: {condition: boolean}): null => {
  use(condition ? never : done);
  return null;
};
