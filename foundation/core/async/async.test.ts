/*
 * Checks the helpers for asynchronous work: cancelling, disposing, pipelines, queues, reading
 * pages, and limits in time. The first groups run on real timers and settle their promises by
 * hand, which fixes the order in which answers arrive; outcomeOf then tells what a promise has
 * come to, or that it is still pending. The last group uses a fake clock, so that waits of days
 * pass at once and can be checked to the millisecond.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {EventEmitter} from '@/foundation/events';
import {
  awaitEvent,
  cancelable,
  cancelablePipeline,
  CancelEvent,
  CancelResponse,
  createPromise,
  debounce,
  disposable,
  fetchWholeGeneratorContent,
  isEventTimeoutException,
  leadingPassDebounce,
  longDelay,
  makeCancelable,
  maxSafeTimeout,
  queued,
  queuedLatest,
  switchCalls,
  throttle,
} from '.';

const minute = 60_000;
const hour = 60 * minute;

/**
 * An immediate runs after the promise callbacks already queued, so chains of settled promises have
 * run to their end by then.
 */
const turn = () => new Promise(resolve => setImmediate(resolve));
/** What a promise has come to by now. */
const outcomeOf = async (promise: Promise<unknown>): Promise<unknown> => {
  // Stays if neither callback has run within the turn, which lets a test check a promise that
  // never settles without hanging on it.
  let outcome: unknown = 'pending';
  promise.then(
    value => (outcome = value),
    failure => (outcome = failure),
  );
  await turn();
  return outcome;
};

describe('cancelling and disposing', () => {
  it('rejects all pending calls of a cancelable, drops their later failures and lets new calls work', async () => {
    const answer = createPromise<string>();
    const load = cancelable((promise: Promise<string>) => promise);
    const [first, second] = [load(answer.promise), load(answer.promise)];
    load.cancel('left');
    expect(await outcomeOf(first)).toEqual(new CancelResponse('left'));
    expect(await outcomeOf(second)).toBeInstanceOf(CancelResponse);
    // The wrappers of both calls are already rejected, so this late failure changes nothing and is
    // not reported as unhandled.
    answer.reject(new TypeError('late'));
    expect(await outcomeOf(load(Promise.resolve('done')))).toBe('done');
  });

  it('needs nobody to listen to a cancelled promise', async () => {
    // The result is dropped with no handler on it. The cancel itself adds an empty one; without
    // that the rejection would be unhandled and fail the test run.
    makeCancelable(new Promise(() => {})).cancel();
    await turn();
  });

  it('keeps outcomes from the callers of a disposed function', async () => {
    const load = disposable(async (value: number) => value);
    expect(await outcomeOf(load(1))).toBe(1);
    const pending = load(2);
    load.dispose();
    // One call was pending at the disposal and one came after it; neither settles.
    expect([await outcomeOf(pending), await outcomeOf(load(3))]).toEqual(['pending', 'pending']);
  });
});

describe('cancelablePipeline', () => {
  it('hands each result to the next step and fails with the first failure', async () => {
    const pipeline = cancelablePipeline(
      (a: number, b: number) => a + b,
      async sum => {
        // Reached with -1 + 0 = -1, and the last step is then skipped. The good run goes from 3 to
        // 30 to the text 30.
        if (sum < 0) throw new RangeError('negative');
        return sum * 10;
      },
      product => `${product}`,
    );
    expect(await pipeline(1, 2)).toBe('30');
    await expect(pipeline(-1, 0)).rejects.toThrow(RangeError);
  });

  it('announces a cancel at once and rejects when the step in hand has ended', async () => {
    const step = createPromise<void>();
    const next = vi.fn();
    const onCancel = vi.fn();
    const pipeline = cancelablePipeline(() => step.promise, next);
    pipeline.once(CancelEvent.Cancel, onCancel);
    const run = pipeline();
    pipeline.cancel();
    // Listeners hear of the cancel inside the call to cancel, while the run still waits for its
    // step.
    expect(onCancel).toHaveBeenCalledTimes(1);
    expect(await outcomeOf(run)).toBe('pending');
    // Once a run is cancelled, the failure of its step is swallowed and the caller gets the
    // CancelResponse instead of this TypeError.
    step.reject(new TypeError('failed after the cancel'));
    expect(await outcomeOf(run)).toBeInstanceOf(CancelResponse);
    expect(next).not.toHaveBeenCalled();
  });

  it('cancels the run in hand for a new call, but not for one from its own last step', async () => {
    let fallback = createPromise<string>();
    const pipeline = cancelablePipeline(
      async (kind: string) => kind,
      async (kind): Promise<string> => (kind === 'first' ? pipeline('fallback') : fallback.promise),
    );
    const replaced = pipeline('first');
    // The earlier run is still in its first step, so this call cancels it. When this run later
    // calls the pipeline from its last step, no run is in an earlier step and nothing is
    // cancelled.
    const run = pipeline('first');
    expect(await outcomeOf(replaced)).toBeInstanceOf(CancelResponse);
    fallback.resolve('played');
    expect(await outcomeOf(run)).toBe('played');

    fallback = createPromise<string>();
    const cancelled = pipeline('first');
    // Lets the run reach its last step and start the inner one, so that the cancel meets both.
    await turn();
    pipeline.cancel();
    // The inner run rejects although its step succeeds, and the outer one, also marked as
    // cancelled, rejects in the same way.
    fallback.resolve('too late');
    expect(await outcomeOf(cancelled)).toBeInstanceOf(CancelResponse);
  });
});

describe('queues', () => {
  it('queued runs jobs in turn, also after a failed one, until disposed', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const done: string[] = [];
    const gate = createPromise<void>();
    const add = queued(async (job: string) => {
      if (job === 'bad') throw new TypeError('bad');
      if (job === 'slow') await gate.promise;
      done.push(job);
    });
    for (const job of ['bad', 'a', 'slow', 'dropped']) add(job);
    await turn();
    expect(done).toEqual(['a']);
    // The slow job has begun and waits at the gate, so it still finishes; the one behind it has
    // not begun and is dropped. A job added afterwards runs as usual.
    add.dispose();
    gate.resolve();
    await turn();
    add('later');
    await turn();
    expect(done).toEqual(['a', 'slow', 'later']);
  });

  it('queuedLatest lets the running call end and keeps only the newest that waits', async () => {
    const [first, third] = [createPromise<number>(), createPromise<number>()];
    const run = vi.fn((answer: Promise<number>) => answer);
    const load = queuedLatest(run);
    const never = new Promise<number>(() => {});
    // The first call starts at once, the second waits, and the third takes the second's place. The
    // overtaken one rejects without ever reaching run.
    const [running, overtaken, waiting] = [load(first.promise), load(never), load(third.promise)];
    expect(await outcomeOf(overtaken)).toBeInstanceOf(CancelResponse);
    first.resolve(1);
    expect(await outcomeOf(running)).toBe(1);
    expect(run.mock.calls).toEqual([[first.promise], [third.promise]]);
    // The third call is running by now, so this one waits, and cancel rejects only what waits: the
    // third still gives its 3.
    const cancelled = load(never);
    load.cancel();
    expect(await outcomeOf(cancelled)).toBeInstanceOf(CancelResponse);
    third.resolve(3);
    expect(await outcomeOf(waiting)).toBe(3);
  });

  it('switchCalls settles the latest call only', async () => {
    const [older, newer] = [createPromise<string>(), createPromise<string>()];
    const load = switchCalls((answer: Promise<string>) => answer);
    const [first, second] = [load(older.promise), load(newer.promise)];
    // The newer call is answered first, and the older answer that follows must not reach its
    // caller.
    newer.resolve('new');
    older.resolve('old');
    expect([await outcomeOf(first), await outcomeOf(second)]).toEqual(['pending', 'new']);
  });
});

it('fetchWholeGeneratorContent keeps the page that comes with the end', async () => {
  const pages = [
    {value: [1, 2], done: false},
    {value: [3], done: false},
    {value: [4], done: true},
  ];
  // Reading stops at the page marked as done, so the list is never asked for a fourth page.
  const next = async () => pages.shift() as IteratorResult<number[], number[]>;
  expect(await fetchWholeGeneratorContent({next})).toEqual([1, 2, 3, 4]);
});

describe('in time', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('longDelay waits longer than one platform timer can, and never ends once cancelled', async () => {
    const ended = vi.fn();
    // No single timer can cover this, so the wait has to be made of several, with neither a
    // millisecond lost nor one gained between them.
    void longDelay(2 * maxSafeTimeout + 5).promise.then(ended);
    const cancelled = longDelay(10);
    void cancelled.promise.then(ended);
    // Had this one still ended after its 10 ms, the check below would find a call too early.
    cancelled.cancel();
    await vi.advanceTimersByTimeAsync(2 * maxSafeTimeout + 4);
    expect(ended).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(ended).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['ends within a minute once the device has slept past its end', 9 * hour, minute + 1],
    ['is no longer for a clock that is put back', -24 * hour, hour],
    ['is no longer for one that is put back a little', -minute / 2, hour],
  ])('longDelay %s', async (_, jump, left) => {
    const ended = vi.fn();
    void longDelay(hour).promise.then(ended);
    // Moves the clock but fires no timer, as when a device sleeps or its time is corrected. After
    // a jump of 9 hours the wait of one hour is long over, yet it is noticed only 60,001 ms later;
    // after a jump back the full hour of timer time still counts.
    vi.setSystemTime(Date.now() + jump);
    await vi.advanceTimersByTimeAsync(left - 1);
    expect(ended).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(ended).toHaveBeenCalledTimes(1);
  });

  it('awaitEvent takes the next fitting payload or gives up, and leaves no listener', async () => {
    const onNoListeners = vi.fn();
    const emitter = new EventEmitter({onNoListeners});
    const even = awaitEvent<number>('n', emitter, n => n % 2 === 0, 100);
    // The filter refuses 1, so the wait goes on until 2 comes.
    emitter.notify('n', 1);
    emitter.notify('n', 2);
    await expect(even).resolves.toBe(2);
    const late = awaitEvent('n', emitter, null, 100);
    vi.advanceTimersByTime(100);
    await expect(late).rejects.toSatisfy(isEventTimeoutException);
    // Once for each wait: after the payload was taken and after the time ran out. No timer is left
    // either, so the first wait has stopped its own.
    expect(onNoListeners).toHaveBeenCalledTimes(2);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('debounce runs once, with the last arguments, and answers all its callers', async () => {
    const run = vi.fn(async (value: number) => value * 2);
    const call = debounce(run, 100);
    const answers = [call(1)];
    vi.advanceTimersByTime(99);
    // Call 1 was due at 100 ms. These come at 99, and the last brings a delay of 20, so the single
    // run happens at 119 with 3, and all three callers get 6.
    answers.push(call(2), call.withConfig({delay: 20})(3));
    vi.advanceTimersByTime(20);
    expect(await Promise.all(answers)).toEqual([6, 6, 6]);
    const settled = vi.fn();
    void call(4).then(settled);
    // Call 4 is neither run nor settled after this.
    call.abort();
    await vi.advanceTimersByTimeAsync(1000);
    expect([run.mock.calls, settled.mock.calls]).toEqual([[[3]], []]);
  });

  it.each([
    {
      name: 'leadingPassDebounce',
      // The call at 0 passes at once; the one at 60 replaces that at 30, which is still waiting.
      limit: (run: (at: number) => void) => leadingPassDebounce(run, {delay: 100}),
      runs: [0, 60, 300],
    },
    {
      name: 'leadingPassDebounce with its own quiet time',
      // The call at 60 runs 100 ms later, at 160. The one at 300 comes before 500 quiet ms have
      // passed, so it does not pass at once but waits until 400.
      limit: (run: (at: number) => void) => leadingPassDebounce(run, {delay: 100, leadingPassAfter: 500}),
      runs: [0, 60, 300],
      times: [0, 160, 400],
    },
    {name: 'throttle', limit: (run: (at: number) => void) => throttle(run, 60), runs: [0, 60, 300]},
    {
      name: 'throttle without a period',
      limit: (run: (at: number) => void) => throttle(run, 0),
      runs: [0, 30, 60, 300],
    },
  ])('$name', ({limit, runs, times}) => {
    const start = Date.now();
    const log: number[][] = [];
    const call = limit(at => log.push([at, Date.now() - start]));
    for (const at of [0, 30, 60, 300]) {
      // Advances by what is left until the planned moment: for 60, with 30 already gone, another
      // 30.
      vi.advanceTimersByTime(at - (Date.now() - start));
      call(at);
    }
    // Gives calls that are still waiting the time to run before the log is read.
    vi.advanceTimersByTime(1000);
    expect(log.map(([at]) => at)).toEqual(runs);
    if (times) expect(log.map(([, time]) => time)).toEqual(times);
  });
});
