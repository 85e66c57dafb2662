import {useDeferredValue, useRef, useState} from 'react';
import {haveSameIds} from '@/components/kit/data/haveSameIds';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {startTimeout} from '@/foundation/core/async';
import {DateUtils} from '@/foundation/core/dates';
import {isTitle} from '@/foundation/domain';
import {useFunction, useLazyEffect} from '@/foundation/hooks';
import type {Extra} from '@/mw/bo-proxy/bo/extra';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {loadRecommendations} from './loaders';

/** Milliseconds after which the back office, too, takes a rental for ended. */
const clockTolerance = DateUtils.msInMin;

/** Milliseconds until each look at whether who cannot watch it has bought it, or a plan, on another device. */
const purchaseChecks = [15, 15, 30, 60, 120, 240].map(seconds => seconds * DateUtils.msInSec);

/** What a details screen describes: as it was read, or as a purchase has left it since. */
export function useItem(read: (extra: Extra) => Promise<MediaObject>) {
  const updates = useRef(0);
  const {data, error, reload} = useScreenData(async extra => {
    const number = updates.current;
    return {media: await read(extra), number};
  });
  const [update, setUpdate] = useState<{media: MediaObject; number: number}>();
  const updateMedia = useFunction((media: MediaObject) => setUpdate({media, number: ++updates.current}));
  // What was asked for before a purchase may come after it.
  const media = update && !(data && data.number >= update.number) ? update.media : data?.media;
  useLazyEffect(() => {
    const end = media && isTitle(media) ? media.rentalEnd() : undefined;
    return end && startTimeout(reload, end.getTime() - Date.now() + clockTolerance);
  }, [media]);
  const checks = useRef(0);
  useLazyEffect(() => {
    const pause = media && isTitle(media) && !media.isPlayAllowed() && purchaseChecks[checks.current];
    const check = () => {
      checks.current++;
      void reload();
    };
    return pause ? startTimeout(check, pause) : undefined;
  }, [media]);
  return {media, error, reload, updateMedia};
}

const none: readonly MediaObject[] = [];

/** They stand below the item, and may be drawn after it. Absent until they are known. */
export function useRecommendations(media: MediaObject | undefined): readonly MediaObject[] | undefined {
  const {data, isMissing} = useScreenData(
    async () => (media ? loadRecommendations(media) : []),
    [media?.id],
    {
      enabled: media !== undefined,
      isSame: haveSameIds,
    },
  );
  return useDeferredValue(isMissing ? none : data);
}
