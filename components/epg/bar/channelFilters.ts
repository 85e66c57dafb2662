/*
 * Converts between a channel list choice, which is a type with an optional genre, and the single
 * string that the filter picker works with. It also makes the label of the filter button from such
 * a choice.
 */
import type {TFunction} from 'i18next';
import {insertHardSpaces} from '@/foundation/core/text';
import {ChannelListType} from '@/foundation/domain';
import type {ChannelListChoice} from '@/mw/customer/ViewerDeviceSettings';
import {mw} from '@/mw/mw';
import {constantFilterNames, constantFilters} from '../shared/EpgChannelListName';

export const areChannelFiltersAvailable = (): boolean =>
  mw.configuration.isEPGFilteringEnabled || mw.configuration.favoriteChannelsSupported;

/**
 * A genre left beside another type is ignored: favourites with the genre "News" give undefined.
 */
export const getSelectedGenre = ({type, genre}: ChannelListChoice): string | undefined =>
  type === ChannelListType.Genres ? genre : undefined;

export const getFilterName = (choice: ChannelListChoice): string | undefined =>
  getSelectedGenre(choice) || constantFilterNames.get(choice.type);

export const toChannelListChoice = (filter: string): ChannelListChoice => {
  const type = constantFilters.get(filter);
  // A name that is not a fixed filter is taken for a genre, so "News" becomes the type Genres with
  // that genre. This relies on the types in the map being truthy.
  return type ? {type} : {type: ChannelListType.Genres, genre: filter};
};

export function getFilterButtonLabel(choice: ChannelListChoice, t: TFunction): string {
  const genre = getSelectedGenre(choice);
  if (genre) return insertHardSpaces(t('epg.filter.buttonPrefix') + genre);
  return t(
    choice.type === ChannelListType.Favorites ? 'epg.filter.favoriteChannels' : 'epg.filter.allChannels',
  );
}
