/*
 * Turns an event and its actions into the title, info line, icons and options of a selection
 * popup. Visibility, loading and closing pass straight through from the caller.
 */
import {IconType} from '@/components/kit/icons';
import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import {SelectionPopup} from '@/components/kit/selectors/SelectionPopup';
import {
  excludeTileIcons,
  getEventTimeInfo,
  maxTileIcons,
  maxTileTags,
  prepareEventIcons,
} from '@/components/kit/tiles';
import {formatGenres} from '@/foundation/core/functions';
import {useRtl} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {EpgMenuPopupProps} from './EpgMenuAction';

/**
 * Allows as many icons and tags as the tiles permit, but leaves out the check mark.
 */
const allIcons = {
  maxIcons: maxTileIcons,
  maxTags: maxTileTags,
  includeIcons: excludeTileIcons([IconType.Check]),
};

/**
 * Empty parts are dropped before joining, so an event without genres shows its time alone, with no
 * trailing bar.
 */
export const formatEventInfo = (event: EventObject, rtl: boolean): string =>
  [getEventTimeInfo(event, rtl), formatGenres(event.title.metadata.genres)].filter(Boolean).join(' | ');

export function EpgMenuPopupPiccolo({event, actions, ...popup}: EpgMenuPopupProps) {
  const {isMediaBlocked} = useParentalControl();
  // Labels go in at full length here, unlike in the row of buttons, and showFullText is not
  // consulted.
  const options = actions.map(({key, text, icon, loading, onPress}) => ({
    key,
    text,
    loading,
    onPress,
    icon: {type: icon},
  }));
  return (
    <SelectionPopup
      {...popup}
      title={event.name}
      info={formatEventInfo(event, useRtl())}
      columnCount={3}
      shouldWaitForButtons={!popup.loading}
      mediaIcons={prepareEventIcons(event, {...allIcons, isBlocked: isMediaBlocked(event)})}
      sections={[{options, separator: true}]}
    />
  );
}
