/*
 * Runs single operations under a retry policy, alone and in a group that shares one question to
 * the user, and checks what is repeated, when, and which error reaches the caller. The tests build
 * a policy from defaults plus a few overrides and feed it operations whose failures are listed
 * beforehand. Time is faked, so waits pass only when a test advances the clock. The last two tests
 * check the ready-made allowances and waiting periods by themselves.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {RetryManager, type RetryPolicy} from './RetryManager';
import {RetryManagerGroup} from './RetryManagerGroup';
import {defaultMaxRetries, randomizedRetryPeriod} from './retryPolicies';

/**
 * Shared by the tests and compared by identity, so an outcome shows that the very error thrown by
 * the operation comes out, not a copy.
 */
const timeout = new Error(ErrorType.HttpTimeout);
const unauthorized = new Error(ErrorType.BOInvalidAuthentication);
const notFound = new Error(ErrorType.HttpNotFound);
const signOnLost = new Error(ErrorType.SSOTokenEndpointNotResponding);

/**
 * By default each attempt times out, two retries follow without a wait, and only notFound is
 * final. The members are spread last, so they replace these defaults.
 */
const policy = (members: Partial<RetryPolicy<string>>): RetryPolicy<string> => ({
  try: () => Promise.reject(timeout),
  isRetryNeeded: error => error !== notFound,
  maxRetries: () => 2,
  retryPeriod: 0,
  beforeRetry: () => {},
  onMaxRetryExceeded: () => {},
  ...members,
});

/** An operation that fails with each of the errors in turn and then succeeds. */
const failing = (...errors: unknown[]) =>
  vi.fn(async () => {
    // Each call uses up one error. The rest parameter is an array of its own, so the caller's list
    // stays whole.
    if (errors.length > 0) throw errors.shift();
    return 'done';
  });

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(Log, 'error').mockImplementation(() => {});
  vi.spyOn(Log, 'info').mockImplementation(() => {});
});
afterEach(() => vi.useRealTimers());

describe('RetryManager', () => {
  // The columns are name, errors in order, attempts, outcome, and calls of onMaxRetryExceeded.
  // With two retries allowed, four time-outs give three attempts: the third failure would need
  // retry 3, and 3 > 2. The last row ends before the allowance is looked at, so the callback stays
  // silent.
  it.each([
    ['succeeds within the allowance', [timeout, unauthorized], 3, 'done', 0],
    ['gives up past the allowance', [timeout, timeout, timeout, timeout], 3, timeout, 1],
    ['is judged by the latest error', [timeout, unauthorized, unauthorized], 3, unauthorized, 1],
    ['does not repeat what cannot help', [notFound], 1, notFound, 0],
  ])('%s', async (_, errors, attempts, outcome, exceeded) => {
    const operation = failing(...errors);
    const onMaxRetryExceeded = vi.fn();
    const manager = new RetryManager(policy({try: operation, onMaxRetryExceeded}));
    // The catch turns a rejection into a value, so one check serves both success and failure.
    expect(await manager.try().catch((error: unknown) => error)).toBe(outcome);
    expect(operation).toHaveBeenCalledTimes(attempts);
    expect(onMaxRetryExceeded).toHaveBeenCalledTimes(exceeded);
  });

  it('waits for the period and for the work before a retry, whichever ends last', async () => {
    const work = createVoidPromise();
    const operation = failing(timeout);
    const retryPeriod = vi.fn(() => 1000);
    const result = new RetryManager(
      policy({try: operation, retryPeriod, beforeRetry: () => work.promise}),
    ).try();
    await vi.advanceTimersByTimeAsync(1000);
    // The period is over but the work is not, so the retry must not have begun.
    expect(operation).toHaveBeenCalledOnce();
    work.resolve();
    await expect(result).resolves.toBe('done');
    expect(retryPeriod).toHaveBeenCalledWith(1);
  });

  it('starts over as often as it is told, and fails with the error that led to the first question', async () => {
    const errors = [1, 2, 3].map(() => new Error(ErrorType.HttpTimeout));
    const operation = failing(...errors);
    const shouldRunAgain = vi
      .fn<(error: Error) => Promise<void>>()
      .mockResolvedValueOnce()
      .mockResolvedValueOnce();
    shouldRunAgain.mockRejectedValue('declined');
    const manager = new RetryManager(policy({try: operation, maxRetries: () => 0, shouldRunAgain}));
    // Each run nested in the former replaces a later failure by its own, so after three runs and a
    // refusal the error of the first comes out.
    await expect(manager.try()).rejects.toBe(errors[0]);
    expect(operation).toHaveBeenCalledTimes(3);
    expect(shouldRunAgain.mock.calls.flat()).toEqual(errors);
  });

  it('tells how the last run of what must not happen twice has ended', async () => {
    const operation = failing(signOnLost, timeout);
    const shouldRunAgain = vi.fn<() => Promise<void>>().mockResolvedValueOnce().mockRejectedValue('declined');
    const manager = new RetryManager(
      policy({try: operation, maxRetries: () => 0, shouldRunAgain, isOnce: true}),
    );
    // With isOnce the second run's failure passes unchanged: the time-out is reported, not the
    // lost sign-on that led to the question.
    await expect(manager.try()).rejects.toBe(timeout);
  });
});

describe('RetryManagerGroup', () => {
  it('asks one question for all, and holds every attempt until the answer', async () => {
    const group = new RetryManagerGroup();
    const question = createVoidPromise();
    const shouldRunAgain = vi.fn(() => question.promise);
    const start = (operation: () => Promise<string>, members: Partial<RetryPolicy<string>> = {}) =>
      group.createManager(policy({try: operation, shouldRunAgain, ...members})).try();

    // Fails before the question is open; its retry is due after 1000 ms and then has to wait for
    // the answer.
    const between = failing(timeout);
    const waiting = start(between, {retryPeriod: 1000});
    const isRetryNeeded = () => false;
    // Leaves before the question is asked and fails at 2000 ms, while it is still open.
    const sent = vi.fn(
      () => new Promise<string>((_, reject) => void setTimeout(() => reject(notFound), 2000)),
    );
    const refused = start(sent, {isRetryNeeded}).catch((error: unknown) => error);
    // The first of the two opens the question and the second joins it, which its type of error
    // permits.
    const failed = [signOnLost, signOnLost].map(error => start(failing(error), {isRetryNeeded}));
    await vi.advanceTimersByTimeAsync(5000);
    // It had left before, and is not sent again by an answer to another question.
    expect([await refused, sent.mock.calls.length]).toEqual([notFound, 1]);
    const late = failing();
    const started = start(late);
    await vi.advanceTimersByTimeAsync(5000);
    expect(shouldRunAgain).toHaveBeenCalledOnce();
    // The first made its one attempt before the question, and its retry is held; the second has
    // not called its operation at all.
    expect([between, late].map(operation => operation.mock.calls.length)).toEqual([1, 0]);

    question.resolve();
    await expect(Promise.all([waiting, ...failed, started])).resolves.toEqual(Array(4).fill('done'));
  });

  it('lets the others go on when the user declines', async () => {
    const group = new RetryManagerGroup();
    const question = createVoidPromise();
    const shouldRunAgain = () => question.promise;
    const errors = [1, 2].map(() => new Error(ErrorType.SSOTokenEndpointNotResponding));
    const declined = errors.map(error =>
      group
        .createManager(policy({try: failing(error), isRetryNeeded: () => false, shouldRunAgain}))
        .try()
        .catch((failure: unknown) => failure),
    );
    // Lets both failures arrive and the question open. Without this step the next manager would
    // find nothing to wait for and start at once.
    await vi.advanceTimersByTimeAsync(0);
    const started = group.createManager(policy({try: failing()})).try();
    question.reject('declined');
    expect(await Promise.all(declined)).toEqual(errors);
    await expect(started).resolves.toBe('done');
  });
});

it('allows retries by the kind of error', () => {
  // Each row pairs the default allowance with the one for the arguments 3 and 2. The time-out
  // keeps 1 in both; the 3 applies to the refused sign-on, the 2 to the rest, even to a missing
  // error.
  const allowances = [timeout, unauthorized, notFound, undefined].map(error => [
    defaultMaxRetries(error),
    defaultMaxRetries(error, 3, 2),
  ]);
  expect(allowances).toEqual([
    [1, 1],
    [1, 3],
    [0, 2],
    [0, 2],
  ]);
});

it('doubles the random wait up to 32 seconds', () => {
  const random = vi.spyOn(Math, 'random');
  // Math.random stays below 1, so 0.999999 stands for the upper end. Retry 3 waits from 4 to 8
  // seconds; retry 9 waits no longer than retry 5.
  const bounds = [1, 2, 3, 4, 5, 9].map(retry =>
    [0, 0.999_999].map(value => {
      random.mockReturnValue(value);
      return Math.round(randomizedRetryPeriod(retry) / 1000);
    }),
  );
  // Restored before the check, so that a failing check does not leave the random number fixed.
  random.mockRestore();
  expect(bounds).toEqual([
    [1, 2],
    [2, 4],
    [4, 8],
    [8, 16],
    [16, 32],
    [16, 32],
  ]);
});
