import {isEvent, isTitle} from '@/foundation/domain';
import {toObject} from '@/foundation/utils/json';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mediaFromAssets} from '../requests/mediaFromAssets';

export interface SearchResults {
  media: MediaObject[];
  /** Series found by more than one of their episodes; each stands for all of them. */
  seriesIds: Set<string>;
}

const titleOf = (media: MediaObject): TitleObject | undefined => {
  if (isTitle(media)) return media;
  return isEvent(media) ? media.title : undefined;
};

export const SearchMapper = {
  searchResultsFromJson(json: unknown, groupBySeries: boolean): SearchResults {
    const found = mediaFromAssets(toObject(json)['content']);
    if (!groupBySeries) return {media: found, seriesIds: new Set()};

    const media: MediaObject[] = [];
    const matches = new Map<string, {first: TitleObject; count: number}>();
    for (const item of found) {
      const title = titleOf(item);
      const seriesId = title?.episode?.seriesId;
      if (!title || !seriesId) {
        media.push(item);
        continue;
      }
      const match = matches.get(seriesId);
      if (match) match.count++;
      else matches.set(seriesId, {first: title, count: 1});
    }
    const seriesIds = new Set<string>();
    for (const [seriesId, {first, count}] of matches) {
      if (count === 1) media.push(first);
      else seriesIds.add(seriesId);
    }
    return {media, seriesIds};
  },
};
