/*
 * Settles on the media for the player. One that the route carries is taken as it is; otherwise id
 * and type pick a loader that asks the catalog or the download manager. The last one found stays
 * in state, so the player keeps its source when a later render finds none.
 */
import {useState} from 'react';
import {useScreenData} from '@/components/kit/data/useScreenData';
import type {PlayerSource} from '@/components/mediaplayer/PlayerSource';
import type {MediaPlayerParams} from '@/components/navigation/routeParams';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {MediaType} from '@/foundation/domain/mediaKinds';
import {promptExtra} from '@/mw/bo-proxy/bo/extra';
import {mw} from '@/mw/mw';

const loaders: Partial<Record<MediaType, (id: string) => Promise<PlayerSource>>> = {
  [MediaType.Title]: id => mw.catalog.getTitleById(id, promptExtra),
  // A recording is known by its event.
  [MediaType.Recording]: id => mw.catalog.getEventById(id),
  [MediaType.Event]: id => mw.catalog.getEventById(id),
  [MediaType.LiveEvent]: id => mw.catalog.getLiveEventById(id),
  [MediaType.Download]: id => mw.downloadManager.getDownloadById(id),
};

async function load(id: string | undefined, type: MediaType | undefined): Promise<PlayerSource> {
  // `hasOwn` keeps out names that every object inherits, such as `toString`, for which a plain
  // lookup would return a function.
  const loader = type && Object.hasOwn(loaders, type) ? loaders[type] : undefined;
  // Thrown inside an async function, this becomes a rejected promise and reaches the caller as
  // `hasFailed`, like a failed request.
  if (!loader || !id) throw new Error(ErrorType.InvalidParameter, `Media type ${type} is not supported`);
  return loader(id);
}

/** What the route asks to play: the media that it carries, or the one that it names. */
export function usePlayerSource({source, id, sourceType}: Partial<MediaPlayerParams>): {
  source: PlayerSource | undefined;
  hasFailed: boolean;
} {
  const {data: linked, error} = useScreenData(() => load(id, sourceType), [id, sourceType], {
    enabled: !source,
    // What plays is not replaced.
    isSame: () => true,
  });
  const [latest, setLatest] = useState<PlayerSource | undefined>(source);
  const found = source ?? linked;
  // Setting state while rendering makes React render again at once; the comparison with `latest`
  // is what ends that.
  if (found && found !== latest) setLatest(found);

  // Both can be set: an error after something was found leaves the source in place, so a caller
  // has to look at `source` first.
  return {source: found ?? latest, hasFailed: error !== undefined};
}
