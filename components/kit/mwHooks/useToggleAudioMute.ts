import {useEventListener, useForceUpdate, useFunction, useIsScreenFocused} from '@/foundation/hooks';
import {Log} from '@/foundation/core/log';
import {isAnyBrowser} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';

/** Browsers play nothing aloud that the user has not asked for. */
export const shouldForceAudioMuted = isAnyBrowser;

/** The user's last choice, for all previews until the application ends. */
let isMuted: boolean | undefined;

const mutePlayer = (muted: boolean): void => {
  mw.players.main
    .setAudioMuted(muted)
    .catch((error: unknown) => Log.warn('useToggleAudioMute', 'Cannot change the sound:', error));
};

/** The sound of previews; while `active` a preview that starts is muted as the last one was. */
export function useToggleAudioMute(active: boolean, defaultMuted: boolean) {
  const {forceUpdate} = useForceUpdate();
  const {isScreenFocused} = useIsScreenFocused();
  const audioMuted = isMuted ?? defaultMuted;

  const toggleAudioMute = useFunction((): void => {
    const {main} = mw.players;
    isMuted = !audioMuted;
    forceUpdate();
    if (main.isPlayerInitialized()) mutePlayer(isMuted);
  });
  const followChoice = () => {
    const {main} = mw.players;
    if (!main.isPlayerInitialized()) return;
    const isPlayerMuted = main.isAudioMuted();
    isMuted ??= isPlayerMuted;
    if (isMuted !== isPlayerMuted) mutePlayer(isMuted);
  };
  useEventListener(PlayerEvent.Ready, followChoice, mw.players.main, active && isScreenFocused);
  return {audioMuted, toggleAudioMute};
}
