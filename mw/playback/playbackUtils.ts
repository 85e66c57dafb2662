import {appendOptionsToUrl} from '@/foundation/core/urls';
import {ContentType, isTitle, MediaType} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {PlaybackSession} from './sessions/PlaybackSession';

/** Names the customer's region on stream addresses. */
export const regionIdKey = 'id_region';

const contentTypes: Record<MediaType, ContentType> = {
  [MediaType.Recording]: ContentType.NPVR,
  [MediaType.Title]: ContentType.VOD,
  [MediaType.Download]: ContentType.VOD,
  [MediaType.Preview]: ContentType.VOD,
  [MediaType.Channel]: ContentType.LIVE,
  [MediaType.Event]: ContentType.TSTV,
  [MediaType.LiveEvent]: ContentType.TSTV,
  [MediaType.Sport]: ContentType.TSTV,
  [MediaType.Audio]: ContentType.AUDIO,
  [MediaType.Test]: ContentType.TEST,
  [MediaType.InvalidMedia]: ContentType.UNKNOWN,
  [MediaType.Season]: ContentType.UNKNOWN,
  [MediaType.Series]: ContentType.UNKNOWN,
  [MediaType.Reel]: ContentType.UNKNOWN,
};

export const getContentType = (media: MediaObject | null | undefined): ContentType | undefined =>
  media ? contentTypes[media.getType()] : undefined;

/** Whether playback can be resumed later. */
export const isBookmarkedPlayer = (contentType: ContentType): boolean =>
  [ContentType.VOD, ContentType.NPVR, ContentType.TSTV].includes(contentType);

/** Adds the customer's region to every stream of the session. */
export const addRegion = <Session extends Pick<PlaybackSession, 'assets'>>(session: Session): Session => {
  const {regionId} = mw.customer;
  if (regionId) {
    for (const asset of session.assets) asset.url = appendOptionsToUrl(asset.url, {[regionIdKey]: regionId});
  }
  return session;
};

/** How ad servers are told from where playback was started, and of what. */
export const prepareContentLocationParameter = (location: string, media: MediaObject | undefined): string => {
  const isEpisode = isTitle(media) && MediaUtils.isSeriesEpisode(media);
  return `${location.toLowerCase().replaceAll(' ', '-')}_${isEpisode ? 'shows' : 'movies'}`;
};
