import {Log} from '@/foundation/core/log';
import {useFunction, useIsScreenFocused} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import type {PlayerViews} from '@/platform/player/PlayerViews';
import {TAG} from './tvScreenParams';

/** Brings what plays into the view, while the screen is in front or its picture floats. */
export function usePlayerViewReadyCallback(view: PlayerViews, floating = false): () => void {
  const {isScreenFocused} = useIsScreenFocused();
  return useFunction(() => {
    const {main} = mw.players;
    if (!(isScreenFocused || floating) || !main.isPlayerActive()) return;
    main.switchPlayerView(view).catch((error: unknown) => Log.warn(TAG, 'Could not switch player', error));
  });
}
