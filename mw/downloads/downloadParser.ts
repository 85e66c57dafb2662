/*
 * Converts what the native side reports into the objects the application uses. A download's status
 * is not copied but worked out from the host's status, the approval and the error code together.
 * Malformed input throws instead of giving a partial result.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {DownloadInternalErrorType, DownloadStatus} from '@/foundation/domain';
import {isCcTrack} from '@/mw/playback/tracks/tracks';
import type {DownloadTracks, NativeDownload, VideoResolution} from '@/platform/downloads';
import type {Track} from '@/platform/player/NativePlayerModule';
import {DownloadObject} from './DownloadObject';

/**
 * Approval is tested first, so a downloaded and approved record is Complete even with an error
 * code. Downloaded, unapproved and without an error it stays Downloaded, which is what makes
 * DownloadsRegister ask for approval.
 */
const getStatus = ({status, data: {approved, errorCode}}: NativeDownload): DownloadStatus => {
  if (status === DownloadStatus.Downloaded && approved) return DownloadStatus.Complete;
  return errorCode === DownloadInternalErrorType.NoError ? status : DownloadStatus.Failed;
};

export const downloadParser = (record: NativeDownload): DownloadObject => {
  const {data, id, mediaSize, progress, url} = record;
  // Must precede getStatus, which reads approved and errorCode out of data.
  if (!data) throw new Error(ErrorType.ParsingError, 'Could not parse Download from NativeDownload');
  const {approved, contentId, duration, errorCode, name, parentalRatings, thumbnail} = data;
  // Downloads of earlier versions do not say: without a rating they may be.
  const {isAdult = parentalRatings.length === 0} = data;
  return new DownloadObject(id, {
    url,
    mediaSize,
    name,
    duration,
    errorCode,
    parentalRatings,
    isAdult,
    thumbnail,
    approved,
    playableId: contentId,
    progress: Math.round(progress),
    status: getStatus(record),
  });
};

export const downloadsArrayParser = (records: NativeDownload[]): DownloadObject[] => {
  if (!Array.isArray(records)) {
    throw new Error(
      ErrorType.ParsingError,
      'Could not parse array of Downloads from array of NativeDownloads',
    );
  }
  // One record that cannot be parsed makes the whole list fail.
  return records.map(downloadParser);
};

interface MediaDescription {
  audioTracks: Track[];
  videoTracks: VideoResolution[];
  textTracks: Track[];
}

export const mediaDescriptionParser = (text: string): DownloadTracks => {
  // Invalid JSON throws here; the cast checks nothing, so the three lists are taken on trust.
  const {audioTracks, videoTracks, textTracks} = JSON.parse(text) as MediaDescription;
  // isCcTrack splits the text tracks, so each lands in exactly one of the two lists, in its former
  // order.
  return {
    audioTracks: {currentTrack: -1, tracks: audioTracks},
    closedCaptionTracks: {currentTrack: -1, tracks: textTracks.filter(isCcTrack)},
    subtitleTracks: {currentTrack: -1, tracks: textTracks.filter(track => !isCcTrack(track))},
    videoTracks: {currentResolution: -1, videoResolutions: videoTracks},
  };
};
