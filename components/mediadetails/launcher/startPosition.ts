import {Log} from '@/foundation/core/log';
import {isEvent, isRecording, isTitle, UpdateMediaParams} from '@/foundation/domain';
import type {Maybe} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {BookmarkHandling, type PlaybackLaunchRequest} from './PlaybackLaunchRequest';

/** Seconds, unless the viewer has to say. */
type StartPosition = number | 'ask';

/** Whether the player is saving a bookmark of this item right now. */
export function mediaIsBeingBookmarked(media: Maybe<MediaObject>): boolean {
  if (!isEvent(media) && !isTitle(media) && !isRecording(media)) return false;
  const stop = mw.players.main.getBookmarkedPlayerRunningStopRequest();
  return stop?.mediaId === media.id && stop.position > 0;
}

function byBookmark(media: MediaObject, handling: BookmarkHandling): StartPosition {
  if (handling === BookmarkHandling.StartFromBookmark) return Math.max(0, media.bookmark);
  return handling === BookmarkHandling.Prompt && media.isPartiallyViewed() ? 'ask' : 0;
}

const warn = (step: string) => (error: unknown) => Log.warn('PlayerLauncher', `${step} failed:`, error);

/** A bookmark is saved while its playback stops: only afterwards is it worth reading. */
export async function awaitSavedBookmark(): Promise<void> {
  await mw.players.main.getBookmarkedPlayerRunningStopRequest()?.promise.catch(warn('Stopping the player'));
}

async function byFreshBookmark(media: MediaObject, handling: BookmarkHandling): Promise<StartPosition> {
  await awaitSavedBookmark();
  await mw.catalog.updateMedia(media, UpdateMediaParams.Bookmarks).catch(warn('Refreshing the bookmark'));
  return byBookmark(media, handling);
}

/** Answers at once wherever it can: a screen may be gone a moment after it has asked. */
export function getStartPosition(
  media: MediaObject,
  {bookmarkHandling = BookmarkHandling.Prompt, refreshBookmark}: PlaybackLaunchRequest,
): StartPosition | Promise<StartPosition> {
  if (refreshBookmark) return byFreshBookmark(media, bookmarkHandling);
  if (bookmarkHandling !== BookmarkHandling.Prompt) return byBookmark(media, bookmarkHandling);
  const player = mw.players.main;
  if (media.equals(player.getCurrentMedia())) return 0;
  if (!media.isPartiallyViewed() && !mediaIsBeingBookmarked(media)) return 0;
  const isBeingSaved = player.getBookmarkedPlayerRunningStopRequest()?.mediaId === media.id;
  return isBeingSaved ? byFreshBookmark(media, bookmarkHandling) : 'ask';
}
