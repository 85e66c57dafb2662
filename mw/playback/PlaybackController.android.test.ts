/*
 * Checks, with the platform taken for Android, that the controller tells the picture as visible
 * when the sound event comes and not at the unblocking itself, and that a muted sound lifts this
 * wait.
 */
import {expect, it, vi} from 'vitest';
import {ContentType} from '@/foundation/domain';
import {PlaybackController} from './PlaybackController';
import {PlayerEvent} from './PlayerEvent';
import {PlayerType} from './PlayerType';
import {setUpPlayback, TestMedia} from './testing/setUpPlayback';

vi.mock(import('@/foundation/platform'), async original => ({
  ...(await original()),
  isAndroid: true,
  isWeb: false,
}));

it('shows the picture once its sound is there, unless it is muted', async () => {
  setUpPlayback();
  const controller = new PlaybackController(PlayerType.MAIN, ContentType.VOD);
  const hidden: unknown[] = [];
  controller.on(PlayerEvent.VideoHidden, isHidden => hidden.push(isHidden));
  await controller.initialize(1, new TestMedia('a'), {});
  expect(hidden).toEqual([]);
  controller.onAudioEnabled(true);
  await controller.setPCBlocked(true);
  await controller.setPCBlocked(false);
  expect(hidden).toEqual([false, true]);
  controller.onAudioEnabled(true);
  controller.onAudioEnabled(true);
  // The second sound event adds nothing: the controller waits with a `once`, which the first has
  // used up.
  expect(hidden).toEqual([false, true, false]);

  await controller.setAudioMuted(true);
  await controller.setPCBlocked(true);
  await controller.setPCBlocked(false);
  expect(hidden.slice(3)).toEqual([true, false]);
});
