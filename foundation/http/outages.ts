import {networkInfo} from '@/foundation/device/networkInfo';
import {EventEmitter} from '@/foundation/events';

/** Milliseconds without any good answer. A single service that fails beside others makes no outage. */
const shortestOutage = 10_000;

class Outages extends EventEmitter<{over: void}> {
  private failingSince: number | undefined;
  private isOnline: boolean | undefined;

  /** What the requests of the application say. */
  public note(isAnswered: boolean): void {
    const since = this.failingSince;
    this.failingSince = isAnswered ? undefined : (since ?? Date.now());
    if (isAnswered && since !== undefined && Date.now() - since >= shortestOutage) this.notify('over');
  }

  /** What the host says. */
  public followNetwork(): void {
    if (this.isOnline !== undefined) return;
    this.isOnline = false;
    networkInfo
      .addEventListener(({isInternetReachable}) => {
        const isBack = isInternetReachable && !this.isOnline;
        this.isOnline = isInternetReachable;
        if (isBack) this.notify('over');
      })
      .catch(() => {
        this.isOnline = undefined;
      });
  }
}

/** Tells when the servers can be reached again. */
export const outages = new Outages();
