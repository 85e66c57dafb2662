/*
 * Plays a film that offers a trailer between 100 and 130 and follows what the overlay hook does as
 * events arrive. `watchFilm` sets up the screen and returns helpers that move the position, press
 * the tile and change what is mounted. The tests check when the offer is visible, and in which
 * cases the film is launched again after the trailer.
 */
import {act} from 'react';
import {expect, it, vi} from 'vitest';
import {BookmarkHandling} from '@/components/mediadetails/launcher/PlaybackLaunchRequest';
import type {PlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {setUpScreen} from '@/components/player/testing/setUpScreen';
import {doNothing} from '@/foundation/core/functions/values';
import {Cta, CtaRange} from '@/foundation/domain/cta';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {createTitle} from '@/mw/playback/testing/testMedia';
import {Wish} from '@/mw/playback/Wish';
import {useCtaOverlay, useInterruption} from './useCtaOverlay';

const cta = new Cta('trailer');
const film = createTitle('film', {ctaRanges: [new CtaRange(cta, 100, 130)]});
const trailer = createTitle('trailer');

function watchFilm() {
  const screen = setUpScreen({catalog: {getTitleById: async () => trailer}});
  screen.main.media = film;
  const startPlayback = vi.fn<PlayerLauncher['startPlayback']>(async () => {});
  const options = {
    media: film,
    startPlayback,
    showPlayerOverlay: doNothing,
    contentLocation: undefined,
    bingeActive: false,
    backgroundVisible: true,
    focusable: true,
  };
  // Held by a hook of its own, so it outlives the overlay's hook when that is unmounted.
  const screenState = screen.render(useInterruption, undefined);
  const mount = (media = film) =>
    screen.render((props: typeof options) => useCtaOverlay({...props, interruption: screenState.current}), {
      ...options,
      media,
    });
  const hook = mount();
  // Reports the position and answers whether the offer is visible after it.
  const reach = async (position: number) => {
    await screen.emit(PlayerEvent.PositionChanged, {position});
    return hook.current.ctaOverlayVisible;
  };
  // Calls the callback of the element the hook returns, without drawing it. When there is no
  // element, nothing is pressed.
  const press = (button: 'onPress' | 'onClose') =>
    act(async () => hook.current.renderCtaOverlay()?.props[button](cta));
  const started = () =>
    startPlayback.mock.calls.map(([{source, bookmarkHandling}]) => [source, bookmarkHandling]);
  return {
    ...screen,
    reach,
    press,
    started,
    replace: () => hook.rerender({...options, media: trailer}),
    // Mounts a second overlay hook for the trailer. `reach` and `press` still read the first one,
    // so they are of no use after this.
    lookAtDetails: () => {
      hook.unmount();
      mount(trailer);
    },
  };
}

it('stays closed until the position moves back', async () => {
  const {reach, press} = watchFilm();
  // The start belongs to the range: 99 is outside and 100 inside.
  expect([await reach(99), await reach(100)]).toEqual([false, true]);
  await press('onClose');
  // Closed at 100, the offer stays away at 120. The step from 120 to 110 is a move back and shows
  // it again, and 130 is already past the range.
  expect([await reach(120), await reach(110), await reach(130)]).toEqual([false, true, false]);
});

it.each([
  ['the viewer', true],
  ['an interruption', false],
  ['the next screen', false],
])('a stop by %s returns to the film: %s', async (cause, returns) => {
  const {main, reach, press, replace, emit, setFocused, started} = watchFilm();
  await reach(100);
  await press('onPress');
  replace();
  main.media = trailer;
  await emit(PlayerEvent.Ready);

  // Each cause is set up before the stop is reported, as the hook has to tell them apart by then.
  if (cause === 'an interruption') main.wish = new Wish(trailer, 1, {});
  if (cause === 'the next screen') await setFocused(false);
  await emit(PlayerEvent.StopRequested);
  // The trailer starts from its beginning, the film from its bookmark, where the viewer left it.
  expect(started()).toEqual([
    [trailer, BookmarkHandling.StartFromBeginning],
    ...(returns ? [[film, BookmarkHandling.StartFromBookmark]] : []),
  ]);
});

it('returns to the film also after a look at the details of the offered title', async () => {
  const {main, reach, press, lookAtDetails, emit, started} = watchFilm();
  await reach(100);
  await press('onPress');
  lookAtDetails();
  main.media = trailer;
  await emit(PlayerEvent.Ready);
  // Here the trailer runs to its end instead of being stopped. The hook now mounted has never had
  // the film as its item and can know it only through the shared interruption state.
  await emit(PlayerEvent.EndOfContent, {media: trailer});
  expect(started().map(([source]) => source)).toEqual([trailer, film]);
});
