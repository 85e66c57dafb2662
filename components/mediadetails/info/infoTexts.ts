/*
 * Turns the end of a rental and the limits of a recording into translated lines, putting together
 * only the parts that apply.
 */
import type {TFunction} from 'i18next';
import type {RecordingLimitations} from '@/components/recording/useRecording';
import {DateUtils} from '@/foundation/core/dates';
import {isTitle, RecordingStatus} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

const {msInDay, msInHour, sInMin} = DateUtils;

/** How long a rented title can still be watched. */
export function formatRentalDuration(media: MediaObject, t: TFunction): string | undefined {
  const end = isTitle(media) ? media.rentalEnd() : undefined;
  // Undefined tells the caller there is no rental line to draw.
  if (!end) return undefined;
  const left = end.getTime() - Date.now();
  const days = Math.floor(left / msInDay);
  // Only what is left after the whole days counts: 24.7 hours give 1 day and 0.7 hours, which
  // floors to 0 and is dropped, leaving "1 day".
  const hours = Math.floor((left % msInDay) / msInHour);
  const parts = [
    ...(days > 0 ? [t('mediaDetails.rental.day', {count: days})] : []),
    ...(hours > 0 ? [t('mediaDetails.rental.hour', {count: hours})] : []),
  ];
  return `${t('mediaDetails.rental.expiresWithin')} - ${parts.join(' ') || t('mediaDetails.rental.lessThanHour')}`;
}

export function formatRecordingLimitations(limitations: RecordingLimitations, t: TFunction): string {
  const {status, startingSeason, channelId} = limitations;
  if (status === RecordingStatus.Suspended) return '';
  const text = (key: string, values: Record<string, string | number>) =>
    t(`mediaDetails.recordingLimitations.${key}`, values);
  // A missing or zero guard time yields nothing. Below one minute it is told in seconds under a
  // key of its own, so 0.25 becomes 15.
  const guardTime = (side: 'guardTimeStart' | 'guardTimeEnd') => {
    const minutes = limitations[side];
    if (!minutes) return undefined;
    return minutes < 1
      ? text(`${side}Seconds`, {[side]: Math.round(minutes * sInMin)})
      : text(side, {[side]: minutes});
  };
  const channel = channelId ? mw.catalog.getChannelById(channelId) : undefined;
  // Dropping the empty parts first keeps the separator strictly between texts.
  return [
    startingSeason && text('startingSeason', {startingSeason}),
    channel && text('channel', {channelName: channel.longName || channel.name}),
    guardTime('guardTimeStart'),
    guardTime('guardTimeEnd'),
  ]
    .filter(Boolean)
    .join(' · ');
}
