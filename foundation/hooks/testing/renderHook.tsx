import {act, StrictMode, type ReactNode} from 'react';
import {createRoot} from 'react-dom/client';

Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: true});

type Options = {strict?: boolean; wrap?: (children: ReactNode) => ReactNode};

/** For tests: a component of its own that does nothing but call the hook. */
export const renderHook = <Props, Result>(
  useHook: (props: Props) => Result,
  initialProps: NoInfer<Props>,
  {strict = false, wrap = children => children}: Options = {},
) => {
  const root = createRoot(document.createElement('div'));
  const results: Result[] = [];
  const Host = ({props}: {props: Props}) => {
    results.push(useHook(props));
    return null;
  };
  const rerender = (props: Props) => {
    const element = wrap(<Host props={props} />);
    act(() => root.render(strict ? <StrictMode>{element}</StrictMode> : element));
  };
  rerender(initialProps);
  return {
    /** What the hook answered in the latest render. */
    get current(): Result {
      const latest = results[results.length - 1];
      if (results.length === 0) throw new TypeError('Not rendered');
      return latest as Result;
    },
    get renders(): number {
      return results.length;
    },
    rerender,
    unmount: () => act(() => root.unmount()),
  };
};

/** React may show, hide and show a component again: hooks must stand both. */
export const modes = [
  {mode: 'plain', strict: false},
  {mode: 'strict mode', strict: true},
];
