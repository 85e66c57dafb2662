import {useState} from 'react';
import {useEpgDates} from '@/components/epg/shared/useEpgDates';
import {DateUtils} from '@/foundation/core/dates/DateUtils';
import {useFunction, useLazyEffect} from '@/foundation/hooks';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';

/** The days of the guide; the chosen one follows the programme that is shown. */
export function useDatePickerInfo({currentEvent}: {currentEvent?: EventObject | undefined}) {
  const dates = useEpgDates();
  const [selectedDate, setSelectedDate] = useState(() => new Date());

  useLazyEffect(() => {
    if (!currentEvent) return;
    const day = DateUtils.startOfDay(currentEvent.start);
    const date = dates.find(candidate => candidate >= day);
    if (date) setSelectedDate(date);
  }, [currentEvent]);

  const found = dates.findIndex(date => DateUtils.isSameDay(date, selectedDate));
  return {
    dates,
    // A day that the guide has left behind gives way to the present one.
    selectedDateIndex: found < 0 ? mw.configuration.epgPastRange : found,
    setSelectedDateIndex: useFunction((index: number) => setSelectedDate(dates[index] ?? selectedDate)),
  };
}
