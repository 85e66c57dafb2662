import {useEffect, useState} from 'react';
import {Log} from '@/foundation/core/log';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';

/** What the channel has on, asked for again with each new date. After a failure the last answer stays. */
export function useCurrentEvent(
  channel: ChannelObject | null | undefined,
  nowDate: Date,
): EventObject | null {
  const [event, setEvent] = useState<EventObject | null>(null);
  useEffect(() => {
    if (!channel || channel.isVirtual) return undefined;
    let isLatest = true;
    mw.catalog.getCurrentEvent(channel).then(
      answer => isLatest && setEvent(answer),
      (error: unknown) =>
        Log.error('useCurrentEvent', 'Error getting current event for channel: ', channel, error),
    );
    return () => {
      isLatest = false;
    };
  }, [channel, nowDate]);
  return event;
}
