import {Result, type Error} from '@/foundation/core/errors';
import {stringify} from '@/foundation/core/log';

/** Deferred work that calls back with at most one value. Making one does not run it. */
export class Effect<Value> {
  constructor(
    readonly run: (callback: (value: Value) => void) => void,
    readonly TAG?: string | undefined,
  ) {}

  /** Calls back at once. */
  static action<Value>(value: Value, tag = stringify(value)): Effect<Value> {
    return new Effect(callback => callback(value), tag);
  }

  /** The work is under way already: running the effect only waits for it. */
  static promise<Value>(promise: Promise<Value>, tag?: string): Effect<Result<Value>> {
    const outcome = promise.then(Result.success, (error: Error) => Result.failure(error));
    return new Effect(callback => void outcome.then(callback), tag);
  }

  /** Runs both together and calls back when both have. */
  static zip<A, B>(a: Effect<A>, b: Effect<B>): Effect<[A, B]> {
    const tag = [a.TAG, b.TAG].filter(Boolean).join(', ');
    return new Effect(callback => {
      let first: [A] | undefined;
      let second: [B] | undefined;
      const join = () => first && second && callback([...first, ...second]);
      a.run(value => {
        first = [value];
        join();
      });
      b.run(value => {
        second = [value];
        join();
      });
    }, tag);
  }

  /** An outcome of nothing stays nothing. */
  map<Next>(transform: (value: Value & {}) => Next): Effect<Next | undefined> {
    return new Effect(
      callback =>
        this.run(value => callback(value === undefined || value === null ? undefined : transform(value))),
      this.TAG,
    );
  }

  /** The next effect is made only when this one has called back. */
  flatMap<Next>(getNext: (value: Value) => Effect<Next>): Effect<Next> {
    return new Effect(callback => this.run(value => getNext(value).run(callback)), this.TAG);
  }

  toString(): string {
    return this.TAG ?? Object.prototype.toString.call(this);
  }
}

/** What a reducer starts: its value, if any, is the next action. */
export type ActionEffect<Action> = Effect<Action | undefined>;
