/*
 * Turns names into the tabs of a watch list, each with its label key, icon and a test for the
 * media it holds.
 */
import {IconType} from '@/components/kit/icons';
import {isEvent, isTitle, MediaType, TitleType} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';

interface WatchListTab {
  id: string;
  labelKey: string;
  leftIcon: IconType;
  holds: (media: MediaObject) => boolean;
}

const tabs = new Map<string, WatchListTab>([
  [
    'series',
    {
      id: 'Series',
      labelKey: 'common.series',
      leftIcon: IconType.TvSeries,
      holds: media => media.getType() === MediaType.Series,
    },
  ],
  [
    'movies',
    {
      id: 'Films',
      labelKey: 'common.films',
      leftIcon: IconType.Films,
      holds: media => isTitle(media) && media.type === TitleType.VOD,
    },
  ],
  [
    'tv',
    {
      id: 'TV',
      labelKey: 'common.tv',
      leftIcon: IconType.Tv,
      // A past event stays only while it has TSTV; what is no event must be an EPG title.
      holds: media =>
        isEvent(media) ? !media.isPast || media.hasTstv : isTitle(media) && media.type === TitleType.EPG,
    },
  ],
]);

/**
 * Keeps the order of the names; an unknown one gives an empty array, which flatMap drops.
 */
export const getWatchListTabs = (names: readonly string[]): WatchListTab[] =>
  names.flatMap(name => tabs.get(name) ?? []);
