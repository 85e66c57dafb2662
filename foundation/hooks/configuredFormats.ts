/*
 * Holds the configured time and date formats as component state, read from `mw.configuration` at
 * the first render and again at the matching event of `mw.customer`, so that the component renders
 * with the new format.
 */
import {useState} from 'react';
import {CustomerEvent} from '@/foundation/domain/CustomerEvent';
import {mw} from '@/mw/mw';
import {useEventListener} from './useEventListener';

export const useTimeFormat = (): string => {
  const [format, setFormat] = useState(() => mw.configuration.timeFormat);
  useEventListener(
    CustomerEvent.TimeFormatChanged,
    () => setFormat(mw.configuration.timeFormat),
    mw.customer,
  );
  return format;
};

export const useDateFormat = (): string => {
  const [format, setFormat] = useState(() => mw.configuration.dateFormat);
  useEventListener(
    CustomerEvent.DateFormatChanged,
    () => setFormat(mw.configuration.dateFormat),
    mw.customer,
  );
  return format;
};
