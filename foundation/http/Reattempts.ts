import {Timer} from '@/foundation/events';
import {randomBetween} from '@/foundation/utils';
import {outages} from './outages';

/** Milliseconds: growing to about a minute, and another for each client, or all would come back in the same second. */
const getPause = (failures: number): number => 2 ** Math.min(failures, 6) * randomBetween(500, 1500);

/** Asks again for what could not be read. */
export class Reattempts {
  private failures = 0;
  private read: (() => void) | undefined;
  private readonly timer = new Timer();

  public get isWaiting(): boolean {
    return this.read !== undefined;
  }

  /** After each failure: soon, then later and later, and shortly after an outage in any case. */
  public schedule(read: () => void): void {
    this.awaitServers(read);
    this.failures += 1;
    this.start();
  }

  /** Only after an outage: at other times what fails is not there at all. */
  public awaitServers(read: () => void): void {
    this.stop();
    this.read = read;
    outages.followNetwork();
    outages.on('over', this.hasten);
  }

  /** After a success, or when nobody wants it any more. */
  public end(): void {
    this.stop();
    this.failures = 0;
  }

  private readonly hasten = (): void => {
    this.failures = 1;
    this.start();
  };

  private start(): void {
    this.timer.start(() => {
      const {read} = this;
      this.stop();
      read?.();
    }, getPause(this.failures));
  }

  private stop(): void {
    this.timer.stop();
    this.read = undefined;
    outages.off('over', this.hasten);
  }
}
