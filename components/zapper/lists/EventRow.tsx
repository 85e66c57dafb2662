/*
 * Turns an event object into the props of an EventTile: start, channel, name, episode subtitle and
 * icons are read from the event while rendering, and the remaining display props pass straight
 * through. The row is memoized on its props, so an event mutated in place does not redraw it by
 * itself; the caller has to hand over a new `extraData` as well.
 */
import {memo} from 'react';
import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import {prepareEventIcons} from '@/components/kit/tiles';
import {getEpisodeSubtitle} from '@/foundation/media';
import type {EventObject} from '@/mw/model/media/EventObject';
import {EventTile, type EventTileProps} from './EventTile';

export interface EventRowProps extends Pick<
  EventTileProps,
  'type' | 'use' | 'progress' | 'showProgress' | 'isSelected' | 'isFavorite'
> {
  event: EventObject;
  /** Events change in place: with another value the row reads its event again. */
  extraData: unknown;
  onPress?: ((event: EventObject) => void) | undefined;
  onMoreActionsPress: (event: EventObject) => void;
}

/** The tile of an event, filled from the event. */
export const EventRow = memo(function EventRow({
  event,
  extraData: _extraData,
  onPress,
  onMoreActionsPress,
  ...tile
}: EventRowProps) {
  // Blocking is asked for this event on each render, because the result decides which icons are
  // prepared.
  const {isMediaBlocked} = useParentalControl();
  return (
    <EventTile
      {...tile}
      time={event.start}
      channelId={event.channelId}
      title={event.name}
      subtitle={getEpisodeSubtitle(event)}
      mediaIcons={prepareEventIcons(event, {isBlocked: isMediaBlocked(event)})}
      progressBarTextBasedDirectionEnabled
      onActionsPress={() => onPress?.(event)}
      onMoreActionsPress={() => onMoreActionsPress(event)}
    />
  );
});
