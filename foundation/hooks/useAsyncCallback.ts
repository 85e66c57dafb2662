import {useState} from 'react';
import {createPromise} from '@/foundation/core/async';
import {useSafeAwait} from './disposal';
import {useFunction} from './useFunction';

interface ActionState {
  isLoading: boolean;
  error: unknown;
  isSuccess: boolean;
}

const idle: ActionState = {isLoading: false, error: undefined, isSuccess: false};

/**
 * Runs an action on demand and tells how it goes. The promise of `callback` is for what follows a success: it stays
 * pending after a failure, which is read from `error`, and once the component is gone.
 */
export function useAsyncCallback<Args extends unknown[], T>(action: (...args: Args) => Promise<T>) {
  const [state, setState] = useState(idle);
  const safeAwait = useSafeAwait();

  const callback = useFunction(async (...args: Args): Promise<T> => {
    setState({...idle, isLoading: true});
    try {
      const answer = await safeAwait(action(...args));
      setState({...idle, isSuccess: true});
      return answer;
    } catch (error) {
      setState({...idle, error});
      return createPromise<T>().promise;
    }
  });
  const resetState = useFunction(() => setState(idle));

  return {...state, callback, resetState};
}
