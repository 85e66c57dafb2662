import type {MediaDetailParams} from '@/components/navigation/routeParams';
import {MediaType} from '@/foundation/domain';

/** A link may have left any of them out. */
export type DetailsParams = Partial<MediaDetailParams>;

/** The same for as long as the route asks for the same item. */
export const getItemKey = ({mediaType, softlink, mediaId}: DetailsParams): string =>
  `${mediaType} ${softlink?.id ?? mediaId}`;

const kinds: Partial<Record<MediaType, string>> = {
  [MediaType.Title]: 'title with id',
  [MediaType.Download]: 'title with id',
  [MediaType.Event]: 'event',
  [MediaType.Recording]: 'event',
  [MediaType.Series]: 'series',
  [MediaType.LiveEvent]: 'live event',
};

/** For the log. */
export const describeItem = ({mediaType, softlink, mediaId}: DetailsParams): string =>
  softlink
    ? `title from softlink ${softlink.id}`
    : `${(mediaType && kinds[mediaType]) ?? 'media'} ${mediaId}`;
