import {act} from 'react';
import {expect, it} from 'vitest';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {PlaybackStopReason} from '@/foundation/domain/playback';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {createTitle} from '@/mw/playback/testing/testMedia';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {usePreviewPlayback} from './usePreviewPlayback';

const trailer = createTitle('trailer', {isPlayAllowed: () => true});
const tile = {media: createTitle('film'), playerView: PlayerViews.DynamicTile, playbackEnabled: true};

/**
 * The catalog supplies the trailer, as the tile's own title brings no playable clip. Readiness
 * must be reported here: without it the hook never starts its timer.
 */
function focusTile() {
  const screen = setUpScreen({
    configuration: {autoPlaybackDelay: 2000},
    catalog: {getTitleById: async id => createTitle(id, {trailers: [trailer]})},
  });
  const preview = screen.render(usePreviewPlayback, tile);
  act(preview.current.onViewReady);
  return {...screen, preview, blur: () => preview.rerender({...tile, playbackEnabled: false})};
}

it('plays the trailer after the delay, and stops it in its own view when the tile is left', async () => {
  const {main, emit, preview, blur} = focusTile();
  await pass(2000);
  expect(main.start).toHaveBeenCalledExactlyOnceWith(
    tile.playerView,
    trailer,
    expect.objectContaining({position: 0}),
  );
  // The hook ignores Ready unless the player's current media has the ID of what it started.
  main.media = trailer;
  await emit(PlayerEvent.Ready);
  expect(preview.current.playing).toBe(true);
  blur();
  expect(main.stop).toHaveBeenCalledExactlyOnceWith(PlaybackStopReason.UserAction, tile.playerView);
});

it.each(['the tile is left', 'another view plays'])(
  'neither starts nor stops anything when %s',
  async cause => {
    const {main, blur} = focusTile();
    // One millisecond short of the delay, so the cause takes effect just before the start would.
    await pass(1999);
    if (cause === 'the tile is left') blur();
    else main.playsInOtherView = true;
    await pass(5000);
    // Leaving the tile afterwards must not stop the playback of the other view either.
    blur();
    expect([main.start.mock.calls, main.stop.mock.calls]).toEqual([[], []]);
  },
);

it('shows the tile again when the page is hidden, which only interrupts the player', async () => {
  const {main, emit, preview} = focusTile();
  await pass(2000);
  main.media = trailer;
  await emit(PlayerEvent.Ready);
  // No Stopped event follows, so this one alone has to bring the tile back.
  await emit(PlayerEvent.StopRequested);
  expect(preview.current.playing).toBe(false);
});
