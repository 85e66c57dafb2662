import {isChannel, isEvent, isLiveEvent, isRecording, isTitle} from '@/foundation/domain';
import type {Maybe} from '@/foundation/media';
import {places} from '@/mw/customer/places';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {NamedPlace} from '@/mw/playback/PlaybackParameters';
import {BookmarkHandling, type PlaybackLaunchRequest} from './PlaybackLaunchRequest';

/** In seconds or by name, unless the viewer has to say. */
type StartPosition = number | NamedPlace | 'ask';

/** For who understands only seconds. */
export const toSeconds = (media: MediaObject, place: number | NamedPlace): number =>
  typeof place === 'number' ? place : place === 'bookmark' ? media.bookmark : 0;

const isTrailer = (media: MediaObject): boolean => isTitle(media) && media.isTrailer;

/** Whether the player is saving a bookmark of this item right now. */
function mediaIsBeingBookmarked(media: Maybe<MediaObject>): boolean {
  if (!isEvent(media) && !isTitle(media) && !isRecording(media)) return false;
  const stop = mw.players.main.getBookmarkedPlayerRunningStopRequest();
  return stop?.mediaId === media.id && stop.position > 0;
}

function byBookmark(media: MediaObject, handling: BookmarkHandling): StartPosition {
  if (handling === BookmarkHandling.StartFromBookmark)
    return media.bookmark > 0 ? media.bookmark : 'bookmark';
  return handling === BookmarkHandling.Prompt && media.isPartiallyViewed() ? 'ask' : 'beginning';
}

async function byFreshBookmark(media: MediaObject, handling: BookmarkHandling): Promise<StartPosition> {
  await places.refresh(media);
  return byBookmark(media, handling);
}

/** Answers at once wherever it can: a screen may be gone a moment after it has asked. */
export function getStartPosition(
  media: MediaObject,
  {bookmarkHandling = BookmarkHandling.Prompt, refreshBookmark}: PlaybackLaunchRequest,
): StartPosition | Promise<StartPosition> {
  if (
    isLiveEvent(media) ||
    isChannel(media) ||
    (isEvent(media) && !media.isPlayAllowed() && !media.isRecorded)
  )
    return 'live';
  if (refreshBookmark && !isTrailer(media)) return byFreshBookmark(media, bookmarkHandling);
  if (bookmarkHandling !== BookmarkHandling.Prompt) return byBookmark(media, bookmarkHandling);
  if (media.equals(mw.players.main.getCurrentMedia())) return 'beginning';
  // What has not been read is not the same as none.
  const isUnread = media.readBookmark === undefined && !media.isPartiallyViewed() && !isTrailer(media);
  return isUnread || mediaIsBeingBookmarked(media)
    ? byFreshBookmark(media, bookmarkHandling)
    : byBookmark(media, bookmarkHandling);
}
