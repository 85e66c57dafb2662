/*
 * Checks that work handed to the scheduler waits while a handle is open, and that a manager which
 * never reports an idle moment delays it by no more than half a second after the close.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {interactionScheduler} from './interactionScheduler';

vi.mock('react-native', () => ({
  InteractionManager: {
    createInteractionHandle: () => 1,
    clearInteractionHandle: () => {},
    // The idle moment never comes.
    runAfterInteractions: () => ({cancel: () => {}}),
  },
}));
afterEach(() => void vi.useRealTimers());

it('waits for open interactions, but only half a second for a page that is never idle', () => {
  vi.useFakeTimers();
  const work = vi.fn();
  const handle = interactionScheduler.open();
  interactionScheduler.runAfter(work);
  vi.advanceTimersByTime(2000);
  expect(work).not.toHaveBeenCalled();
  interactionScheduler.close(handle);
  vi.advanceTimersByTime(500);
  expect(work).toHaveBeenCalledOnce();
  // The interval has to end with its first run, or the work would repeat every 500 ms.
  vi.advanceTimersByTime(2000);
  expect(work).toHaveBeenCalledOnce();
});
