import {useState} from 'react';
import {zelvoAppState, ZelvoAppStateEventType} from '@/foundation/core/appState';
import {DateUtils} from '@/foundation/core/dates';
import {useEventListener, useFunction, useInterval} from '@/foundation/hooks';
import {getEpgDates} from './epgDates';

/** The local midnights that the guide can show, also on the next day and after a long sleep of the device. */
export function useEpgDates(): readonly Date[] {
  const [dates, setDates] = useState(() => getEpgDates());
  const renew = useFunction(() => {
    const next = getEpgDates();
    if (next[0]?.getTime() !== dates[0]?.getTime()) setDates(next);
  });
  useInterval(renew, DateUtils.msInMin);
  useEventListener(ZelvoAppStateEventType.Change, renew, zelvoAppState);
  return dates;
}
