import {ViewMode} from '@/components/kit/navigation/ViewMode';
import type {TvScreenParams} from '@/components/mediadetails/launcher/PlaybackLaunchRequest';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent, isLiveEvent, isRecording, isTitle} from '@/foundation/domain';
import {useFunction} from '@/foundation/hooks';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

const TAG = 'MediaDetailsScreen';

interface Options {
  contentLocation: ContentLocation;
  download: DownloadObject | undefined;
  playableRecording: RecordingObject | undefined;
}

/** The ways in which the classic screen starts playback. The launcher asks for the PIN where one is needed. */
export function useDetailsPlayback({contentLocation, download, playableRecording}: Options) {
  const launcher = usePlayerLauncher();
  // He may have watched on elsewhere since the page was read.
  const play = (source: MediaObject) =>
    void launcher.startPlayback({source, contentLocation, refreshBookmark: true});
  const navigateToZapper = (target: TvScreenParams) =>
    void launcher.startPlayback({
      tvScreenParams: {...target, viewMode: ViewMode.OneChannelEpg},
      contentLocation,
    });

  const startPlayback = useFunction((media: MediaObject) => {
    if (isTitle(media)) {
      // The player finds the download by itself.
      const isKept = download?.mediaId === media.id && download.isPlayable;
      if (isKept || media.isEntitled) play(media);
      else Log.error(TAG, `Unable to start playback - media ${media} is not entitled`);
    } else if (isChannel(media)) {
      navigateToZapper({channelId: media.id});
    } else if (isEvent(media)) {
      if (media.isPPV) navigateToZapper({channelId: media.channelId});
      else if (media.hasTstv) play(media);
      else navigateToZapper({eventId: media.id});
    } else if (isRecording(media) || isLiveEvent(media)) {
      play(media);
    } else {
      Log.error(TAG, `Unable to start playback - unexpected media type ${media.getType()}`);
    }
  });

  const startLivePlayback = useFunction((media: MediaObject) => {
    const channel = isEvent(media) ? mw.catalog.getChannelById(media.channelId) : undefined;
    if (channel) startPlayback(channel);
    else Log.error(TAG, 'Unable to start live playback of media', media);
  });

  const startRecordingPlayback = useFunction(() => {
    if (playableRecording) startPlayback(playableRecording);
    else Log.error(TAG, 'Unable to start recording playback - there is no playable recording');
  });

  return {
    startPlayback,
    startLivePlayback,
    startRecordingPlayback,
    renderPlayerLauncherComponent: launcher.renderPlayerLauncherComponent,
  };
}
