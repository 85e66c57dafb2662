import {useState} from 'react';
import {getEpgDates} from '@/components/epg/shared/epgDates';
import {DateUtils} from '@/foundation/core/dates/DateUtils';
import {useLazyEffect, useLazyValue} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';

/** The days of the guide; the chosen one follows the programme that is shown. */
export function useDatePickerInfo({currentEvent}: {currentEvent?: EventObject | undefined}) {
  const dates = useLazyValue(getEpgDates);
  const [selectedDateIndex, setSelectedDateIndex] = useState(() =>
    Math.max(
      0,
      dates.findIndex(date => DateUtils.isSameDay(date, new Date())),
    ),
  );

  useLazyEffect(() => {
    if (!currentEvent) return;
    const day = DateUtils.startOfDay(currentEvent.start);
    const index = dates.findIndex(date => date >= day);
    if (index >= 0) setSelectedDateIndex(index);
  }, [currentEvent]);

  return {dates, selectedDateIndex, setSelectedDateIndex};
}
