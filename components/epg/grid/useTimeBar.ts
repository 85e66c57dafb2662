import type {SharedValue} from 'react-native-reanimated';
import {withinBoundaries} from '@/foundation/utils';
import {initialXOffset} from '../shared/epgConstants';
import {usePositionBlock} from '../shared/usePositionBlock';
import {halfHour, timeForOffset} from './gridGeometry';
import {timebarItemWidth} from './TimeBarTile';

/** So many half hours before and after a beginning, the label of the present time lies over that of the beginning. */
const covered = {from: -0.15, until: 0.4};

/** The half hours in sight, and a bar's width of them on either side, each with the share of it that has gone. */
export function useTimeBar(position: SharedValue<number>, timeBarWidth: number, origin: number, now: number) {
  const pageLength = Math.max(1, Math.ceil(timeBarWidth / timebarItemWidth));
  const page = usePositionBlock(position, pageLength * timebarItemWidth, initialXOffset());
  return Array.from({length: 4 * pageLength}, (_, index) => {
    const left = ((page - 1) * pageLength + index) * timebarItemWidth;
    const start = timeForOffset(left, origin);
    const age = (now - start) / halfHour;
    return {
      start,
      left,
      progress: withinBoundaries(0, 1, age),
      isCovered: age > covered.from && age < covered.until,
    };
  });
}
