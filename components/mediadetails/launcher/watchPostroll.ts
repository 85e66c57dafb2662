/*
 * Moves the running video to its post-roll and turns the player's next end or stop event into a
 * yes or no for the launcher.
 */
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';

const TAG = 'PlayerLauncher';

/** Skips to the post-roll advertisement of the running video; answers whether it was watched to its end. */
export function watchPostroll(): Promise<boolean> {
  const player = mw.players.main;
  const position = player.getPostrollAdPosition();
  // Having no post-roll counts as watched, so the launcher goes straight on.
  if (position === undefined) {
    Log.info(TAG, 'watchPostroll: no postroll in VOD');
    return Promise.resolve(true);
  }
  return new Promise(resolve => {
    // Every outcome passes through here, so both listeners are removed and later playback cannot
    // trigger them.
    const end = (watched: boolean, reason: string) => {
      Log.info(TAG, `watchPostroll: ${reason}`);
      player.off(PlayerEvent.EndOfContent, onWatched);
      player.off(PlayerEvent.StopRequested, onStopped);
      resolve(watched);
    };
    const onWatched = () => end(true, 'postroll watched to the end');
    const onStopped = () => end(false, 'playback stopped');
    // Attached before the skip, so an event raised during it is not missed.
    player.on(PlayerEvent.EndOfContent, onWatched);
    player.on(PlayerEvent.StopRequested, onStopped);
    Log.info(TAG, 'watchPostroll: skipping to postroll position', position);
    // A failed skip answers false instead of rejecting, which cancels the waiting request.
    player.changeParameters({position}).catch((error: unknown) => end(false, `skipping failed: ${error}`));
  });
}
