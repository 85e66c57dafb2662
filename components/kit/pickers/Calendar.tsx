import {lazy} from 'react';
import {ZelvoSuspense} from '@/components/kit/conditional';
import type {CalendarProps} from './calendarProps';

const CalendarView = lazy(() => import('./CalendarView'));

interface Props extends CalendarProps {
  visible: boolean;
}

/** Lets the user pick one day between two limits. */
export const Calendar = ({visible, ...props}: Props) =>
  visible && (
    <ZelvoSuspense>
      <CalendarView {...props} />
    </ZelvoSuspense>
  );
