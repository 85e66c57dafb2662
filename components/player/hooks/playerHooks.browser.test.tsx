/*
 * Tests the player hooks against a fake main player and controlled time. Two cases cover which
 * abilities are offered while tuning and after the end of content, and one covers the rhythm of
 * the fingerprint.
 */
import {act} from 'react';
import {expect, it} from 'vitest';
import {PlayerTracksInfo, TrackList} from '@/components/player/languages/PlayerTracksInfo';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {createVoidPromise} from '@/foundation/core/async';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {createChannel} from '@/mw/playback/testing/testMedia';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {useFingerprintVisibilityTimer} from './useFingerprintVisibilityTimer';
import {usePlaybackAbilities} from './usePlaybackAbilities';

it('allows nothing while it tunes, and then all that was reported meanwhile', async () => {
  const {main, render} = setUpScreen();
  // Keeps the start pending, so that the tune stays unfinished until the test resolves it.
  const start = createVoidPromise();
  main.start.mockReturnValue(start.promise);
  main.limitations = {allowPause: true};
  const abilities = render(usePlaybackAbilities, undefined);
  act(() => PlayerManager.tune(createChannel(), PlayerViews.Zapper));

  const tracks = new TrackList({tracks: [{id: '1', language: 'en', type: ''}], currentTrack: 0});
  act(() => abilities.current.onTracksChanged(new PlayerTracksInfo(tracks, tracks)));
  // The player already permits pausing, but nothing is offered before the start has finished.
  expect(abilities.current.limitations).toEqual({});
  start.resolve();
  await pass();
  expect(abilities.current).toMatchObject({
    limitations: {allowPause: true},
    hasTracks: true,
    isUnavailable: false,
  });
});

it('leaves no ad over what has ended', async () => {
  const {main, render, emit} = setUpScreen();
  main.limitations = {allowRestart: false, adBreak: {currentAdIndex: 0, numberOfAds: 1}};
  const abilities = render(usePlaybackAbilities, undefined);
  // Makes sure that the ad was there, so that the empty result below comes from the end of
  // content.
  expect(abilities.current.limitations).toEqual(main.limitations);
  await emit(PlayerEvent.EndOfContent, {media: null});
  expect(abilities.current.limitations).toEqual({});
});

it('shows the fingerprint for five seconds in every five minutes', async () => {
  const mark = setUpScreen({configuration: {fingerprintEnabled: true}}).render(
    useFingerprintVisibilityTimer,
    {active: true},
  );
  const seen: boolean[] = [];
  // The steps end just before and exactly on each change: 4999 ms shown, 5000 hidden, 304,999
  // still hidden, 305,000 shown again.
  for (const milliseconds of [4999, 1, 299_999, 1]) {
    await pass(milliseconds);
    seen.push(mark.current.visible);
  }
  // Deactivated in the middle of a shown phase, so the final false comes from active alone.
  mark.rerender({active: false});
  expect([...seen, mark.current.visible]).toEqual([true, false, false, true, false]);
});
