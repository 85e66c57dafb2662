/*
 * Turns a programme's showings into the items that both layouts draw, with date, hours and icons
 * already prepared. The platform decides which layout receives them. The other props pass through
 * as they are, so it is the layout that opens the details and closes the selector.
 */
import {useMemo} from 'react';
import {IconType} from '@/components/kit/icons';
import {formatStartDateForTile, getTimeWindow} from '@/foundation/media';
import {isMobile} from '@/foundation/platform';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {useParentalControl} from '@/components/kit/parentalControl';
import {excludeTileIcons} from '../tags/mediaIcons';
import {prepareEventIcons} from '../tags/prepareEventIcons';
import type {EventItem, EventSelectorContentProps} from './EventItem';
import {EventSelectorContentGrosso} from './EventSelectorContentGrosso';
import {EventSelectorContentPiccolo} from './EventSelectorContentPiccolo';

const includeIcons = excludeTileIcons([IconType.Check]);
/**
 * Picked once when the module loads, so a mounted selector keeps the same component type from one
 * render to the next.
 */
const Content = isMobile ? EventSelectorContentPiccolo : EventSelectorContentGrosso;

interface Props extends Omit<EventSelectorContentProps, 'items'> {
  events: readonly EventObject[];
}

/** The running or next one first; what has gone can be caught up on behind them. */
const sortShowings = (events: readonly EventObject[]) => [
  ...events.filter(({isPast}) => !isPast),
  ...events.filter(({isPast}) => isPast),
];

/** Lets the viewer choose among the showings of a programme and opens the chosen one's details. */
export function EventSelector({events, ...props}: Props) {
  const {isMediaBlocked} = useParentalControl();
  // A changed isMediaBlocked has to rebuild the items, because the blocked state is baked into
  // their icons. A past A, a running B and a later C come out as B, C, A.
  const items = useMemo(
    () =>
      sortShowings(events).map<EventItem>(event => ({
        event,
        date: formatStartDateForTile(event) ?? '',
        hours: getTimeWindow(event, mw.configuration.timeFormat),
        mediaIcons: prepareEventIcons(event, {includeIcons, isBlocked: isMediaBlocked(event)}),
      })),
    [events, isMediaBlocked],
  );
  return <Content {...props} items={items} />;
}
