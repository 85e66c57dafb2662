import type {ComponentType} from 'react';
import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {Action} from '@/components/mediadetails/actions/Action';
import {getMediaActions} from '@/components/mediadetails/actions/getMediaActions';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent, isLiveEvent, isRecording, isTitle} from '@/foundation/domain';
import {useFunction, useSafeAwait} from '@/foundation/hooks';
import {promptExtra} from '@/mw/bo-proxy/bo/extra';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

const TAG = 'DirectPlayback';
const playActions: readonly unknown[] = [Action.WATCH, Action.WATCH_NOW, Action.RESTART];

const isPlayable = (media: MediaObject) =>
  getMediaActions(media).some(action => playActions.includes(action));

type LauncherOptions = Parameters<typeof usePlayerLauncher>[0];
type Target = {source: MediaObject} | {channelId: string};

async function findTarget(media: MediaObject): Promise<Target | undefined> {
  if (isTitle(media)) {
    // Titles from lists carry neither entitlement nor bookmark.
    const title = await mw.catalog.getTitleById(media.id, promptExtra);
    return isPlayable(title) ? {source: title} : undefined;
  }
  if (isChannel(media)) return {channelId: media.id};
  if (isEvent(media) && (media.isPPV || isOnAir(media))) return {channelId: media.channelId};
  const canStart = isLiveEvent(media)
    ? media.getIsActive()
    : (isEvent(media) ? media.hasTstv : isRecording(media)) && isPlayable(media);
  return canStart ? {source: media} : undefined;
}

/** Starts an item without the way over its details. The caller draws the launcher's component. */
export const useDirectPlayback = (options?: LauncherOptions) => {
  const {startPlayback, renderPlayerLauncherComponent} = usePlayerLauncher(options);
  const safeAwait = useSafeAwait();
  const startDirectPlayback = useFunction(
    async ({
      media,
      location,
    }: {
      media: MediaObject;
      location?: ContentLocation | undefined;
    }): Promise<void> => {
      const target = await safeAwait(findTarget(media));
      const description = `id=${media.id} type=${media.getType()}`;
      if (!target) throw new Error(`Media cannot be started directly ${description}`);
      if ('source' in target) {
        Log.info(TAG, `Start playback in media launcher for media ${description}`);
        return startPlayback({source: target.source, contentLocation: location});
      }
      Log.info(TAG, `Start playback in zapper for channelId=${target.channelId} eventId=undefined`);
      return startPlayback({
        tvScreenParams: {
          channelId: target.channelId,
          contentLocation: location,
          viewMode: ViewMode.OneChannelEpg,
        },
        contentLocation: location,
      });
    },
  );
  return {startDirectPlayback, renderPlayerLauncherComponent};
};

type DirectPlaybackProps = ReturnType<typeof useDirectPlayback>;

export const withDirectPlayback = <Props extends object>(
  Wrapped: ComponentType<Props & DirectPlaybackProps>,
  options?: LauncherOptions,
) => {
  const WithDirectPlayback = (props: Props) => <Wrapped {...props} {...useDirectPlayback(options)} />;
  WithDirectPlayback.displayName = Wrapped.displayName ?? Wrapped.name;
  return WithDirectPlayback;
};

/** The press of a tile that plays at once; where that fails the tile does what it would have done. */
export const useDirectPlaybackPress = (tag: string) => {
  const {startDirectPlayback, renderPlayerLauncherComponent} = useDirectPlayback();
  const playOrFallBack = useFunction((media: MediaObject, location: string, fallback?: () => void): void => {
    startDirectPlayback({media, location}).catch((error: unknown) => {
      Log.error(tag, `Failed to start playback. Executing fallback: ${Boolean(fallback)}`, error);
      fallback?.();
    });
  });
  return {playOrFallBack, renderPlayerLauncherComponent};
};
