import {useDeferredValue, useState} from 'react';
import {haveSameIds} from '@/components/kit/data/haveSameIds';
import {useScreenData} from '@/components/kit/data/useScreenData';
import type {Extra} from '@/mw/bo-proxy/bo/extra';
import {useFunction} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {loadRecommendations} from './loaders';

/** What a details screen describes: as it was read, or as a purchase has left it since. */
export function useItem(read: (extra: Extra) => Promise<MediaObject>) {
  const {data, error, reload} = useScreenData(read);
  const [update, setUpdate] = useState<{media: MediaObject; of: typeof data}>();
  const updateMedia = useFunction((media: MediaObject) => setUpdate({media, of: data}));
  return {media: update && update.of === data ? update.media : data, error, reload, updateMedia};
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
