import type {ViewMode} from '@/components/kit/navigation/ViewMode';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';

export enum BookmarkHandling {
  Prompt = 0,
  StartFromBookmark = 1,
  StartFromBeginning = 2,
}

/** The route parameters of the TV screen. */
export interface TvScreenParams {
  channelId?: string | undefined;
  eventId?: string | undefined;
  position?: StartPlace;
  viewMode?: ViewMode | undefined;
  requestedByRoute?: string | undefined;
  contentLocation?: ContentLocation | undefined;
  fullScreen?: boolean | undefined;
  phoneEpgMode?: boolean | undefined;
}

export interface PlaybackLaunchRequest {
  source?: MediaObject | DownloadObject | undefined;
  /** Count when there is no `source`. */
  tvScreenParams?: TvScreenParams | undefined;
  contentLocation?: ContentLocation | undefined;
  fullScreen?: boolean | undefined;
  bookmarkHandling?: BookmarkHandling | undefined;
  /** Ask the back office for the bookmark before deciding where to start. */
  refreshBookmark?: boolean | undefined;
  /** Let the post-roll advertisement of the running video play first. */
  waitForPostroll?: boolean | undefined;
}
