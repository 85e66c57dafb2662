/*
 * Reads the parameters of the TV route and writes them back as playback moves on. The writers
 * compare with the values of the latest render and leave the route alone when nothing would
 * change; only the full screen reset writes regardless.
 */
import {useMemo} from 'react';
import type {TvScreenParams} from '@/components/mediadetails/launcher/PlaybackLaunchRequest';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent} from '@/foundation/domain/guards';
import {useFunction, useLazyEffect, useNavigation} from '@/foundation/hooks';
import {useRouteParams} from '@/foundation/hooks/navigation';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';

export const TAG = 'TvScreenHooks';

/** The route's parameters are requests: each is cleared once it has been acted on. */
export function useTvScreenParams({logOnRefresh = false} = {}): TvScreenParams {
  const {
    channelId,
    eventId,
    position,
    requestedByRoute,
    fullScreen,
    contentLocation = ContentLocation.Zapper,
  } = useRouteParams<TvScreenParams>();
  // The object stays the same while its values do, so effects that depend on it do not run again
  // for nothing. A new parameter has to be added to both lists.
  const params = useMemo(
    () => ({channelId, eventId, position, requestedByRoute, fullScreen, contentLocation}),
    [channelId, eventId, position, requestedByRoute, fullScreen, contentLocation],
  );
  useLazyEffect(() => {
    if (!logOnRefresh) return;
    const fields = Object.entries(params).map(([name, value]) => `${name}: ${value}`);
    Log.info(TAG, `Params: { ${fields.join(', ')} }`);
  }, [params]);
  return params;
}

/**
 * Spelled out as undefined so that old values are overwritten. A cleared contentLocation reads as
 * Zapper again, by the default above.
 */
const noMedia = {channelId: undefined, eventId: undefined, position: undefined, contentLocation: undefined};

export function useUpdateTvScreenParams({channelId, eventId, position, requestedByRoute}: TvScreenParams) {
  const navigation = useNavigation();
  const set = (params: TvScreenParams) => navigation?.setParams(params);

  return {
    updateMedia: useFunction((media: MediaObject) => {
      if (!isEvent(media) && !isChannel(media)) {
        Log.warn(TAG, `Unsupported type of media passed to updateNavigationParams: ${media.getType()}`);
        return;
      }
      const [name, asked] = isEvent(media) ? ['eventId', eventId] : ['channelId', channelId];
      // The id must come after noMedia, which would otherwise wipe it. Moving from channel c to
      // the event news writes eventId news and clears channelId. The same id is written again if a
      // position is still set, to clear that position.
      if (asked !== media.id || position !== undefined) set({...noMedia, [name]: media.id});
    }),
    resetMedia: useFunction(() => {
      // Position is compared with undefined because 0 is a position too.
      if (channelId || eventId || position !== undefined) set(noMedia);
    }),
    resetFullScreenParam: useFunction(() => set({fullScreen: undefined})),
    updatePosition: useFunction((next: StartPlace) => {
      if (next !== position) set({position: next});
    }),
    updateRequestedByRoute: useFunction((next: string | undefined) => {
      if (next !== requestedByRoute) set({requestedByRoute: next});
    }),
  };
}
