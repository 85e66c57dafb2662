import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import {isSoundJustReleased} from '@/platform/player/soundRelease';

const TAG = 'MediaPlayer';

export function toggleMainPlayerMute(): void {
  const {main} = mw.players;
  const muted = main.isAudioMuted();
  // Whoever presses the button in a silence that he has not ordered wants to hear.
  if (!muted && isSoundJustReleased()) return;
  // Else unmuting could not be heard.
  if (muted && main.getVolume() === 0) {
    main.setVolume(1).then(
      () => Log.debug(TAG, 'Audio volume brought back successfully'),
      (error: unknown) => Log.error(TAG, 'Failed to bring back audio volume:', error),
    );
  }
  main.setAudioMuted(!muted).then(
    () => Log.debug(TAG, 'unmuted'),
    (error: unknown) => Log.error(TAG, 'unmute', error),
  );
}
