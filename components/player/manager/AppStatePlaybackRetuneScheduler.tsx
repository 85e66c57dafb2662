/*
 * Ties the shared retune scheduler to the state of the app: becoming active asks it to schedule a
 * retune, and each other state cancels the scheduled one. A failure to schedule is only logged.
 */
import {Log} from '@/foundation/core/log';
import {UseAppState} from './hookComponents';
import {PlaybackRetuneScheduler} from './PlaybackRetuneScheduler';

function followAppState(state: string): void {
  const scheduler = PlaybackRetuneScheduler.getInstance();
  if (state !== 'active') {
    scheduler.cancelScheduledRetune(false);
    return;
  }
  scheduler
    .scheduleRetuneOnAppActivate()
    .catch((error: unknown) => Log.error('PlaybackRetuneScheduler', 'Could not schedule the retune', error));
}

/** A retune that falls due in the background happens on the return. */
export const AppStatePlaybackRetuneScheduler = () => <UseAppState onAppStateChange={followAppState} />;
AppStatePlaybackRetuneScheduler.displayName = 'AppStatePlaybackRetuneScheduler';
