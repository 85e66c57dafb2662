import {use} from 'react';

const never = new Promise<never>(() => {});

/** Keeps the nearest suspense boundary on its fallback while the condition holds; draws nothing. */
export const SuspendingElement = ({condition}: {condition: boolean}): null => {
  if (condition) use(never);
  return null;
};
