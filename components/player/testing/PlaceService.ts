import {delay} from '@/foundation/core/async';
import {Error} from '@/foundation/core/errors/Error';
import {ErrorType} from '@/foundation/core/errors/ErrorType';

/** Seconds between what a viewer has seen last and what the operator knows: positions come in ticks. */
const tolerance = 7;

interface Reached {
  second: number;
  /** So far on it counts as seen, and the next start forgets it. */
  isOver: boolean;
  /** The operator's word was not to be had before: then the place that lies farther counts. */
  isUnread: boolean;
}

/** The operator's memory of who is where, with its moods, beside what each viewer would swear to. */
export class PlaceService {
  mood: 'well' | 'refusing' | 'silent' = 'well';
  private missedAt = -Infinity;
  private readonly known = new Map<string, number>();
  private readonly reached = new Map<string, Reached>();

  constructor(private readonly isOnline: () => boolean) {}

  async read(viewer: string, id: string): Promise<number> {
    await this.answer();
    return this.known.get(`${viewer} ${id}`) ?? 0;
  }

  async write(viewer: string, id: string, second: number): Promise<void> {
    // Its answer may still be lost.
    if (this.isOnline() && this.mood === 'well') this.known.set(`${viewer} ${id}`, Math.floor(second));
    await this.answer();
  }

  watch(viewer: string, id: string, reached: Reached): void {
    // Who is at the beginning is nowhere yet.
    if (reached.second > 2) this.reached.set(`${viewer} ${id}`, reached);
    else this.reached.delete(`${viewer} ${id}`);
  }

  /** Whether a start by the bookmark may begin there, as far as anybody could know `since` it was asked for. */
  isPlausible(viewer: string, id: string, second: number, length: number, since: number): boolean {
    const key = `${viewer} ${id}`;
    const candidates = [this.known.get(key) ?? 0, this.reached.get(key)?.second ?? 0];
    const isOver = (each: number) => each > 0.9 * length;
    if (this.missedAt >= since || candidates.some(isOver)) candidates.push(0);
    return candidates.some(each => Math.abs(each - second) <= tolerance);
  }

  /** What the operator does not know as its viewer does. */
  get forgotten(): string[] {
    return [...this.reached].flatMap(([key, {second, isOver, isUnread}]) => {
      const known = this.known.get(key) ?? 0;
      const isRight =
        Math.abs(known - second) <= tolerance || (isUnread && known >= second) || (isOver && known === 0);
      return isRight ? [] : [`${key} is at ${second}, for the operator at ${known}`];
    });
  }

  private async answer(): Promise<void> {
    const {mood} = this;
    const isHeard = this.isOnline();
    if (mood !== 'well') this.missedAt = Date.now();
    await delay(mood === 'silent' ? 40_000 : 100);
    if (mood === 'well' && isHeard && this.isOnline()) return;
    this.missedAt = Date.now();
    throw new Error(this.isOnline() ? ErrorType.BOUnavailableError : ErrorType.NetworkRequestFailed);
  }
}
