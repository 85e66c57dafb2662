import {useEffect, type ReactNode} from 'react';
import {flushSync} from 'react-dom';
import {createRoot} from 'react-dom/client';

/** Sends the key as a browser does: to the element that has the focus. */
export const press = (key: string): void => {
  for (const type of ['keydown', 'keyup'])
    (document.activeElement ?? document.body).dispatchEvent(
      new KeyboardEvent(type, {key, bubbles: true, cancelable: true}),
    );
};

export const getFocusedID = (): string | undefined =>
  document.activeElement?.getAttribute('data-testid') ?? undefined;

/** Lets what has been drawn and the repairs of the focus come to their end. */
export const settle = (milliseconds = 20): Promise<void> =>
  new Promise(resolve => void setTimeout(resolve, milliseconds));

const Signal = ({onShown}: {onShown: () => void}) => {
  useEffect(onShown, [onShown]);
  return null;
};

/** Draws as the application does, in its own time; `update` draws at once. */
export const mount = async (content: ReactNode) => {
  Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: false});
  const host = document.createElement('div');
  document.body.append(host);
  const root = createRoot(host);
  const render = async (next: ReactNode) => {
    await new Promise<void>(resolve =>
      root.render(
        <>
          {next}
          <Signal onShown={() => resolve()} />
        </>,
      ),
    );
    await settle();
  };
  await render(content);
  return {
    host,
    render,
    update: async (next: ReactNode) => {
      flushSync(() => root.render(<>{next}</>));
      await Promise.resolve();
    },
    unmount: async () => {
      root.unmount();
      host.remove();
      await settle();
    },
  };
};
