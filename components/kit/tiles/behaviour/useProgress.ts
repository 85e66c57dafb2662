import {useState} from 'react';
import {useChangeEffect, useDisposableCallback, useLazyEffect} from '@/foundation/hooks';
import {getMediaSubtypes, getPlaybackProgress} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {onProgressTick} from './progressClock';

/** How far the item has been watched, or has been on, from 0 to 1; kept current while it is on the air. */
export function useProgress(media: MediaObject, restartKey?: unknown) {
  const {event, title, liveEvent} = getMediaSubtypes(media);
  const [progress, setProgress] = useState(() => getPlaybackProgress(media));
  const updateProgress = useDisposableCallback(() => setProgress(getPlaybackProgress(media)));
  const isOnAir = () => Boolean(event?.isNow || liveEvent?.isNow);

  const inputs = [event, title, liveEvent, restartKey];
  useChangeEffect(updateProgress, inputs);
  useLazyEffect(() => {
    if (!isOnAir()) return undefined;
    const stop = onProgressTick(() => {
      if (isOnAir()) updateProgress();
      else stop();
    });
    return stop;
  }, inputs);
  return {progress, updateProgress};
}
