/*
 * Runs the sampler on a clock and frames that the test supplies, so the rates are exact and no
 * real time passes.
 */
import {expect, it, vi} from 'vitest';
import {createFramerateSampler} from './createFramerateSampler';

it('tells how many frames are drawn in a second and writes it down now and then', () => {
  const log = vi.spyOn(console, 'log').mockReturnValue();
  let now = 1000;
  let step: (time: number) => void = () => {};
  const cancelFrame = vi.fn();
  const sampler = createFramerateSampler(
    {},
    {
      now: () => now,
      requestFrame: next => {
        step = next;
        return 7;
      },
      cancelFrame,
    },
  );
  expect(sampler.getFramerate()).toBe(-1);
  sampler.runSampler();
  expect(sampler.getFramerate()).toBe(-1);
  // 250 frames of 16 ms make 4000 ms, and 1000 / 16 is 62.5. One frame of 30 ms then gives 33.33.
  for (let frame = 0; frame < 250; frame++) step((now += 16));
  expect(sampler.getFramerate()).toBe(62.5);
  step((now += 30));
  expect(sampler.getFramerate()).toBe(33.33);
  expect(log.mock.calls).toEqual([['[FPS] Framerate=62.5 FPS'], ['[FPS] Framerate=62.5 FPS']]);
  // Stopping has to cancel the handle that `requestFrame` returned.
  sampler.stopSampling();
  expect(cancelFrame).toHaveBeenCalledExactlyOnceWith(7);
});
