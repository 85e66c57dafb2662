/*
 * Renders the calendar view while visible is true and passes it the other props; the view's module
 * comes through a dynamic import, with SuspenseFallback as its fallback.
 */
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {SuspenseFallback} from '@/components/kit/conditional/ZelvoSuspense';
import type {CalendarProps} from './calendarProps';

const CalendarView = loadOnDemand<CalendarProps>(
  async () => (await import('./CalendarView')).default,
  <SuspenseFallback />,
);

interface Props extends CalendarProps {
  visible: boolean;
}

/** Lets the user pick one day between two limits. */
export const Calendar = ({visible, ...props}: Props) => visible && <CalendarView {...props} />;
