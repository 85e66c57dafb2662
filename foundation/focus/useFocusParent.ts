import {useRef, useState} from 'react';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import type {FocusOptions, FocusParentHandle} from './FocusParent';

/** The `onReady` for a focus parent and the way to move the focus into it; what is asked too early is kept. */
export const useFocusParent = (): [
  onReady: (parent: FocusParentHandle) => void,
  focus: (options?: FocusOptions) => void,
  isReady: boolean,
] => {
  const [isReady, setReady] = useState(false);
  const handle = useRef<FocusParentHandle | undefined>(undefined);
  const pending = useRef<{options: FocusOptions | undefined} | undefined>(undefined);
  const onReady = useFunction((parent: FocusParentHandle) => {
    handle.current = parent;
    setReady(true);
    const asked = pending.current;
    pending.current = undefined;
    if (asked) parent.focus(asked.options);
  });
  const focus = useFunction((options?: FocusOptions) => {
    if (handle.current) handle.current.focus(options);
    else pending.current = {options};
  });
  return [onReady, focus, isReady];
};

/** The same for a row of focus parents, each known by its index. */
export const useFocusParents = (): [
  register: (index: number, parent: FocusParentHandle) => void,
  focus: (index: number) => void,
] => {
  const parents = useLazyValue(() => new Map<number, FocusParentHandle>());
  const register = useFunction((index: number, parent: FocusParentHandle) => void parents.set(index, parent));
  const focus = useFunction((index: number) => parents.get(index)?.focus());
  return [register, focus];
};
