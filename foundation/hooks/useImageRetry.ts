/*
 * Feeds an image view its source and takes its load and error events back. An error either
 * schedules a changed address after a wait or, once the retries are used up, hands over to
 * reattempts until the servers answer. The retry count lives in a ref, as it changes without a
 * render of its own.
 */
import {useRef, useState} from 'react';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {randomBetween} from '@/foundation/utils';
import {useChangeEffect, useLazyEffect} from './effects';
import {useTimer} from './timers';
import {useFunction} from './useFunction';
import {useReattempts} from './useReattempts';

const TAG = 'useImageRetry';

export const defaultMaxImageRetries = 3;
/** In milliseconds. */
export const defaultImageRetryPeriod = 1000;

type Options = {
  imageUri: string;
  maxRetries?: number;
  retryPeriod?: number;
  onLoadStart?: () => void;
  onLoadSucceed?: () => void;
  onLoadFailed?: () => void;
  onMaxRetryExceeded?: () => void;
};

/** Loads a failed picture again, after a growing and randomised wait, and anew when an outage is over. */
export const useImageRetry = ({
  imageUri,
  maxRetries = defaultMaxImageRetries,
  retryPeriod = defaultImageRetryPeriod,
  onLoadStart = doNothing,
  onLoadSucceed = doNothing,
  onLoadFailed = doNothing,
  onMaxRetryExceeded = doNothing,
}: Options) => {
  const [source, setSource] = useState({uri: imageUri});
  const retries = useRef(0);
  const {setTimer, clearTimer} = useTimer();
  const reattempts = useReattempts();

  // Runs for each new address, not for the retries of one.
  useLazyEffect(() => onLoadStart(), [imageUri]);
  useChangeEffect(() => {
    // Whatever still waits belongs to the old picture and would put its address back.
    clearTimer();
    reattempts.current.end();
    retries.current = 0;
    setSource({uri: imageUri});
  }, [imageUri]);

  const onLoad = useFunction((): void => {
    Log.info(TAG, `Successfuly loaded image ${imageUri} after ${retries.current + 1} attempts`);
    clearTimer();
    retries.current = 0;
    onLoadSucceed();
  });

  const onError = useFunction((): void => {
    Log.warn(TAG, `Failed to load image ${imageUri}`);
    onLoadFailed();
    if (retries.current >= Math.max(0, maxRetries)) {
      Log.error(TAG, `Reached maximum number of retries to load image ${imageUri} exceeded`);
      onMaxRetryExceeded();
      reattempts.current.awaitServers(() => {
        // Starts a full new round of retries, should the picture fail again after the outage.
        retries.current = 0;
        setSource({uri: `${imageUri}#0`});
      });
      return;
    }
    const retry = ++retries.current;
    // With a period of 1000 the waits lie between 1000 and 2000 ms, then 2000 and 3000, then 3000
    // and 4000; with 3 retries the fourth failure in a row gives up.
    const wait = Math.floor(randomBetween(retryPeriod * retry, retryPeriod * (retry + 1)));
    Log.info(TAG, `Scheduling ${retry} retry to load image ${imageUri} after ${wait}ms`);
    // The fragment makes it another address, which the view loads anew.
    setTimer(() => setSource({uri: `${imageUri}#${retry}`}), wait);
  });
  return {source, onLoad, onError};
};
