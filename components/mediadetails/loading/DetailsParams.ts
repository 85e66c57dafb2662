import type {MediaDetailParams} from '@/components/navigation/routeParams';

/** A link may have left any of them out. */
export type DetailsParams = Partial<MediaDetailParams>;

/** The same for as long as the route asks for the same item. */
export const getItemKey = ({mediaType, softlink, mediaId}: DetailsParams): string =>
  `${mediaType} ${softlink?.id ?? mediaId}`;
