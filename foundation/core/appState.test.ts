/*
 * Leads ApplicationState through leaving and returning with a host whose changes the test sends
 * itself. Two promises settled by hand decide when the step before each return ends, so the test
 * can leave again while that step is still running.
 */
import {expect, it, vi} from 'vitest';
import {createPromise} from './async';
import {ApplicationState, ZelvoAppStateEventType} from './appState';

const makeState = () => {
  let send: (state: string) => void = () => {};
  const addEventListener = (_: 'change', listener: (state: string) => void) => {
    send = listener;
    return {remove: () => {}};
  };
  return {
    appState: new ApplicationState({currentState: 'active', addEventListener}),
    send: (state: string) => send(state),
  };
};

it('counts as active again only after the step before it, and not when left meanwhile', async () => {
  const {appState, send} = makeState();
  const first = createPromise<void>();
  const second = createPromise<void>();
  // The first return waits for first, a later one for second.
  const beforeAppActive = vi.fn(() => second.promise).mockReturnValueOnce(first.promise);
  appState.initialize({beforeAppActive});
  const changes: string[] = [];
  const subscription = appState.addEventListener(ZelvoAppStateEventType.Change, state => changes.push(state));

  send('background');
  send('active');
  expect([appState.currentState, changes]).toEqual(['background', ['background']]);
  send('background');
  // This step ends after the application was left again, so its return must not be announced.
  first.resolve();
  await first.promise;
  send('active');
  vi.spyOn(console, 'warn').mockReturnValue();
  // A failed step still lets the application count as active.
  second.reject(new TypeError('no network'));
  await vi.waitFor(() => expect(appState.currentState).toBe('active'));
  expect(changes).toEqual(['background', 'active']);
  subscription.remove();
  send('background');
  expect(changes).toHaveLength(2);
});
