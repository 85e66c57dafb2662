import {afterEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {stopPlayback} from './stopPlayback';

afterEach(() => void vi.restoreAllMocks());

it.each([true, false])('stops all in order, also past failures (casting: %s)', async casting => {
  vi.spyOn(Log, 'error').mockReturnValue();
  const steps: string[] = [];
  const failing = (name: string) => async () => {
    steps.push(name);
    throw new TypeError(name);
  };
  await stopPlayback({
    main: {stop: failing('main')},
    audio: {stop: failing('audio')},
    cast: casting ? {teardown: failing('cast')} : undefined,
  });
  expect(steps).toEqual(['main', 'audio', ...(casting ? ['cast'] : [])]);
  expect(Log.error).toHaveBeenCalledTimes(steps.length);
});
