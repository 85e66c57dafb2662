/*
 * Checks which media are announced to the session manager ahead of their session, and when. One
 * test counts the calls for several kinds of media; the other starts one media over another on a
 * Player and holds back the end of the first session, to see what happens before it and what
 * after.
 */
import {expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {MediaType} from '@/foundation/domain';
import {Player} from '../Player';
import {PlayerType} from '../PlayerType';
import {setUpPlayback, TestMedia} from '../testing/setUpPlayback';
import {announceSession} from './announceSession';

const channel = (isPPV: boolean) => Object.assign(new TestMedia('channel', MediaType.Channel), {isPPV});

it.each([
  ['a channel', 1, channel(false)],
  ['a channel that is paid for by the event', 0, channel(true)],
  ['a title', 1, new TestMedia('a', MediaType.Title)],
  ['a title that the viewer may not watch', 0, new TestMedia('a', MediaType.Title, {isPlayable: false})],
  ['a programme', 0, new TestMedia('a', MediaType.Event)],
])('%s is announced %i times', (_name, times, media) => {
  const {sessions} = setUpPlayback();
  const announced = vi.spyOn(sessions, 'announceSession');
  announceSession(media);
  expect(announced).toHaveBeenCalledTimes(times);
});

it('is done while the playback before is being ended; the session itself waits for that end', async () => {
  const {sessions} = setUpPlayback({
    configuration: {settingBookmarkInterval: 0},
    customer: {currentProfile: undefined},
  });
  const player = new Player(PlayerType.MAIN);
  await player.start(1, new TestMedia('before'));
  // Keeps the first session's end pending until end.resolve(); only that one call is replaced.
  const end = createPromise<void>();
  vi.spyOn(sessions, 'destroySession').mockReturnValueOnce(end.promise);
  const announced = vi.spyOn(sessions, 'announceSession');
  const start = player.start(1, new TestMedia('next', MediaType.Title));
  await vi.waitFor(() => expect(announced).toHaveBeenCalledOnce());
  // Still only the session of 'before'; the second one may come only after the end is resolved.
  expect(sessions.created).toBe(1);
  end.resolve();
  await start;
  expect(sessions.created).toBe(2);
  await player.stop();
});
