import type {TFunction} from 'i18next';
import {useEffect, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {DateUtils} from '@/foundation/core/dates';
import {isEvent} from '@/foundation/domain';
import {useIsScreenFocused} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';

const {msInDay, msInSec, msToDuration} = DateUtils;

const getTimeLeft = (media: MediaObject | undefined): number =>
  isEvent(media) ? Math.max(0, media.start.getTime() - Date.now()) : 0;

/** Milliseconds until the event starts; ticks only while its screen is in front. */
export function useEventCountdown(media: MediaObject | undefined, interval = msInSec): number {
  const {isScreenBlurred} = useIsScreenFocused();
  const [countdown, setCountdown] = useState(() => getTimeLeft(media));
  useEffect(() => {
    if (isScreenBlurred) return undefined;
    const tick = () => setCountdown(getTimeLeft(media));
    tick();
    const timer = setInterval(tick, interval);
    return () => clearInterval(timer);
  }, [media, interval, isScreenBlurred]);
  return countdown;
}

export function getCountdownText(countdown: number, t: TFunction): string {
  if (countdown === 0) return t('mediaDetails.watchNow');
  const time =
    countdown < 2 * msInDay
      ? msToDuration(countdown)
      : t('mediaDetails.rental.day', {count: Math.round(countdown / msInDay)});
  return t('mediaDetails.countdown', {time});
}

export function useEventCountdownText(media: MediaObject | undefined) {
  const {t} = useTranslation();
  const countdown = useEventCountdown(media);
  return {countdown, countdownText: getCountdownText(countdown, t)};
}
