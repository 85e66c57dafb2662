/*
 * Gives components the current date as state that ticks, and date formatters that follow the
 * configured formats. The time text is derived from the ticking date, and a changed format gives
 * new text or a new formatter without waiting for a tick.
 */
import {useCallback, useEffect, useMemo, useState} from 'react';
import {DateUtils} from '@/foundation/core/dates';
import {getTime} from '@/foundation/dates';
import {useDateFormat, useTimeFormat} from './configuredFormats';

/** For `useNowDate`: the date is never refreshed. */
export const invalidInterval = -1;

/** The current date, refreshed every `interval` seconds. */
export const useNowDate = (interval = 30): Date => {
  const [date, setDate] = useState(() => new Date());
  useEffect(() => {
    if (interval === invalidInterval) return undefined;
    const refresh = () => setDate(new Date());
    // The stored date may be old when the effect runs, say after `interval` went from -1 to 30;
    // without this call it would stay old for another 30 seconds.
    refresh();
    const handle = setInterval(refresh, interval * DateUtils.msInSec);
    return () => clearInterval(handle);
  }, [interval]);
  return date;
};

/** The current time in the format of the user. */
export const useCurrentTime = (interval?: number): string => {
  const date = useNowDate(interval);
  const format = useTimeFormat();
  return useMemo(() => getTime(date, format), [date, format]);
};

type DateValue = Date | number | string;

const useFormatter = (format: string): ((value: DateValue) => string) =>
  useCallback(value => DateUtils.formatDate(new Date(value), format), [format]);

/**
 * The object is new at each render, while `formatDate` changes only with the format.
 */
export const useDateFormatter = () => ({formatDate: useFormatter(useDateFormat())});

export const useDateTimeFormatter = () => ({
  formatDateTime: useFormatter(`${useDateFormat()} ${useTimeFormat()}`),
});
