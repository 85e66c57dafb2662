import {useState} from 'react';
import {useFunction, useLazyValue} from '@/foundation/hooks';
import type {FocusOptions, FocusParentHandle} from './FocusParent';

/** The `onReady` for a focus parent and the way to move the focus into it; what is asked too early is kept. */
export const useFocusParent = (): [
  onReady: (parent: FocusParentHandle) => void,
  focus: (options?: FocusOptions) => void,
  isReady: boolean,
] => {
  const [isReady, setReady] = useState(false);
  const state = useLazyValue<{parent?: FocusParentHandle; pending?: {options: FocusOptions | undefined}}>(
    () => ({}),
  );
  const onReady = useFunction((parent: FocusParentHandle) => {
    state.parent = parent;
    setReady(true);
    const {pending} = state;
    delete state.pending;
    if (pending) parent.focus(pending.options);
  });
  const focus = useFunction((options?: FocusOptions) => {
    if (state.parent) state.parent.focus(options);
    else state.pending = {options};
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
