import {EventRow, type EventRowProps} from '../lists/EventRow';

interface Props extends Pick<EventRowProps, 'event' | 'extraData' | 'isFavorite' | 'onMoreActionsPress'> {
  isCurrentItem: boolean;
  onActionsPress: EventRowProps['onPress'];
}

/** An event among those of other channels: it goes by its channel's logo. */
export const EpgOneDimensionListItem = ({isCurrentItem, onActionsPress, ...row}: Props) => (
  <EventRow
    {...row}
    use="picture"
    isSelected={isCurrentItem}
    // In whole percent, or the row would be drawn anew with every change of the list.
    progress={row.event.isNow ? Math.round(100 * row.event.progress) / 100 : 0}
    showProgress={row.event.isNow}
    onPress={onActionsPress}
  />
);
