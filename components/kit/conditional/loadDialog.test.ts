/*
 * Runs the fetching ahead on fake timers, with one loader that fails once and another that
 * succeeds.
 */
import {expect, it, vi} from 'vitest';
import {fetchDialogs, loadDialog} from './loadDialog';

it('fetches all dialogs ahead, though the code of one does not come at first', async () => {
  vi.useFakeTimers();
  const Dialog = () => null;
  const first = vi.fn(async () => Dialog).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  const second = vi.fn(async () => Dialog);
  loadDialog(first);
  loadDialog(second);
  void fetchDialogs();
  await vi.advanceTimersByTimeAsync(200);
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([1, 1]);
  // Only the failed loader is still queued, so the reattempt calls `first` again but not `second`.
  await vi.advanceTimersByTimeAsync(60_000);
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([2, 1]);
  vi.useRealTimers();
});
