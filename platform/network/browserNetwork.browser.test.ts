/*
 * Checks browserNetwork against a real window, faking only the online flag.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {browserNetwork} from './browserNetwork';

afterEach(() => vi.restoreAllMocks());

it('tells when the browser goes offline, until the listener is removed', async () => {
  expect(await browserNetwork.fetch()).toMatchObject({isConnected: true, isInternetReachable: true});
  const listener = vi.fn();
  const remove = await browserNetwork.addEventListener(listener);
  // The event carries no state: the listener reads the flag anew, so it has to change before the
  // dispatch.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  window.dispatchEvent(new Event('offline'));
  const offline = {isConnected: false, isInternetReachable: false, type: 'None'};
  expect(listener.mock.calls).toEqual([[offline]]);
  expect(await browserNetwork.refresh()).toEqual(offline);
  remove();
  // Must go unheard, leaving the count at one.
  window.dispatchEvent(new Event('offline'));
  expect(listener).toHaveBeenCalledOnce();
});
