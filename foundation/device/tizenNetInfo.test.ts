/*
 * Drives the network service with a fake television API. The tests cover the translation of
 * connection codes, the connected default when the API cannot be used, and the events passed to a
 * listener.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {makeTizenNetInfo} from './tizenNetInfo';

const defaultState = {isConnected: true, isInternetReachable: true, type: 'Unknown'};
const ready = () => Promise.resolve();
const error = vi.spyOn(Log, 'error');

/**
 * Keeps the registered listener so that `change` can play a network event; 7 is the id expected
 * back on removal.
 */
const television = (type = 1) => {
  let notify: (state: number) => void = () => {};
  return {
    isConnectedToGateway: () => true,
    getActiveConnectionType: vi.fn(() => type),
    addNetworkStateChangeListener: (listener: (state: number) => void) => {
      notify = listener;
      return 7;
    },
    removeNetworkStateChangeListener: vi.fn(),
    change: (state: number) => notify(state),
  };
};

beforeEach(() => void error.mockReset().mockImplementation(() => {}));

describe('the network of a Tizen television', () => {
  // Code 4 lies past the end of the translation table and gives an undefined type, without any
  // error.
  it.each([
    [0, 'None'],
    [1, 'Wifi'],
    [2, 'Cellular'],
    [3, 'Ethernet'],
    [4, undefined],
  ])('of connection code %i is %s', async (code, type) => {
    const info = makeTizenNetInfo(ready, true, () => television(code));
    expect(await info.fetch()).toEqual({isConnected: true, isInternetReachable: true, type});
  });

  it.each([
    ['called on a platform other than Tizen', ready, false, television],
    ['deviceInfo initialization error', () => Promise.reject('broken'), true, television],
    ['webapis is not defined', ready, true, () => undefined],
  ])('is taken as connected: %s', async (reason, initialization, onTizen, find) => {
    const info = makeTizenNetInfo(initialization, onTizen, find);
    expect(await info.fetch()).toEqual(defaultState);
    expect(error.mock.lastCall?.[1]).toBe(`fetch: ${reason}`);
    // Calling the result at once shows that a failed registration still returns a function that
    // can be called.
    (await info.addEventListener(() => {}))();
    expect(error.mock.lastCall?.[1]).toBe(`addEventListener: ${reason}`);
  });

  it('tells of the gateway, and of nothing else', async () => {
    const network = television();
    const listener = vi.fn();
    const remove = await makeTizenNetInfo(ready, true, () => network).addEventListener(listener);
    // Code 1 is ignored, 5 reports a lost gateway and 4 a connected one. With the type lookup
    // broken, the next 4 still reaches the listener, as the default state; that makes three calls.
    [1, 5, 4].forEach(network.change);
    network.getActiveConnectionType.mockImplementation(() => {
      throw new globalThis.Error('broken');
    });
    network.change(4);
    expect(listener.mock.calls.flat()).toEqual([
      {isConnected: false, isInternetReachable: false, type: 'Wifi'},
      {isConnected: true, isInternetReachable: true, type: 'Wifi'},
      defaultState,
    ]);
    remove();
    expect(network.removeNetworkStateChangeListener).toHaveBeenCalledWith(7);
  });
});
