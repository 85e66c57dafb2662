import {ChannelListType} from '@/foundation/domain';

/** The two fixed filters; a genre's filter is named after the genre. */
export enum EpgChannelListName {
  All = 'allChannels',
  Favorite = 'favoriteChannels',
}

export const constantFilters: ReadonlyMap<string, ChannelListType> = new Map([
  [EpgChannelListName.All, ChannelListType.All],
  [EpgChannelListName.Favorite, ChannelListType.Favorites],
]);

export const constantFilterNames: ReadonlyMap<ChannelListType, EpgChannelListName> = new Map([
  [ChannelListType.All, EpgChannelListName.All],
  [ChannelListType.Favorites, EpgChannelListName.Favorite],
]);
