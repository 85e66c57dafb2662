import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent, isLiveEvent, isRecording, isTitle} from '@/foundation/domain';
import {useFunction} from '@/foundation/hooks';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {TvScreenParams} from './launcher/PlaybackLaunchRequest';
import {usePlayerLauncher} from './launcher/usePlayerLauncher';

const TAG = 'useDetailsPlayback';

interface Options {
  contentLocation: ContentLocation;
  download: DownloadObject | undefined;
  beforeTuning?: () => void;
}

/** The ways in which the page of an item starts playback. The launcher asks for the PIN where one is needed. */
export function useDetailsPlayback({contentLocation, download, beforeTuning}: Options) {
  const launcher = usePlayerLauncher();
  // He may have watched on elsewhere since the page was read.
  const play = (source: MediaObject) =>
    void launcher.startPlayback({source, contentLocation, refreshBookmark: true});
  const tune = (target: TvScreenParams) => {
    beforeTuning?.();
    void launcher.startPlayback({
      tvScreenParams: {...target, viewMode: ViewMode.OneChannelEpg},
      contentLocation,
    });
  };

  const startPlayback = useFunction((media: MediaObject) => {
    if (isTitle(media)) {
      // The player finds the download by itself.
      const isKept = download?.mediaId === media.id && download.isPlayable;
      if (isKept || media.isEntitled) play(media);
      else Log.error(TAG, `Unable to start playback - media ${media} is not entitled`);
    } else if (isChannel(media)) {
      tune({channelId: media.id});
    } else if (isEvent(media)) {
      // What is sold is watched as it comes.
      if (media.isPPV) tune({channelId: media.channelId});
      else if (media.hasTstv) play(media);
      else tune({eventId: media.id});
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

  return {
    startPlayback,
    startLivePlayback,
    renderPlayerLauncherComponent: launcher.renderPlayerLauncherComponent,
  };
}
