import {EventRow, type EventRowProps} from './EventRow';

export interface OneChannelEpgItemProps extends Pick<
  EventRowProps,
  'event' | 'type' | 'extraData' | 'progress' | 'onPress' | 'onMoreActionsPress'
> {
  isCurrentEvent?: boolean | undefined;
}

/** An event among those of its channel: it goes by its start. */
export const OneChannelEpgItem = ({isCurrentEvent = false, ...row}: OneChannelEpgItemProps) => (
  <EventRow {...row} use="time" isSelected={isCurrentEvent} showProgress={isCurrentEvent} />
);
