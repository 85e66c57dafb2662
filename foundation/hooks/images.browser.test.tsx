/*
 * Browser tests of measuring pictures and of loading failed ones again. The first test measures
 * real data URIs, while the others replace `Image.getSize` or the clock to decide when answers and
 * retries come. The retry tests run once for each of the shared render modes, so the waits and
 * counts have to hold in all of them.
 */
import {act} from 'react';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {outages} from '@/foundation/http/outages';
import {getImageAspectRatio, useFixedHeightImage, useImageAspectRatio, useImageRetry} from '.';
import {modes, renderHook} from './testing/renderHook';

describe('images', () => {
  const picture = (width: number, height: number) =>
    `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"/>`)}`;

  it('knows the width at a fixed height', async () => {
    const hook = renderHook((uri: string | undefined) => useFixedHeightImage(100, uri), picture(1920, 1080));
    // Loading a picture takes real time, so this polls, with each short pause inside `act` to let
    // the state settle.
    const waitForWidth = (width: number) =>
      vi.waitFor(async () => {
        await act(() => new Promise(resolve => setTimeout(resolve, 5)));
        expect(hook.current.width).toBe(width);
      });
    // 100 * 1920 / 1080 is 177.8, rounded to 178.
    await waitForWidth(178);
    hook.rerender('data:image/png,broken');
    await waitForWidth(0);
  });

  it('has no ratio where the platform fails to ask for the size', async () => {
    const {Image} = await import('react-native');
    // A throw inside the promise's executor becomes a rejection, which `getImageAspectRatio` turns
    // into the ratio 0.
    const getSize = vi.spyOn(Image, 'getSize').mockImplementation(() => {
      throw new TypeError('No such module');
    });
    await expect(getImageAspectRatio('a')).resolves.toEqual({uri: 'a', ratio: 0});
    getSize.mockRestore();
  });

  it('takes no measurement of an earlier picture for one of this', async () => {
    // Holds the success callbacks by URI, so that the test can answer in reverse order.
    const answers = new Map<string, (width: number, height: number) => void>();
    const {Image} = await import('react-native');
    const getSize = vi.spyOn(Image, 'getSize').mockImplementation(((uri: string, succeed: () => void) => {
      answers.set(uri, succeed);
    }) as never);
    const hook = renderHook((uri: string) => useImageAspectRatio(uri), 'old');
    hook.rerender('new');
    await act(async () => answers.get('new')?.(2, 1));
    // This would give 9, but its URI is no longer the current one, so the 2 from the new picture
    // stays.
    await act(async () => answers.get('old')?.(9, 1));
    expect(hook.current).toBe(2);
    hook.rerender('empty');
    // A size of 0 by 0 has to give 0, not the NaN of the division.
    await act(async () => answers.get('empty')?.(0, 0));
    expect(hook.current).toBe(0);
    hook.rerender('next');
    // A ratio of 0 is not carried over to the next picture, whereas a positive one would stand
    // until the new measurement arrives.
    expect(hook.current).toBeUndefined();
    getSize.mockRestore();
  });

  describe.each(modes)('retries in $mode', ({strict}) => {
    beforeEach(() => {
      vi.useFakeTimers();
      // A fixed random value makes the waits below exact to the millisecond.
      vi.spyOn(Math, 'random').mockReturnValue(0.5);
      for (const method of ['info', 'warn', 'error'] as const) vi.spyOn(console, method).mockReturnValue();
    });
    afterEach(() => {
      vi.useRealTimers();
      vi.restoreAllMocks();
    });
    const advance = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

    it('loads a failed picture again, later each time, and gives up', () => {
      const onMaxRetryExceeded = vi.fn();
      const hook = renderHook((imageUri: string) => useImageRetry({imageUri, onMaxRetryExceeded}), 'a', {
        strict,
      });
      // One millisecond before each wait ends the URI is still the previous one; then its fragment
      // counts up, from 'a' to 'a#1', 'a#2' and 'a#3'.
      for (const [retry, wait] of [1500, 2500, 3500].entries()) {
        act(hook.current.onError);
        advance(wait - 1);
        expect(hook.current.source.uri).toBe(retry === 0 ? 'a' : `a#${retry}`);
        advance(1);
        expect(hook.current.source.uri).toBe(`a#${retry + 1}`);
      }
      // The fourth failure uses up the retries: it is reported once and leaves no timer behind.
      act(hook.current.onError);
      expect(onMaxRetryExceeded).toHaveBeenCalledTimes(1);
      expect(vi.getTimerCount()).toBe(0);
      // The end of an outage starts a new series at 'a#0', with the same three waits as before.
      act(() => outages.notify('over'));
      advance(3000);
      expect(hook.current.source.uri).toBe('a#0');
      for (const wait of [1500, 2500, 3500]) {
        act(hook.current.onError);
        advance(wait);
      }
      act(hook.current.onLoad);
      // Four attempts are 'a#0' and its three retries; the earlier series is not counted.
      expect(console.info).toHaveBeenLastCalledWith(
        '[useImageRetry]',
        'Successfuly loaded image a after 4 attempts',
      );

      // Leaves a retry waiting for 'a', which must not touch 'b' after the change of picture.
      act(hook.current.onError);
      hook.rerender('b');
      advance(10_000);
      expect(hook.current.source.uri).toBe('b');
    });

    it('gives up at once without retries', () => {
      const callbacks = {onLoadStart: vi.fn(), onLoadFailed: vi.fn(), onMaxRetryExceeded: vi.fn()};
      const hook = renderHook(() => useImageRetry({imageUri: 'a', maxRetries: -1, ...callbacks}), null, {
        strict,
      });
      // No exact count here, since strict mode may run effects twice; the failure callbacks below
      // must come exactly once.
      expect(callbacks.onLoadStart).toHaveBeenCalled();
      act(hook.current.onError);
      expect(callbacks.onLoadFailed).toHaveBeenCalledTimes(1);
      expect(callbacks.onMaxRetryExceeded).toHaveBeenCalledTimes(1);
    });
  });
});
