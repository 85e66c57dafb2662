/*
 * Takes a media item apart into its event, title, episode and other parts, and reads metadata,
 * credits and synopses from it. The domain's type guards tell the kinds apart. A single recording
 * is unwrapped to the event it holds, and an event to its title, so the same title fields serve
 * all three.
 */
import {Log} from '@/foundation/core/log';
import {
  InvalidMetadata,
  isEvent,
  isLiveEvent,
  isLiveSportEvent,
  isRecording,
  isReel,
  isSeason,
  isSeries,
  isSingleRecording,
  isTitle,
  type Credits,
  type Metadata,
} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import type {SportEventObject} from '@/mw/model/media/SportEventObject';
import type {EpisodeInfo, TitleObject} from '@/mw/model/media/TitleObject';

export type Maybe<T> = T | null | undefined;

/** What a media item consists of; a field that does not apply is absent. */
export interface MediaSubtypes {
  /**
   * Set for an event itself and for a single recording, which lends the event it holds.
   */
  event?: EventObject | undefined;
  title?: TitleObject | undefined;
  /**
   * Present only when the title passes `isSeriesEpisode`; an episode record without both ids is
   * left out.
   */
  episode?: EpisodeInfo | undefined;
  reel?: ReelObject | undefined;
  liveEvent?: LiveEventObject | undefined;
  /**
   * The event inside a live sport event, whereas `liveEvent` holds the media item itself.
   */
  sport?: SportEventObject | undefined;
}

/**
 * Zero counts as present, so an episode with the number 0 and no names still passes
 * `isSeriesEpisode`.
 */
const isPresent = (value: unknown) => value !== undefined && value !== null;

/** Belongs to a season of a series that has a name or a number to show. */
export function isSeriesEpisode(title: Maybe<TitleObject>): title is TitleObject & {episode: EpisodeInfo} {
  const episode = title?.episode;
  // Names and numbers do not help without both ids: a series id with an empty season id is
  // refused.
  if (!episode?.seasonId || !episode.seriesId) return false;
  return (
    !!episode.seasonName ||
    !!episode.seriesName ||
    isPresent(episode.number) ||
    isPresent(episode.seasonNumber)
  );
}

export function getMediaSubtypes(media: Maybe<MediaObject>): MediaSubtypes {
  const event = isEvent(media) ? media : isSingleRecording(media) ? media.event : undefined;
  const title = isTitle(media) ? media : event?.title;
  return {
    event,
    title,
    episode: isSeriesEpisode(title) ? title.episode : undefined,
    reel: isReel(media) ? media : undefined,
    liveEvent: isLiveEvent(media) ? media : undefined,
    sport: isLiveSportEvent(media) ? media.event : undefined,
  };
}

/**
 * Does not look into recordings: a single recording gives undefined here, although
 * `getMediaSubtypes` finds a title in it.
 */
export const getMediaTitle = (media: Maybe<MediaObject>): TitleObject | undefined =>
  isTitle(media) ? media : isEvent(media) ? media.title : undefined;

/** Never absent: a kind without metadata gets one with nothing in it. */
export function getMetadataFromMedia(media: MediaObject): Metadata {
  const tag = 'MediaUtils.getMetadataFromMedia';
  if (isEvent(media)) return media.title.metadata;
  if (isLiveEvent(media) || isSeries(media) || isSeason(media) || isTitle(media)) return media.metadata;
  if (isSingleRecording(media)) return media.event.title.metadata;
  // Single recordings have returned above, so a recording that gets here is of another sort. Both
  // branches only log and go on to the empty metadata.
  if (isRecording(media)) Log.error(tag, 'Metadata is only available for single recording');
  else Log.error(tag, `Unsupported media type: ${media.getType()}`);
  return new InvalidMetadata();
}

export function getMediaCredits(media: Maybe<MediaObject>): {actors: Credits[]; directors: Credits[]} {
  // `getMetadataFromMedia` needs an item, so an absent one is answered here with two empty lists.
  if (!media) return {actors: [], directors: []};
  const {actors, directors} = getMetadataFromMedia(media);
  return {actors, directors};
}

/**
 * Goes by field, not by measured length. An empty text counts as missing: '' as short and 'A
 * heist.' as medium give 'A heist.'.
 */
export const getShortestSynopsis = (metadata: Maybe<Metadata>): string =>
  metadata?.shortSynopsis || metadata?.mediumSynopsis || metadata?.longSynopsis || '';

export const getLongestSynopsis = (metadata: Maybe<Metadata>): string =>
  metadata?.longSynopsis || metadata?.mediumSynopsis || metadata?.shortSynopsis || '';

/** A title that says nothing and plays nothing. */
export const isInvalidTitle = ({name, contents, metadata}: TitleObject): boolean =>
  !name && !contents.length && !getShortestSynopsis(metadata);
