/*
 * Gets a channel or programme playing in a given player view with as little disturbance as it can.
 * It compares what the main player has, and where, with what is asked for, and then either tunes
 * through PlayerManager or just moves the picture. In both cases the caller's callback is passed
 * on, and failures end in the log instead of reaching the caller.
 */
import PlayerManager from '@/components/player/manager/PlayerManager';
import {TuneRequestState, type TuneRequest} from '@/components/player/manager/TuneRequest';
import {Log} from '@/foundation/core/log';
import {isChannel, isEvent} from '@/foundation/domain';
import {isWeb} from '@/foundation/platform';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {PlaybackParameters} from '@/mw/playback/PlaybackParameters';
import type {PlayerViews} from '@/platform/player/PlayerViews';

export interface PipRequest {
  playerView: PlayerViews;
  /** Else what plays goes on, or the last played channel starts. */
  channel?: ChannelObject | undefined;
  params?: PlaybackParameters | undefined;
  /**
   * Handed to PlayerManager when tuning; when nothing is tuned, tunePip calls it itself with
   * Completed.
   */
  callback?: TuneRequest['callback'] | undefined;
}

async function switchView(playerView: PlayerViews, tag: string): Promise<void> {
  try {
    await mw.players.main.switchPlayerView(playerView);
  } catch (error) {
    Log.warn(tag, 'onPlayerViewReady', error);
  }
}

/** Brings live television into a window; tunes only where moving the picture will not do. */
export async function tunePip(
  {playerView, channel, params, callback}: PipRequest,
  tag: string,
  isWanted: () => boolean,
): Promise<void> {
  try {
    const {main} = mw.players;
    // What the screen before has stopped may take a while to end.
    const media = main.isPlayerActive() ? main.getCurrentMedia() : undefined;
    const isElsewhere = main.getPlayerViewId() !== Number(playerView);
    // The order of the spread matters: params may replace the normal play rate of 1, but not the
    // content location, which is set last.
    const parameters = {parameters: {playRate: 1, ...params, contentLocation: ContentLocation.EPG}};
    // Tuning is needed in three cases: neither a channel nor an event is active, a browser has its
    // picture in another view, or the wanted channel has another id than the current media. Past
    // this test media is known to be a channel or an event.
    if (
      !(isChannel(media) || isEvent(media)) ||
      (isWeb && isElsewhere) ||
      (channel && channel.id !== media.id)
    ) {
      const wanted = channel ?? (await mw.catalog.getLastPlayedChannel());
      // Looking up the last played channel may take a while, so the caller is asked again here
      // whether it still wants the picture.
      if (isWanted()) PlayerManager.tune(wanted, playerView, parameters, callback);
      return;
    }
    Log.debug(tag, 'No need to tune media again');
    if (isElsewhere) await switchView(playerView, tag);
    // No tune request exists on this path, so one is put together for callers that wait for the
    // outcome.
    callback?.(TuneRequestState.Completed, {media, playerView, parameters, callback});
  } catch (error) {
    Log.debug(tag, 'Failed to get last played channel, error', error);
  }
}
