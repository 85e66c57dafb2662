/*
 * Runs the two hooks against a test player whose events are emitted by hand and whose commands are
 * recorded. The first tests look at what usePlayerProgress returns, the last at the order of the
 * commands from useSeekDrag. The platform is imported ahead of the hooks, because they choose by
 * platform constants.
 */
import '@/testing/platforms/stbbrowser';
import {act} from 'react';
import {expect, it} from 'vitest';
import {setUpScreen} from '@/components/player/testing/setUpScreen';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {createEvent, createTitle} from '@/mw/playback/testing/testMedia';
import {usePlayerProgress} from './usePlayerProgress';
import {useSeekDrag} from './useSeekDrag';

const film = createTitle('film');

// With neither a pause allowed nor an ad, both ends of the range fall back to the position 600,
// although the player names 0 and 6000.
it.each([
  [{allowPause: true}, 0, 6000],
  [{}, 600, 600],
])('opened while nothing moves, with %o, reaches from %i to %i', async (limitations, start, end) => {
  const {main, render, emit} = setUpScreen();
  Object.assign(main, {media: film, limitations});
  // Set before the hook is rendered, and no event follows, so the expected values can come only
  // from the hook's own first reading.
  main.parameters = {playRate: 0, position: 600, beginPosition: 0, endPosition: 6000};
  const bar = render(() => usePlayerProgress(mw.players.main, film, film), undefined);
  expect(bar.current).toMatchObject({currentTime: 600, seekableStartTime: start, seekableEndTime: end});

  // The stop makes the hook forget its media, so the report of position 5 after it must leave the
  // time at 0.
  await emit(PlayerEvent.StopRequested);
  await emit(PlayerEvent.PositionChanged, {position: 5});
  expect(bar.current).toMatchObject({currentTime: 0, mayBeMoved: false});
});

it('follows a buffer that runs on into programmes that nobody has asked for', async () => {
  const {main, render, emit} = setUpScreen();
  const [asked, next, last] = ['asked', 'next', 'last'].map(id => createEvent(id, 0, 1));
  main.media = asked;
  const bar = render(
    (media: EventObject | undefined) => usePlayerProgress(mw.players.main, media, asked),
    asked,
  );
  for (const media of [next, last]) {
    main.media = media;
    await emit(PlayerEvent.MediaUpdate, {event: media});
    // The played media remains the asked one throughout, so from here on the player's media can
    // match only through this argument.
    bar.rerender(media);
    // A stall ends with the same event as a start.
    await emit(PlayerEvent.Ready);
    await emit(PlayerEvent.PositionChanged, {position: 5});
    expect(bar.current).toMatchObject({currentTime: 5, mayBeMoved: true});
    // Puts the time back to 0, so that the 5 expected in the next round has to come from a new
    // report.
    await emit(PlayerEvent.PositionChanged, {position: 0});
  }
});

const pause = {playRate: 0, ignoreBookmark: true};

// A player that stands still already is neither paused nor set going again. A drag that is
// cancelled or unmounted gives the rate back without a seek.
it.each([
  ['end', 1, [pause, {position: 90}, {playRate: 1}]],
  ['end', 0, [{position: 90}]],
  ['cancel', 1, [pause, {playRate: 1}]],
  ['unmount', 1, [pause, {playRate: 1}]],
])('a drag with %s at the rate %i', async (ending, playRate, commands) => {
  const {main, render} = setUpScreen();
  main.parameters = {playRate};
  const drag = render(() => useSeekDrag(mw.players.main, undefined), undefined);
  drag.current.begin();
  if (ending === 'unmount') drag.unmount();
  await act(async () => {
    if (ending === 'end') await drag.current.end(90);
    if (ending === 'cancel') await drag.current.cancel({focused: true});
  });
  expect(main.changeParameters.mock.calls.flat()).toEqual(commands);
});
