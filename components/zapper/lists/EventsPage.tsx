/*
 * Joins a date picker to the event list of one channel: the picked index selects an entry of
 * `dates`, and that entry becomes the list's `startTime`.
 */
import {useState} from 'react';
import {DatePicker} from './DatePicker';
import {OneChannelEpg, type OneChannelEpgProps} from './OneChannelEpg';

export interface DaySelection {
  dates: readonly Date[];
  selectedDateIndex: number;
  setSelectedDateIndex: (index: number) => void;
}

interface Props extends DaySelection, Omit<OneChannelEpgProps, 'startTime'> {
  dateFormat: string;
  itemWidthRatio: number;
}

/** A date picker, and under it the events of a channel on that day. */
export function EventsPage({
  dates,
  selectedDateIndex,
  setSelectedDateIndex,
  dateFormat,
  itemWidthRatio,
  ...list
}: Props) {
  // Kept from the first render: the list reloads when the milliseconds of `startTime` change, so a
  // new Date on each render would keep it loading whenever the index has no date.
  const [now] = useState(() => new Date());
  return (
    <>
      <DatePicker
        {...{dates, selectedDateIndex, dateFormat, itemWidthRatio}}
        onDateChangedHandler={setSelectedDateIndex}
      />
      <OneChannelEpg {...list} startTime={dates[selectedDateIndex] ?? now} />
    </>
  );
}
