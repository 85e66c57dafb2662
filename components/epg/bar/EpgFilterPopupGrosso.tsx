/*
 * Fits ChannelFilterSelect to a parent that keeps the popup mounted and holds the list type and
 * the genre apart. The two are joined into one filter name, which marks the selected option.
 */
import type {ChannelListType} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import {EpgChannelListName} from '../shared/EpgChannelListName';
import {getFilterName} from './channelFilters';
import {ChannelFilterSelect} from './ChannelFilterSelect';

interface Props {
  visible: boolean;
  genres: readonly string[];
  selectedGenre: string | undefined;
  channelListType: ChannelListType;
  onClose: () => void;
}

export function EpgFilterPopupGrosso({visible, genres, selectedGenre, channelListType, onClose}: Props) {
  if (!visible) return null;
  // Favourites are offered only where the configuration supports them, always between "all" and
  // the genres.
  const favorites = mw.configuration.favoriteChannelsSupported ? [EpgChannelListName.Favorite] : [];
  return (
    <ChannelFilterSelect
      filters={[EpgChannelListName.All, ...favorites, ...genres]}
      selected={getFilterName({type: channelListType, genre: selectedGenre})}
      onClose={onClose}
    />
  );
}
