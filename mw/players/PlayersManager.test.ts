import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {delay} from '@/foundation/core/async';
import {PlayersManager} from './PlayersManager';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  [500, 500],
  [60_000, 2000],
])(
  'when playback ends in %i ms a logout waits for %i ms, its tear-down included',
  async (duration, expected) => {
    const players = new PlayersManager();
    vi.spyOn(players.main, 'stop').mockReturnValue(delay(duration));
    vi.spyOn(players.audio, 'stop').mockResolvedValue();
    const start = Date.now();
    const waited = players
      .stopBeforeLogout()
      .then(() => players.uninitialize())
      .then(() => Date.now() - start);
    await vi.advanceTimersByTimeAsync(duration);
    expect(await waited).toBe(expected);
  },
);
