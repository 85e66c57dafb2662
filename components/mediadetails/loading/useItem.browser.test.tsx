/*
 * Checks how useItem joins what was read with what updateMedia has set since, and when its timers
 * read again. Each test mounts the hook on a made screen with a mocked read, so that the
 * expectations can tell which answer is being shown. Empty async act calls let pending answers
 * arrive and be drawn before anything is expected.
 */
import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {installDetailsMw} from '@/components/mediadetails/testing/installDetailsMw';
import {makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {makeScreen} from '@/foundation/hooks/testing/makeScreen';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {createPromise} from '@/foundation/core/async';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {useItem, useRecommendations} from './useItem';

it('keeps the item and its recommendations when they cannot be read again on a return', async () => {
  const down = new TypeError('down');
  const [asRead, asBought, renewed] = [makeTitle(), makeTitle(), makeTitle()];
  const related = [makeTitle('related')];
  const read = vi.fn<() => Promise<MediaObject>>().mockResolvedValueOnce(asRead).mockRejectedValueOnce(down);
  const getRecommendations = vi.fn().mockResolvedValueOnce(related).mockRejectedValue(down);
  installDetailsMw({catalog: {getRecommendations}});
  const screen = makeScreen();
  const details = renderHook(
    () => {
      const item = useItem(read);
      return {...item, recommendations: useRecommendations(item.media)};
    },
    undefined,
    screen,
  );
  await act(async () => {});
  expect(details.current).toMatchObject({media: asRead, recommendations: related});
  act(() => details.current.updateMedia(asBought));
  expect(details.current.media).toBe(asBought);

  for (const answer of [down, renewed]) {
    if (answer === renewed) read.mockResolvedValueOnce(renewed);
    await act(async () => screen.blur());
    await act(async () => screen.focus());
    // A failed read leaves neither an error nor a gap: the recommendations stay although
    // getRecommendations rejects from its second call on.
    expect(details.current).toMatchObject({error: undefined, recommendations: related});
    // The renewed title replaces the bought one because its read began after updateMedia had
    // raised the counter to 1: both numbers are 1, and on a tie the read wins.
    expect(details.current.media).toBe(answer === renewed ? renewed : asBought);
  }
  details.unmount();
});

it('shows what was just bought, whatever an answer from before says', async () => {
  const late = createPromise<MediaObject>();
  const [asRead, asBought, after] = [makeTitle(), makeTitle(), makeTitle()];
  const read = vi.fn<() => Promise<MediaObject>>().mockResolvedValue(after).mockResolvedValueOnce(asRead);
  installDetailsMw({catalog: {}});
  const details = renderHook(() => useItem(read), undefined, makeScreen());
  onTestFinished(details.unmount);
  await act(async () => {});
  // This read starts while the counter is 0, and updateMedia then raises it to 1, so the late
  // answer (0 < 1) loses to asBought. The reload after that carries 1 and wins.
  read.mockReturnValueOnce(late.promise);
  act(() => void details.current.reload());
  act(() => details.current.updateMedia(asBought));
  await act(async () => late.resolve(makeTitle()));
  expect(details.current.media).toBe(asBought);
  await act(() => details.current.reload());
  expect(details.current.media).toBe(after);
});

it('reads a film again when its rental has ended under the viewer', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  installDetailsMw({catalog: {}});
  const end = new Date(Date.now() + 3_600_000);
  const read = vi
    .fn<() => Promise<MediaObject>>()
    .mockResolvedValueOnce(makeTitle('rented', {rentalEnd: () => (new Date() < end ? end : undefined)}))
    .mockResolvedValue(makeTitle('ended', {rentalEnd: () => undefined}));
  const details = renderHook(() => useItem(read), undefined, makeScreen());
  await act(async () => {});
  await act(() => vi.advanceTimersByTimeAsync(3_600_000));
  // The rental is over by now, but the timer also waits for the tolerance of one minute, so the
  // second read comes only at 3,660,000 ms.
  expect(details.current.media?.id).toBe('rented');
  // From here rentalEnd answers undefined. The effect depends on media alone, so drawing again
  // must not cancel the timer that is still running.
  details.rerender(undefined);
  await act(() => vi.advanceTimersByTimeAsync(100_000));
  expect(details.current.media?.id).toBe('ended');
  await act(() => vi.advanceTimersByTimeAsync(100_000));
  expect(read).toHaveBeenCalledTimes(2);
  details.unmount();
});

it('notices what was bought for a film on another device, and does not ask for ever', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  installDetailsMw({catalog: {}});
  let isBought = false;
  const read = vi.fn(async (): Promise<MediaObject> => {
    // Fixed at the time of reading: a title already handed out does not change with isBought, so
    // it takes another read to show the purchase.
    const isPlayAllowed = isBought;
    return makeTitle('film', {isPlayAllowed: () => isPlayAllowed});
  });
  const open = async () => {
    const details = renderHook(() => useItem(read), undefined, makeScreen());
    onTestFinished(details.unmount);
    await act(async () => {});
    return details;
  };
  const details = await open();
  isBought = true;
  for (let second = 0; second < 20; second++) await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(details.current.media?.isPlayAllowed()).toBe(true);

  isBought = false;
  read.mockClear();
  await open();
  // One read on opening and six checks, after 15, 15, 30, 60, 120 and 240 seconds, make 7. Moving
  // in steps lets an answer be drawn, which starts the next timer, before the clock goes on.
  for (let minute = 0; minute < 60; minute++) await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(read).toHaveBeenCalledTimes(7);
});
