import type {NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {PlaybackParameters} from './PlaybackParameters';

type Answer = Promise<NativePlayerAnswer | undefined>;

/** Skips that come while one is in flight go together as the next one; nothing else waits. */
export class SkipQueue {
  private accumulatedSkip = 0;
  /** The skip in flight, and the one that follows it with all that were asked for meanwhile. */
  private promiseChain: Answer | undefined;

  constructor(
    private readonly send: (change: PlaybackParameters) => Answer,
    /** The accumulated skip takes the way of any other change. */
    private readonly askAgain: (change: PlaybackParameters) => Answer,
  ) {}

  add(change: PlaybackParameters): Answer {
    const {skip, ...others} = change;
    if (skip === undefined) return this.send(change);
    if (this.promiseChain) {
      this.accumulatedSkip += skip;
      const hasOthers = Object.values(others).some(value => value !== undefined);
      return hasOthers ? this.send(others) : this.promiseChain;
    }
    this.promiseChain = this.sendSkip(change);
    return this.promiseChain;
  }

  private async sendSkip(change: PlaybackParameters): Answer {
    let answer: NativePlayerAnswer | undefined;
    try {
      answer = await this.send(change);
    } finally {
      this.promiseChain = undefined;
      const skip = this.accumulatedSkip;
      this.accumulatedSkip = 0;
      if (skip !== 0) answer = await this.askAgain({skip});
    }
    return answer;
  }
}
