/*
 * Starts a download in two steps: a session is created from the media and its playable, then
 * started with an empty track selection. The checks before that reject the promise without a log
 * entry, while failures of the manager are logged and passed on.
 */
import {Log} from '@/foundation/core/log';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {DownloadTracks} from '@/platform/downloads';
import {isDownloadSupported} from './isDownloadSupported';

const TAG = 'DownloadUtils';

const noTracks = (): DownloadTracks => ({
  audioTracks: {currentTrack: -1, tracks: []},
  closedCaptionTracks: {currentTrack: -1, tracks: []},
  subtitleTracks: {currentTrack: -1, tracks: []},
  videoTracks: {currentResolution: -1, videoResolutions: []},
});

/** Resolves to the download's id. What makes a download impossible fails with a plain error, which no popup shows. */
export async function scheduleDownload(media: MediaObject | null | undefined): Promise<string> {
  if (!media) throw new Error('scheduleDownload: no media');
  const {id} = media;
  if (!isDownloadSupported(media)) {
    throw new Error(`scheduleDownload: download not supported for media: ${id}`);
  }
  const playable = media.getPlayable();
  if (!playable) throw new Error('scheduleDownload: no playable');
  try {
    const session = await mw.downloadManager.createDownloadSession({media, playable});
    // Awaited before returning, since a rejection of a promise that is merely returned would
    // bypass the catch below and go unlogged.
    return await mw.downloadManager.startDownload(session, noTracks());
  } catch (error) {
    Log.error(TAG, 'scheduleDownload failed with error', error);
    throw error;
  }
}
