/*
 * Takes the notifier through three refreshes on a fake clock: one that changes nothing, one that
 * fails and one that settles the title.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {EntitlementState} from '@/foundation/domain/mediaKinds';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {EntitlementStateChangeEvent, EntitlementStateChangeNotifier} from './EntitlementStateChangeNotifier';

afterEach(() => void vi.useRealTimers());

it('asks on through failures until the purchase has settled, and tells once', async () => {
  vi.useFakeTimers();
  const title = Object.assign(new TitleObject('film'), {
    entitlementState: EntitlementState.EntitlementInProgress,
  });
  // The two single answers are used up first, in order. Only the third call reaches the function
  // that sets the state.
  const refresh = vi
    .fn(async () => void (title.entitlementState = EntitlementState.Entitled))
    .mockResolvedValueOnce(undefined)
    .mockRejectedValueOnce(new TypeError('down'));
  const notifier = new EntitlementStateChangeNotifier(refresh);
  const onChange = vi.fn();
  notifier.on(EntitlementStateChangeEvent.StateChanged, onChange);

  await notifier.refreshAndStart(title);
  // Ten default delays pass although two are enough, so a check that went on after settling would
  // raise the count.
  await vi.advanceTimersByTimeAsync(3_000_000);
  expect(refresh).toHaveBeenCalledTimes(3);
  expect(onChange).toHaveBeenCalledTimes(1);
  expect(notifier.isStarted()).toBe(false);
});
