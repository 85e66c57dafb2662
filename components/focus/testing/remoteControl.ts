import {act, type ReactNode} from 'react';
import {createRoot} from 'react-dom/client';

Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: true});

/** Sends the key as a browser does: to the element that has the focus. */
export const press = (key: string): void =>
  act(() => {
    for (const type of ['keydown', 'keyup'])
      (document.activeElement ?? document.body).dispatchEvent(
        new KeyboardEvent(type, {key, bubbles: true, cancelable: true}),
      );
  });

export const getFocusedID = (): string | undefined =>
  document.activeElement?.getAttribute('data-testid') ?? undefined;

/** Lets pending timers and repairs of the focus come to their end. */
export const settle = (milliseconds = 0): Promise<void> =>
  act(() => new Promise<void>(resolve => void setTimeout(resolve, milliseconds)));

export const mount = async (content: ReactNode) => {
  const host = document.createElement('div');
  document.body.append(host);
  const root = createRoot(host);
  const render = async (next: ReactNode) => {
    act(() => root.render(next));
    await settle();
  };
  await render(content);
  return {
    host,
    render,
    unmount: async () => {
      act(() => root.unmount());
      host.remove();
      await settle();
    },
  };
};
