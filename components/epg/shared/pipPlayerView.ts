/*
 * Translates the name of a place on the screen into the player view that belongs there, and moves
 * the main player into that view once it is ready. The move is made for a focused screen outside
 * the browser.
 */
import {TopLevelPortalType} from '@/components/kit/portals';
import {Log} from '@/foundation/core/log';
import {NavigationFocusState} from '@/foundation/hooks/screenFocus';
import {isWeb} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {PlayerViews} from '@/platform/player/PlayerViews';

/**
 * Two names share the guide's view, so a location cannot be told back from a view.
 */
const viewsByLocation = new Map<string, PlayerViews>([
  ['epgEmbedded', PlayerViews.Epg],
  ['none', PlayerViews.Epg],
  [TopLevelPortalType.Fullscreen, PlayerViews.Fullscreen],
  ['channelDetails', PlayerViews.ChannelDetails],
]);

/**
 * An unlisted location gives undefined, which onPipPlayerViewReady takes as nothing to move.
 */
export const getPlayerView = (location: string): PlayerViews | undefined => viewsByLocation.get(location);

/** Moves the main player into the window that has become ready; a browser starts its player anew instead. */
export async function onPipPlayerViewReady(
  location: string,
  focusState: NavigationFocusState,
  tag: string,
): Promise<void> {
  Log.debug(tag, 'PIP player view is ready');
  const view = getPlayerView(location);
  if (isWeb || focusState !== NavigationFocusState.IsFocused || view === undefined) return;
  try {
    await mw.players.main.switchPlayerView(view);
  } catch (error) {
    Log.error(tag, 'onPipPlayerViewReady', 'Failed to switchPlayerView', error);
  }
}
