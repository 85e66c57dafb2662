/*
 * Checks the whole path from a player event through the notifier to the message that a screen
 * shows. Each case first makes the player fail and then sends what might end the error. Focus
 * changes cover the errors that end while the screen is not in front.
 */
import {expect, it} from 'vitest';
import {setUpScreen} from '@/components/player/testing/setUpScreen';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {PlaybackStopReason} from '@/foundation/domain/playback';
import {PlayerError} from '@/mw/playback/PlayerError';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {createTitle} from '@/mw/playback/testing/testMedia';
import {usePlayerErrorHandling} from './usePlayerErrorHandling';

const film = createTitle('film');
const another = createTitle('another');
const {Buffered, Initialize, Ready, Stopped} = PlayerEvent;
const {NativePlayerError, NativePlayerNoDVBSignal, NetworkNoConnection, PlaybackSourceMissing} = ErrorType;

/**
 * The error is about the film in each case; playing sets what the player holds at that moment.
 */
async function fail(type: ErrorType, playing = film) {
  const screen = setUpScreen();
  screen.main.media = playing;
  const hook = screen.render(usePlayerErrorHandling, undefined);
  await screen.emit(PlayerEvent.Error, PlayerError.from(new Error(type), film));
  // A function, because the hook's current result is replaced on later renders.
  return {...screen, shown: () => hook.current.errorMessage};
}

// The last column says whether the message stays. A user's stop of the film removes it, while the
// same stop of another title does not.
it.each([
  [NetworkNoConnection, Buffered, undefined, false],
  [PlaybackSourceMissing, Buffered, undefined, false],
  [NativePlayerError, Buffered, undefined, true],
  [NativePlayerNoDVBSignal, Ready, undefined, false],
  [NativePlayerError, Ready, undefined, true],
  [NativePlayerError, Initialize, undefined, false],
  [NativePlayerError, Stopped, {reason: PlaybackStopReason.UserAction, media: film}, false],
  [NativePlayerError, Stopped, {reason: PlaybackStopReason.UserAction, media: another}, true],
  [NativePlayerError, Stopped, {reason: PlaybackStopReason.Error, media: film}, true],
] as const)('error %s, then %s: case %#', async (type, event, payload, stays) => {
  const {emit, shown} = await fail(type);
  expect(shown()?.type).toBe(type);
  await emit(event, payload);
  expect(!!shown()).toBe(stays);
});

it('shows neither the late error of other media nor one without a message', async () => {
  // The notifier drops this one, since the film's error does not match what is playing.
  expect((await fail(NativePlayerError, another)).shown()).toBeUndefined();
  // This type has no row in the message table, so the hook shows nothing.
  expect((await fail(ErrorType.NativePlayerErrorToLogOnly)).shown()).toBeUndefined();
});

it('drops the banner of a player that has recovered behind another screen', async () => {
  const {emit, setFocused, shown} = await fail(NativePlayerError);
  await setFocused(false);
  await setFocused(true);
  // Leaving and coming back alone must not remove the message; otherwise the last expectation
  // would prove nothing.
  expect(shown()).toBeDefined();
  await setFocused(false);
  // Sent while the screen is unfocused, so the message has to go through the check made on return.
  await emit(Initialize);
  await setFocused(true);
  expect(shown()).toBeUndefined();
});
