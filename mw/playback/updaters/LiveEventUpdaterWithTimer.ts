import {Log} from '@/foundation/core/log';
import {Timer} from '@/foundation/events';
import {getKnownEndOnAir} from '@/mw/catalog/endOnAir';
import {LiveEventUpdater} from './LiveEventUpdater';

const TAG = 'LiveEventUpdaterWithTimer';

/** Also looks for the next programme by itself, when no position reports come. */
export class LiveEventUpdaterWithTimer extends LiveEventUpdater {
  private timer: Timer | null = null;

  startTrackEventChange(): void {
    Log.debug(TAG, 'startTrackEventChange');
    this.timer ??= new Timer();
    this.updateTimer();
  }

  stopTrackEventChange(): void {
    Log.debug(TAG, 'stopTrackEventChange');
    this.timer?.stop();
  }

  override release(): void {
    this.timer?.stop();
    this.timer = null;
    super.release();
  }

  protected updateTimer(): void {
    const delayMS = this.calculateNextTrackEventDelayMS();
    Log.debug(TAG, `updateTimer: delayMS: ${delayMS}`);
    this.timer?.start(() => void this.checkAgain(), delayMS);
  }

  protected calculateNextTrackEventDelayMS(): number {
    const now = Date.now();
    const end = this.getNextChange();
    if (end > now) return end + 1000 - now;
    const next = this.timestamp?.getTime() ?? 0;
    return next > now ? next - now : this.getMinTrackDelayMS();
  }

  /** When the guide knows of another programme; 0 for never. */
  protected getNextChange(): number {
    return this.currentEvent ? getKnownEndOnAir(this.currentEvent, this.channel) : 0;
  }

  protected getMinTrackDelayMS(): number {
    return 30_000;
  }

  private async checkAgain(): Promise<void> {
    await this.waitForUpdate(Date.now() / 1000);
    this.updateTimer();
  }
}
