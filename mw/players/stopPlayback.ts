import {Log} from '@/foundation/core/log';

const TAG = 'PlayersManager';

interface StoppablePlayer {
  stop(): Promise<unknown>;
}

interface Playback {
  main: StoppablePlayer;
  audio: StoppablePlayer;
  /** Absent where the device cannot cast. */
  cast?: {teardown(): Promise<unknown>} | undefined;
}

/** One after another; what fails holds nothing up. */
export async function stopPlayback({main, audio, cast}: Playback): Promise<void> {
  const steps: [failure: string, step: () => Promise<unknown> | undefined][] = [
    ['error stopping main player', () => main.stop()],
    ['error stopping audio player', () => audio.stop()],
    ['ChromecastModule teardown error', () => cast?.teardown()],
  ];
  for (const [failure, step] of steps) {
    try {
      await step();
    } catch (error) {
      Log.error(TAG, `uninitialize: ${failure}`, error);
    }
  }
}
