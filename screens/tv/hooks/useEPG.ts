import {useState} from 'react';
import {toError, type Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useLazyEffect, useSafeAwait} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {TAG} from './tvScreenParams';

const reachMs = 7_200_000;

/** Has the catalog load the programmes around now, so that they are at hand. */
export function useEPG(channels: ChannelObject[]): {error: Error | undefined} {
  const [error, setError] = useState<Error>();
  const safeAwait = useSafeAwait();

  useLazyEffect(() => {
    if (channels.length === 0) return;
    Log.info(TAG, 'Loading EPG data for channels');
    const now = Date.now();
    const request = {channels, startTime: new Date(now - reachMs), endTime: new Date(now + reachMs)};
    safeAwait(mw.catalog.getEPG(request)).catch((failure: unknown) => {
      Log.error(TAG, 'Error fetching epg data: ', failure);
      setError(toError(failure));
    });
  }, [channels]);

  return {error};
}
