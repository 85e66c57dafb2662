/*
 * Plays through the restoring of a film on a screen with a mocked player: after a network loss, in
 * the background and after player errors. `watchFilm` sets the scene at position 600, the tests
 * send events and let time pass, and `restores` lists what was started again and how. Exact times
 * matter, as several checks fall just before a delay runs out.
 */
import {act} from 'react';
import {expect, it} from 'vitest';
import {pass, setInBackground, setUpScreen} from '@/components/player/testing/setUpScreen';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {PlaybackStopReason} from '@/foundation/domain/playback';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {MWEvent} from '@/mw/MWEvent';
import {PlayerError} from '@/mw/playback/PlayerError';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {createTitle} from '@/mw/playback/testing/testMedia';
import {PlayerManagerComponent} from './PlayerManagerComponent';
import {usePlayerStateManager} from './PlayerManagerContext';
import {useRestorePlayerStateOnAppState} from './restoreTriggers';

const film = createTitle('film');

/**
 * Calls the component as a plain function, so that its hooks run inside this one next to the app
 * state trigger and both share the provider's managers.
 */
function useScreenThatPlays() {
  PlayerManagerComponent({enablePlayerStateRestoring: true});
  useRestorePlayerStateOnAppState();
  return usePlayerStateManager().playerStateManager;
}

function watchFilm(configuration = {}) {
  const screen = setUpScreen({configuration});
  const {main} = screen;
  main.media = film;
  main.parameters = {playRate: 1, position: 600};
  // Empties the player as a stop does, so a restore can only succeed if the state was saved before
  // it.
  main.stop.mockImplementation(async () => void (main.media = undefined));
  const restores = () => main.start.mock.calls.map(([, media, parameters]) => [media?.id, parameters]);
  return {...screen, restores, states: screen.render(useScreenThatPlays, undefined).current};
}

it('goes on once, a second after the network has returned for the last time', async () => {
  const {setOnline, restores} = watchFilm();
  await setOnline(false);
  await setOnline(true);
  await pass(900);
  await setOnline(true);
  // By now 1800 ms have passed since the first return but only 900 since the second. A timer that
  // was not set anew would have fired at 1000.
  await pass(900);
  expect(restores()).toEqual([]);
  // Far longer than the missing 100 ms, to show that no second start follows.
  await pass(60_000);
  expect(restores()).toEqual([['film', {playRate: 1, position: 600}]]);
});

it.each([
  [ErrorType.NetworkNoConnection, true],
  [ErrorType.HttpNotFound, false],
])(
  'tries again 15 s after it met no network; after error %s the state is kept: %s',
  async (second, isKept) => {
    const {main, setOnline, restores, states} = watchFilm();
    main.start
      .mockRejectedValueOnce(new Error(ErrorType.NetworkNoConnection))
      .mockRejectedValue(new Error(second));
    await setOnline(false);
    await setOnline(true);
    // The first attempt comes 1 s after the reconnection and the second 15 s after that, at 16 s,
    // so at 15.9 s there is still one.
    await pass(15_900);
    expect(restores()).toHaveLength(1);
    await pass(60_000);
    // A minute later there are still only two, so the second failure plans no third attempt.
    expect(restores()).toHaveLength(2);
    expect(!!states.getSavedPlayerState()).toBe(isKept);
  },
);

it.each([
  ['nothing happens', [['film', {playRate: 0, position: 600}]]],
  ['the session is renewed', []],
  ['the viewer leaves', []],
])('stops in the background, and returns paused if meanwhile %s', async (meanwhile, expected) => {
  const {main, middleware, setFocused, restores} = watchFilm();
  await setInBackground(true);
  expect(main.stop).toHaveBeenCalledOnce();
  await setInBackground(false);
  // Both cases step in during the wait for the login renewal, which the 5 s below let run out.
  if (meanwhile === 'the viewer leaves') await setFocused(false);
  if (meanwhile === 'the session is renewed')
    act(() => middleware.notify(MWEvent.appStateActiveHandled, {renewed: true}));
  await pass(5000);
  expect(restores()).toEqual(expected);
});

it('returns at once where no session is renewed', async () => {
  const {restores} = watchFilm({isLoginSessionRenewEnabled: false});
  await setInBackground(true);
  await setInBackground(false);
  // No time is passed before this check: with renewal off there is nothing to wait for.
  expect(restores()).toEqual([['film', {playRate: 0, position: 600}]]);
});

it('forgets the saved state once something else plays', async () => {
  const {main, emit, states} = watchFilm();
  states.savePlayerState();
  // The film is still the current media, so this event must leave the state alone.
  await emit(PlayerEvent.Ready);
  expect(states.getSavedPlayerState()?.media).toBe(film);
  main.media = createTitle('another');
  await emit(PlayerEvent.Ready);
  expect(states.getSavedPlayerState()).toBeUndefined();
});

it('tries for what the viewer has gone on to, not for what failed before it', async () => {
  const {main, emit, restores} = watchFilm();
  const fail = (media: MediaObject) =>
    emit(PlayerEvent.Error, PlayerError.from(new Error(ErrorType.PlaybackLocationForbidden), media));
  await fail(film);
  // The final list lacks the film, so its attempt must not have come within these 20 s, nor may it
  // follow later.
  await pass(20_000);
  const another = createTitle('another');
  main.media = another;
  // The player already holds the other title when this is sent, and that difference is what drops
  // the film's state and its planned attempt.
  await emit(PlayerEvent.Initialize, {});
  await fail(another);
  await pass(30_000);
  expect(restores().map(([id]) => id)).toEqual(['another']);
});

// The stop follows the error while an attempt is planned: a stop for the error leaves it standing,
// one by the user calls it off.
it.each([
  [PlaybackStopReason.Error, 1],
  [PlaybackStopReason.UserAction, 0],
])('after an error and a stop for %s restores %i times', async (reason, times) => {
  const {emit, restores} = watchFilm();
  await emit(PlayerEvent.Error, PlayerError.from(new Error(ErrorType.NativePlayerError), film));
  await emit(PlayerEvent.StopRequested, {reason});
  await pass(30_000);
  expect(restores()).toHaveLength(times);
});
