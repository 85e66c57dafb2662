/*
 * Checks that deferred loads nothing before the first call, shares one load between calls and
 * recovers from a failed one.
 */
import {expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {deferred} from './deferred';

it('fetches the code once when it is needed, and again after a failure', async () => {
  const load = vi.fn(async () => ({double: async (value: number) => value * 2}));
  load.mockRejectedValueOnce(new TypeError('no network'));
  const area = deferred(load, ['double']);
  expect(load).not.toHaveBeenCalled();

  await expect(area.double(1)).rejects.toMatchObject({type: ErrorType.NetworkRequestFailed});
  expect(await Promise.all([area.double(2), area.double(3)])).toEqual([4, 6]);
  // The failed load and the one shared by both later calls make two.
  expect(load).toHaveBeenCalledTimes(2);
});
