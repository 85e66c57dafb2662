import {useSyncExternalStore} from 'react';
import {useDisposableCallback, useFunction, useLazyValue} from '@/foundation/hooks';
import type {AsyncReducer} from './AsyncReducer';
import {Store} from './Store';

/** A store for the life of the component. React's own reducers may run twice, and these start requests. */
export function useAsyncReducer<State, Action, Environment>(
  initialState: State,
  reducer: AsyncReducer<State, Action, Environment>,
  environment: Environment,
): [state: State, dispatch: (action: Action) => void] {
  const store = useLazyValue(() => new Store(initialState, reducer, environment));
  const subscribe = useFunction((redraw: () => void) => {
    store.on('stateChange', redraw);
    return () => store.off('stateChange', redraw);
  });
  const state = useSyncExternalStore(subscribe, () => store.state);
  return [state, useDisposableCallback((action: Action) => store.dispatch(action))];
}
