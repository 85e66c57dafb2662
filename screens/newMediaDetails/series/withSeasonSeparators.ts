/*
 * Wraps a fetcher of episode pages so that a season's number comes before its first episode. Page
 * by page, it compares each episode's season id with the one before it and passes `done` through
 * unchanged.
 */
import type {DataFetcher} from '@/components/kit/data';
import {getMediaSubtypes} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';

/** A number stands before the episodes of that season. */
export type EpisodesListItem = MediaObject | number;

export const isSeasonsSeparatorItem = (item: EpisodesListItem | undefined): item is number =>
  typeof item === 'number';

export function withSeasonSeparators(pages: DataFetcher<MediaObject>): DataFetcher<EpisodesListItem> {
  // Lives across pages, so a season that runs over a page break gets one number. Pages must
  // therefore be read one after another, and a list read from the start needs a new wrapper.
  let seasonId: string | undefined;
  // Episodes of seasons 1, 1 and 2 become 1, episode, episode, 2, episode. A season number of 0 or
  // less adds no separator, and media without an episode clears the remembered id, so the next
  // season is announced again even if it is the same one.
  const separate = (media: MediaObject): EpisodesListItem[] => {
    const {episode} = getMediaSubtypes(media);
    const opensSeason = episode && episode.seasonNumber > 0 && episode.seasonId !== seasonId;
    seasonId = episode?.seasonId;
    return opensSeason ? [episode.seasonNumber, media] : [media];
  };
  return {
    async next() {
      const {value, done} = await pages.next();
      return {value: (value ?? []).flatMap(separate), done};
    },
  };
}
