import {useDisposableState, useEffectOnce} from '@/foundation/hooks';

/** Loads the text of a CMS page once; empty until then, and where there is none. */
export function useUXMTextPageMessage(load: () => Promise<string | null | undefined>) {
  const [state, setState] = useDisposableState({message: '', loading: true});
  useEffectOnce(() => {
    const finish = (message?: string | null) => setState({message: message || '', loading: false});
    load().then(finish, () => finish());
  });
  return state;
}
