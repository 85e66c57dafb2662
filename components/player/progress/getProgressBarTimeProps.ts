/*
 * Works out the axis of a progress bar and its texts from the state of playback. A programme
 * outside of an ad gets its scheduled times and clock labels; an ad, a film or absent media gets
 * the seekable range and durations. Only the clock format comes from elsewhere, out of the
 * configuration.
 */
import {DateUtils} from '@/foundation/core/dates/DateUtils';
import {DateTimeFormats} from '@/foundation/core/dates/formats';
import {isEvent, isLiveEvent} from '@/foundation/domain/guards';
import {ContentType} from '@/foundation/domain/mediaKinds';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

/** Times are seconds on the player's axis. */
interface Playback {
  media: MediaObject | undefined;
  adBreak: boolean;
  contentType: ContentType;
  currentTime: number;
  userTime: number;
  seekableStartTime: number;
  seekableEndTime: number;
}

export interface ProgressBarTimeProps {
  startTime: number;
  endTime: number;
  leftLabel: string;
  rightLabel: string;
  userTimeLabel: string;
}

/**
 * Takes seconds since the epoch. NaN and infinity give the empty time, as no valid date can be
 * made of them.
 */
const toClock = (seconds: number): string =>
  Number.isFinite(seconds)
    ? DateUtils.formatDate(new Date(seconds * 1000), mw.configuration.timeFormat)
    : DateTimeFormats.EmptyTime;

/** "01:02:03"; within an ad "02:03". */
const toDuration = (seconds: number, withHours: boolean): string =>
  Number.isFinite(seconds)
    ? new Date(Math.max(0, seconds) * 1000).toISOString().slice(withHours ? 11 : 14, 19)
    : DateTimeFormats.EmptyTime;

/** The axis of a progress bar and its three labels. */
export function getProgressBarTimeProps(playback: Playback): ProgressBarTimeProps {
  const {media, adBreak, contentType, currentTime, userTime, seekableStartTime, seekableEndTime} = playback;

  // The ad is asked about first, because the media may still be the programme around it.
  if (adBreak || !(isEvent(media) || isLiveEvent(media))) {
    // An empty range makes the difference 0, which the || turns into NaN, so the right label is
    // the empty time and not a row of zeros.
    return {
      startTime: seekableStartTime,
      endTime: seekableEndTime,
      leftLabel: toDuration(Math.round(currentTime), !adBreak),
      rightLabel: toDuration(seekableEndTime - seekableStartTime || NaN, !adBreak),
      userTimeLabel: toDuration(Math.round(userTime), !adBreak),
    };
  }

  // For a start at 20:00 a time-shifted hour has the axis 0 to 3600, and a user time of 900 reads
  // 20:15 once the origin is added. Live, the origin is 0 and the user time counts from the epoch
  // already.
  const start = media.start.getTime() / 1000;
  const end = media.end.getTime() / 1000;
  // Time-shifted programmes count from their start, everything live from the epoch.
  const origin = isEvent(media) && contentType === ContentType.TSTV ? start : 0;
  return {
    startTime: start - origin,
    endTime: end - origin,
    leftLabel: toClock(start),
    rightLabel: toClock(end),
    userTimeLabel: toClock(origin + userTime),
  };
}
