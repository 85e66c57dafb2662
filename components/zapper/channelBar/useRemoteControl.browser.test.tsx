/*
 * Presses digit keys under fake timers and watches a mocked tune, covering the pause, the lock
 * during tuning and the ways to abandon an entry. The last cases check findNearestChannel by
 * itself.
 */
import {NavigationContext} from '@react-navigation/native';
import {act} from 'react';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {focusedNavigation} from '@/components/epg/testing/focusedNavigation';
import {press} from '@/components/kit/focus/testing/remoteControl';
import {PortalManager} from '@/components/kit/portals';
import {createVoidPromise} from '@/foundation/core/async';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {installMw} from '@/testing/installMw';
import {findNearestChannel} from './findNearestChannel';
import {useRemoteControl} from './useRemoteControl';

const tune = vi.fn((_number: number) => Promise.resolve());
/**
 * The highest number, 120, allows three digits. The focused navigation and the portal manager
 * supply what the hook asks about focus and modals.
 */
const render = () =>
  renderHook(() => useRemoteControl({channels: [{lcn: 1}, {lcn: 120}], tune}), undefined, {
    wrap: children => (
      <NavigationContext value={focusedNavigation}>
        <PortalManager>{children}</PortalManager>
      </NavigationContext>
    ),
  });
const type = (digits: string) => act(() => digits.split('').forEach(press));
const wait = (time: number) => act(() => vi.advanceTimersByTimeAsync(time));
let hook: ReturnType<typeof render>;

beforeEach(() => {
  // The hook listens to keys only while this flag is off.
  installMw({configuration: {oneChannelUIEnabled: false}});
  vi.useFakeTimers();
  tune.mockReset();
  hook = render();
});
afterEach(() => {
  hook.unmount();
  vi.useRealTimers();
});

// Leading zeros fall away when the digits become a number. In 1234 the fourth digit exceeds the
// limit of three and starts a new entry, which leaves 4.
it.each([
  ['007', 7],
  ['1234', 4],
])('takes %s as %d after a pause', async (digits, number) => {
  type(digits);
  await wait(2999);
  expect(tune).not.toHaveBeenCalled();
  await wait(1);
  expect([tune.mock.calls, hook.current.channelNumberString]).toEqual([[[number]], '']);
});

// The pending promise holds the lock, so 2 is dropped. The rejection clears the old 1, and 3
// begins afresh.
it('takes no digit while it tunes, and takes them again after a failure', async () => {
  const tuning = createVoidPromise();
  tune.mockReturnValueOnce(tuning.promise);
  type('1');
  act(hook.current.tuneImmediately);
  type('2');
  expect(hook.current.channelNumberString).toBe('1');
  tuning.reject(new TypeError('refused'));
  // Lets the rejection reach the hook before the next key.
  await wait(0);
  type('3');
  expect(hook.current.channelNumberString).toBe('3');
});

it.each(['cancelled', 'gone'])('tunes nothing once it is %s', async end => {
  type('1');
  if (end === 'gone') hook.unmount();
  else act(hook.current.cancelInput);
  await wait(3000);
  expect(tune).not.toHaveBeenCalled();
});

// 5 is two away from both 3 and 7, so the higher wins; 99 lies beyond both and takes 7.
it.each([
  [5, 7],
  [4, 3],
  [99, 7],
])('finds for the number %d the channel %d', (number, lcn) => {
  expect(findNearestChannel([{lcn: 3}, {lcn: 7}], number)).toEqual({lcn});
});
