import {useState} from 'react';
import {mw} from '@/mw/mw';
import type {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {useEventListener} from './useEventListener';

const timeFormatChanged = 'TimeFormatChanged' as CustomerEvent.TimeFormatChanged;
const dateFormatChanged = 'DateFormatChanged' as CustomerEvent.DateFormatChanged;

export const useTimeFormat = (): string => {
  const [format, setFormat] = useState(() => mw.configuration.timeFormat);
  useEventListener(timeFormatChanged, () => setFormat(mw.configuration.timeFormat), mw.customer);
  return format;
};

export const useDateFormat = (): string => {
  const [format, setFormat] = useState(() => mw.configuration.dateFormat);
  useEventListener(dateFormatChanged, () => setFormat(mw.configuration.dateFormat), mw.customer);
  return format;
};
