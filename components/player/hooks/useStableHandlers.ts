import {useFunction, useLazyValue} from '@/foundation/hooks';

type Handlers<Name extends string> = Record<Name, (argument: never) => unknown>;

/** A record that stays the same, of functions that call those of the latest render. Its names must not change. */
export function useStableHandlers<Given extends Handlers<keyof Given & string>>(handlers: Given): Given {
  const getLatest = useFunction(() => handlers);
  return useLazyValue(() => {
    const stable = {...handlers};
    for (const name in handlers)
      Object.assign(stable, {[name]: (argument: never) => getLatest()[name](argument)});
    return stable;
  });
}
