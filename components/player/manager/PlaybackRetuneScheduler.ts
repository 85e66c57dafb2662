import {startTimeout} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {getMillisecondsToEndOfCurrentEvent} from '@/foundation/media/time';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';

const TAG = 'PlaybackRetuneScheduler';

/** Tunes a channel again when its programme ends. */
export class PlaybackRetuneScheduler {
  private static readonly instance = new PlaybackRetuneScheduler();

  private stopTimer: (() => void) | null = null;
  private lastScheduleRequest: {tuneTimestamp: number; channel: ChannelObject; tune: () => void} | null =
    null;

  static getInstance = (): PlaybackRetuneScheduler => PlaybackRetuneScheduler.instance;

  /** What is not forgotten is taken up again when the application becomes active. */
  cancelScheduledRetune(forget = true): void {
    if (this.stopTimer) Log.debug(TAG, 'Cancelling the scheduled retune');
    this.stopTimer?.();
    this.stopTimer = null;
    if (forget) this.lastScheduleRequest = null;
  }

  scheduleRetune(channel: ChannelObject, tune: () => void, delay: number): void {
    this.cancelScheduledRetune();
    this.stopTimer = startTimeout(tune, delay);
    Log.debug(TAG, `Scheduled a retune of ${channel} in ${delay / 1000} s`);
  }

  async scheduleRetuneOnNextEvent(channel: ChannelObject, tune: () => void): Promise<void> {
    const left = await getMillisecondsToEndOfCurrentEvent(channel);
    if (!left) return;
    this.scheduleRetune(channel, tune, left);
    this.lastScheduleRequest = {tuneTimestamp: Date.now() + left, channel, tune};
  }

  async scheduleRetuneOnAppActivate(): Promise<void> {
    if (!this.lastScheduleRequest) return;
    const {tuneTimestamp, channel, tune} = this.lastScheduleRequest;
    if (tuneTimestamp < Date.now()) this.scheduleRetune(channel, tune, 0);
    else await this.scheduleRetuneOnNextEvent(channel, tune);
  }
}
