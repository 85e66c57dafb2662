/*
 * Each accepted digit extends the entry and sets a timer; when it runs out, or on tuneImmediately,
 * the number goes to tune. Digits are refused until that ends, and then the entry is cleared. The
 * digits are read through getDigits, since several keys can arrive before a render.
 */
import {useMemo, useRef} from 'react';
import {useAnyModalVisible} from '@/components/kit/portals';
import {Log} from '@/foundation/core/log';
import {
  useFunction,
  useIsScreenFocused,
  useLazyEffect,
  useNativeActionHandler,
  useSynchronizedState,
  useTimer,
} from '@/foundation/hooks';
import {KeyState, NativeActionEvent, NativeActions} from '@/foundation/nativeActions';
import {calculateNumberOfDigits} from '@/foundation/utils';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';

const typingPause = 3000;

interface Options {
  channels: readonly Pick<ChannelObject, 'lcn'>[];
  /** No digit is taken until it has ended. */
  tune: (channelNumber: number) => Promise<void> | void;
}

/** Collects the digit keys into a channel number, and hands it over after a pause. */
export function useRemoteControl({channels, tune}: Options) {
  const [{state: channelNumberString, getStateSync: getDigits}, setDigits] = useSynchronizedState('');
  // The running attempt, known by its object identity; undefined lets digits in.
  const tuning = useRef<object>(undefined);
  const {isScreenFocused} = useIsScreenFocused();
  const isModalVisible = useAnyModalVisible();
  // Channels 1 and 120 give a limit of 3. An empty list gives 0, at which the handler ignores
  // digits.
  const digitLimit = useMemo(
    () => (channels.length ? calculateNumberOfDigits(Math.max(...channels.map(({lcn}) => lcn))) : 0),
    [channels],
  );

  const {setTimer, clearTimer} = useTimer();

  // Also lifts the lock, so typing can go on while an older tune still runs; that tune is not
  // stopped.
  const cancelInput = useFunction((): void => {
    clearTimer();
    tuning.current = undefined;
    setDigits('');
  });

  const handOver = async (number: number) => {
    const attempt = (tuning.current = {});
    try {
      await tune(number);
    } catch (error) {
      Log.error('useRemoteControl', `Failed to tune channel number ${number}`, error);
    }
    // After a cancel the digits are those of a newer entry.
    if (tuning.current === attempt) cancelInput();
  };

  const tuneImmediately = useFunction((): void => {
    // Otherwise the waiting timer could hand over the same entry again.
    clearTimer();
    if (getDigits()) void handOver(Number(getDigits()));
  });

  useNativeActionHandler({
    actionType: NativeActionEvent,
    requestedKeyState: KeyState.KeyUp,
    active: isScreenFocused && !isModalVisible && !mw.configuration.oneChannelUIEnabled,
    handler: ({action}) => {
      const isDigit = action >= NativeActions.Num0 && action <= NativeActions.Num9;
      if (!isDigit || tuning.current || !digitLimit) return;
      // A full entry starts anew: with a limit of 3, 123 and then 4 gives 4. The action is written
      // as the digit itself, so Num0 to Num9 have to equal 0 to 9.
      setDigits(`${getDigits().length < digitLimit ? getDigits() : ''}${action}`);
      setTimer(tuneImmediately, typingPause);
    },
  });

  // A screen that is left tunes nothing.
  useLazyEffect(() => cancelInput, [isScreenFocused]);

  return {channelNumberString, cancelInput, tuneImmediately};
}
