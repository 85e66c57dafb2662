import {EventEmitter} from '@/foundation/events/EventEmitter';
import {CancelResponse} from './cancel';

export enum CancelEvent {
  Cancel = 'Cancel',
}

type CancelEvents = {[CancelEvent.Cancel]: void};
type Step<In extends unknown[], Out> = (...input: In) => Out | PromiseLike<Out>;

export type CancelablePipeline<Args extends unknown[], T> = ((...args: Args) => Promise<T>) & {
  cancel: () => void;
} & Pick<EventEmitter<CancelEvents>, 'on' | 'once' | 'off'>;

/**
 * Asynchronous steps in a row, each given the result of the one before. A cancelled run rejects with
 * `CancelResponse` when its step ends, so that what the step opened is known to whoever cleans up.
 * A new call cancels the run in hand; in its last step a run may call the pipeline again, and goes on.
 */
export function cancelablePipeline<A extends unknown[], T>(last: Step<A, T>): CancelablePipeline<A, T>;
export function cancelablePipeline<A extends unknown[], B, T>(
  first: Step<A, B>,
  last: Step<[B], T>,
): CancelablePipeline<A, T>;
export function cancelablePipeline<A extends unknown[], B, C, T>(
  first: Step<A, B>,
  second: Step<[B], C>,
  last: Step<[C], T>,
): CancelablePipeline<A, T>;
export function cancelablePipeline<A extends unknown[], B, C, D, T>(
  first: Step<A, B>,
  second: Step<[B], C>,
  third: Step<[C], D>,
  last: Step<[D], T>,
): CancelablePipeline<A, T>;
export function cancelablePipeline<A extends unknown[], B, C, D, E, T>(
  first: Step<A, B>,
  second: Step<[B], C>,
  third: Step<[C], D>,
  fourth: Step<[D], E>,
  last: Step<[E], T>,
): CancelablePipeline<A, T>;
export function cancelablePipeline(...steps: Step<never[], unknown>[]): CancelablePipeline<never[], unknown> {
  const events = new EventEmitter<CancelEvents>();
  const runs = new Set<{cancelled: boolean; inLastStep: boolean}>();

  const cancel = (): void => {
    if (runs.size === 0) return;
    for (const run of runs) run.cancelled = true;
    runs.clear();
    events.notify(CancelEvent.Cancel);
  };

  const call = async (...args: never[]): Promise<unknown> => {
    if ([...runs].some(({inLastStep}) => !inLastStep)) cancel();
    const run = {cancelled: false, inLastStep: false};
    runs.add(run);
    let input = args;
    try {
      for (const [index, step] of steps.entries()) {
        run.inLastStep = index === steps.length - 1;
        input = [(await step(...input)) as never];
        if (run.cancelled) break;
      }
    } catch (failure) {
      if (!run.cancelled) throw failure;
    } finally {
      runs.delete(run);
    }
    if (run.cancelled) throw new CancelResponse();
    return input[0];
  };

  return Object.assign(call, {
    cancel,
    on: events.on.bind(events),
    once: events.once.bind(events),
    off: events.off.bind(events),
  });
}
