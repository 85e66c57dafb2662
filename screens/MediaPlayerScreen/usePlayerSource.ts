import {useState} from 'react';
import type {PlayerSource} from '@/components/mediaplayer/PlayerSource';
import type {MediaPlayerParams} from '@/components/navigation/routeParams';
import {useLock} from '@/components/player/hooks/useLock';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {Log} from '@/foundation/core/log';
import {MediaType} from '@/foundation/domain/mediaKinds';
import {useLazyEffect, useNavigation} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

const TAG = 'MediaPlayerScreen';

const loaders: Partial<Record<MediaType, (id: string) => Promise<PlayerSource>>> = {
  [MediaType.Title]: id => mw.catalog.getTitleById(id),
  // A recording is known by its event.
  [MediaType.Recording]: id => mw.catalog.getEventById(id),
  [MediaType.Event]: id => mw.catalog.getEventById(id),
  [MediaType.LiveEvent]: id => mw.catalog.getLiveEventById(id),
  [MediaType.Download]: id => mw.downloadManager.getDownloadById(id),
};

async function load(id: string | undefined, type: MediaType | undefined): Promise<PlayerSource> {
  const loader = type && Object.hasOwn(loaders, type) ? loaders[type] : undefined;
  if (!loader || !id) throw new Error(ErrorType.InvalidParameter, `Media type ${type} is not supported`);
  return loader(id);
}

/** What the route asks to play: the media that it carries, or the one that it names. */
export function usePlayerSource({source, id, sourceType}: Partial<MediaPlayerParams>): {
  source: PlayerSource | undefined;
  hasFailed: boolean;
} {
  const navigation = useNavigation();
  const {unlock} = useLock();
  const [resolved, setResolved] = useState<PlayerSource | undefined>(source);
  const [hasFailed, setFailed] = useState(false);
  if (source && source !== resolved) setResolved(source);

  useLazyEffect(() => {
    if (source) return undefined;
    let isCurrent = true;
    setFailed(false);
    const resolve = async () => {
      const loaded = await load(id, sourceType);
      // A link has not come by the launcher, which asks for the PIN.
      const isAllowed = isCurrent && (await unlock(loaded));
      if (!isCurrent)
        Log.debug(TAG, 'Parameters changed before media has been loaded, skipping source change');
      else if (isAllowed) setResolved(loaded);
      else navigation?.goBack();
    };
    resolve().catch((error: unknown) => {
      Log.error(TAG, `Error fetching media for id=${id} sourceType=${sourceType}:`, error);
      if (isCurrent) setFailed(true);
    });
    return () => {
      isCurrent = false;
    };
  }, [source, id, sourceType]);

  return {source: source ?? resolved, hasFailed};
}
