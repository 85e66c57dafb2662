import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';

/**
 * When the rendition changes in the middle of a refresh, the library finds no playlist in use and takes the live window
 * for empty: the next playlist would lose all that can be wound back.
 */
export function keepLiveWindow(player: shaka.Player): void {
  const timeline = () => player.getManifest()?.presentationTimeline;
  let length = 0;
  player.addEventListener('unloading', () => (length = 0));
  // A broadcast that keeps all of itself has a length as well. The library would begin it at its beginning, and the
  // element could seek no further than the broadcast had come by then.
  player.addEventListener('canupdatestarttime', () => {
    if (player.isInProgress()) timeline()?.setDuration(Infinity);
  });
  for (const event of ['loaded', 'manifestupdated']) {
    player.addEventListener(event, () => {
      const current = player.getSegmentAvailabilityDuration();
      if (current) length = current;
      else if (length) timeline()?.setSegmentAvailabilityDuration(length);
    });
  }
}
