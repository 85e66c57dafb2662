/*
 * Checks which visibility request the registry follows, judged by the calls that reach a fake chat
 * widget.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {LiveChatRegistry} from './LiveChatRegistry';

afterEach(() => void vi.unstubAllGlobals().useRealTimers());

it('obeys the most deeply nested screen, among equals the latest, and hides without any', async () => {
  const call = vi.fn();
  vi.useFakeTimers().stubGlobal('LiveChatWidget', {call});
  const registry = new LiveChatRegistry();
  const inner = registry.registerVisibilityRequester({visible: false, priority: 2});
  const first = registry.registerVisibilityRequester({visible: false, priority: 1});
  const second = registry.registerVisibilityRequester({visible: true, priority: 1});
  // Running the timers after each step gives each its own call: 'hide' for `inner` at priority 2,
  // 'minimize' once `second` leads, and 'hide' when none is left.
  await vi.runAllTimersAsync();
  registry.unregisterVisibilityRequester(inner);
  await vi.runAllTimersAsync();
  for (const id of [first, second]) registry.unregisterVisibilityRequester(id);
  await vi.runAllTimersAsync();
  expect(call.mock.calls.flat()).toEqual(['hide', 'minimize', 'hide']);
});
