import {isChannel, isDownload, isTitle} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {isDownloadSupported} from '@/mw/downloads/isDownloadSupported';
import type {PlaybackSource} from '../playerRegistry';

/** Other kinds find out only during their start whether they need a session, and for what. */
const isKnownAhead = (media: MediaObject): boolean =>
  isChannel(media) ? !media.isPPV : isTitle(media) && !isDownloadSupported(media);

/** Lets the back office prepare the playback to come while the one before is being ended. */
export const announceSession = (source: PlaybackSource): void => {
  if (isDownload(source) || !isKnownAhead(source)) return;
  const playable = source.getPlayable();
  if (playable) boProxy.playbackSessionManager.announceSession({playable, media: source});
};
