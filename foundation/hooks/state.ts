import {useRef, useState, type Dispatch, type SetStateAction} from 'react';
import {shallowEqual} from '@/foundation/core/functions';
import {useLazyEffect} from './effects';
import {useLazyValue} from './identity';
import {useFunction} from './useFunction';

export const applyUpdate = <T>(update: SetStateAction<T>, current: T): T =>
  update instanceof Function ? update(current) : update;

export const useToggle = (
  initial?: unknown,
): [boolean, {on: () => void; off: () => void; toggle: () => void}] => {
  const [value, setValue] = useState(Boolean(initial));
  const switches = useLazyValue(() => ({
    on: () => setValue(true),
    off: () => setValue(false),
    toggle: () => setValue(current => !current),
  }));
  return [value, switches];
};

/** Can be switched once; after `clear` once more. */
export const useOneTimeToggle = (
  initial: unknown = false,
): [boolean, {toggle: () => void; clear: () => void}] => {
  const [value, setValue] = useState(Boolean(initial));
  const toggled = useRef(false);
  const switches = useLazyValue(() => ({
    toggle: () => {
      if (toggled.current) return;
      toggled.current = true;
      setValue(current => !current);
    },
    clear: () => {
      toggled.current = false;
    },
  }));
  return [value, switches];
};

/** State of the component's own that lasts until the prop behind it changes. */
export const usePropsDependentState = <T>(value: T): [T, Dispatch<SetStateAction<T>>] => {
  const [state, setState] = useState(() => value);
  useLazyEffect(() => setState(() => value), [value]);
  return [state, setState];
};

/**
 * State that is adapted as soon as what it depends on changes. It remembers for what it was made: React may forget what
 * is set while drawing, and then it is adapted once more.
 */
export const useAdaptedState = <T, Ground>(
  ground: Ground,
  initial: T | (() => T),
  adapt: (value: T, lastGround: Ground) => T,
): [T, Dispatch<SetStateAction<T>>] => {
  const [held, setHeld] = useState(() => ({
    ground,
    value: initial instanceof Function ? initial() : initial,
  }));
  const follow = (last: typeof held): typeof held =>
    Object.is(last.ground, ground) ? last : {ground, value: adapt(last.value, last.ground)};
  const current = follow(held);
  if (current !== held) setHeld(current);
  const set = useFunction((update: SetStateAction<T>) =>
    setHeld(last => {
      const known = follow(last);
      const value = applyUpdate(update, known.value);
      return Object.is(value, known.value) ? known : {ground, value};
    }),
  );
  return [current.value, set];
};

/** Setting an equal value, compared one level deep, renders nothing. */
export const useShallowComparedState = <T>(initial: T | (() => T)): [T, Dispatch<SetStateAction<T>>] => {
  const [state, setState] = useState(initial);
  const setIfChanged = useFunction((update: SetStateAction<T>) =>
    setState(current => {
      const next = applyUpdate(update, current);
      return shallowEqual(current, next) ? current : next;
    }),
  );
  return [state, setIfChanged];
};
