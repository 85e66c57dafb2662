/*
 * Gives a component its own notifier and stops it at unmount. The notifier is driven in two ways:
 * the effect follows the given media while autoRun is set, and watchEntitlement follows one
 * purchase and lets its caller wait for the end.
 */
import {useEffect} from 'react';
import {isCancelResponse} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {isTitle} from '@/foundation/domain/guards';
import {UpdateMediaParams} from '@/foundation/domain/mediaKinds';
import {useFunction, useLazyValue, useUnmountEffect} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {EntitlementStateChangeEvent, EntitlementStateChangeNotifier} from './EntitlementStateChangeNotifier';

const refresh = (media: MediaObject) => mw.catalog.updateMedia(media, UpdateMediaParams.EntitlementState);

interface Options {
  media?: MediaObject | null | undefined;
  /** Follow the media from the start, should its purchase be in progress. */
  autoRun?: boolean | undefined;
}

export function useEntitlementStateChangeNotifier({media, autoRun = false}: Options = {}) {
  const notifier = useLazyValue(() => new EntitlementStateChangeNotifier(refresh));

  useEffect(() => {
    if (!autoRun || !isTitle(media)) return undefined;
    // When the media changes, React runs the cleanup first, so the old title is stopped before the
    // new one starts.
    notifier.start(media);
    return () => notifier.stop();
  }, [autoRun, media, notifier]);
  useUnmountEffect(() => notifier.stop());

  /** Resolves when the state has settled, or cannot be learnt. */
  const watchEntitlement = useFunction(
    (watched: MediaObject) =>
      new Promise<void>(resolve => {
        // The listener goes on before the refresh, since a state that has settled by then is told
        // during refreshAndStart and would be missed.
        notifier.once(EntitlementStateChangeEvent.StateChanged, resolve);
        notifier.refreshAndStart(watched).catch((error: unknown) => {
          // A cancelled refresh is not logged, but it too removes the listener and resolves, so
          // the caller is not left waiting.
          if (!isCancelResponse(error))
            Log.error('watchEntitlement', `Could not refresh ${watched.id}`, error);
          notifier.off(EntitlementStateChangeEvent.StateChanged, resolve);
          resolve();
        });
      }),
  );

  return {entitlementStateChangeNotifier: notifier, watchEntitlement};
}
