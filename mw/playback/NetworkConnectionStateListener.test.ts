/*
 * Tests the network listener with a fake network whose first reading is settled by hand and whose
 * handlers sit in a set, so that each test chooses the order of events.
 */
import {expect, it} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import type {NetworkState} from '@/platform/network';
import {NetworkConnectionStateListener} from './NetworkConnectionStateListener';

const setUp = () => {
  const reading = createPromise<NetworkState>();
  const handlers = new Set<(state: NetworkState) => void>();
  const listener = new NetworkConnectionStateListener({
    fetch: () => reading.promise,
    addEventListener: async handler => {
      handlers.add(handler);
      return () => void handlers.delete(handler);
    },
  });
  return {reading, handlers, listener};
};

/**
 * A connection that does not reach the internet has to count as offline.
 */
const offline = {isConnected: true, isInternetReachable: false};

it('waits for the first reading and follows the changes', async () => {
  const {reading, handlers, listener} = setUp();
  expect(await listener.isConnected()).toBe(true);
  listener.initialize();
  // Asked while the reading is still open, so this promise must wait and then give the value read,
  // not the default.
  const isConnected = listener.isConnected();
  reading.resolve(offline);
  expect(await isConnected).toBe(false);
  for (const handler of handlers) handler({isConnected: true, isInternetReachable: true});
  expect(await listener.isConnected()).toBe(true);
});

it('takes an unreadable network as connected', async () => {
  const {reading, listener} = setUp();
  listener.initialize();
  reading.reject('no');
  expect(await listener.isConnected()).toBe(true);
});

it('leaves no subscription behind, however early it ends', async () => {
  const {reading, handlers, listener} = setUp();
  listener.initialize();
  reading.resolve(offline);
  await reading.promise;
  listener.uninitialize();
  // The use ended while the subscription could still be under way. The timeout lets the waiting
  // promise steps finish before the handlers are counted.
  await new Promise(resolve => setTimeout(resolve));
  expect(handlers.size).toBe(0);
  expect(await listener.isConnected()).toBe(true);
});
