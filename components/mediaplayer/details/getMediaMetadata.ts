/*
 * Picks the metadata builder that matches the kind of media and returns its result in one common
 * shape. What fits no builder is logged as an error and answered with empty texts, so callers can
 * spread the result without a check.
 */
import type {TFunction} from 'i18next';
import {
  getEpisodeMetadata,
  getEventMetadata,
  getLiveEventMetadata,
  getRecordingMetadata,
  getTitleMetadata,
  type ShortDetailsMetadata,
} from '@/components/shortDetails/shortDetailsMetadata';
import {Log} from '@/foundation/core/log';
import {isEvent, isLiveEvent, isRecording, isTitle} from '@/foundation/domain/guards';
import {isSeriesEpisode} from '@/foundation/media/subtypes';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';

const getTitleOrEpisodeMetadata = (title: TitleObject): ShortDetailsMetadata =>
  (isSeriesEpisode(title) ? getEpisodeMetadata : getTitleMetadata)(title);

/** The short details of whatever the media player plays. */
export function getMediaMetadata(
  t: TFunction,
  isMediaBlocked: (media: MediaObject) => boolean,
  rtl: boolean,
  media: MediaObject | undefined,
  landscape = false,
): ShortDetailsMetadata {
  if (isEvent(media)) return getEventMetadata(media, t, landscape);
  if (isTitle(media)) return getTitleOrEpisodeMetadata(media);
  if (isLiveEvent(media)) return getLiveEventMetadata(media);
  // This is false for what is no recording and may be empty for one without metadata of its own.
  // Both fall through to the error below, where the second isRecording check picks the right
  // reason.
  const ofRecording = isRecording(media) && getRecordingMetadata(media, t, isMediaBlocked, rtl);
  if (ofRecording) return ofRecording;
  const reason = isRecording(media)
    ? 'metadata cannot be retreived from series recording!'
    : 'unsupported media type!';
  Log.error('MediaDetailsTemplate', `getMediaMetadata: ${reason}`);
  return {title: '', subtitle: ''};
}
