/*
 * Checks what becomes of a start or a session that is interrupted at an awkward moment. The tests
 * hold or fail one named step through `stepOutcomes`, let the middleware run up to it, then abort,
 * tear down or try again. What happened is read from the recorded steps and from the events heard.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {Middleware} from '@/mw/Middleware';
import {MWEvent, MWModulesEmitterEvent} from '@/mw/MWEvent';
import {
  logIn,
  makeParts,
  settle,
  setUpMiddleware,
  stepOutcomes,
  takeSteps,
  toInitialized,
  toReady,
} from '@/testing/middlewareParts';

beforeEach(setUpMiddleware);

/**
 * Collects the three possible outcomes of a login in the order they come, so an empty list means
 * that none was told.
 */
const listen = (mw: Middleware): unknown[] => {
  const heard: unknown[] = [];
  for (const event of [MWEvent.initialized, MWEvent.initializationFailed, MWEvent.boInvalidCustomerID]) {
    mw.on(event, () => heard.push(event));
  }
  return heard;
};

/** The first run waits for the answer; later ones do not. */
const hold = (step: string) => {
  const answer = createVoidPromise();
  stepOutcomes[step] = vi.fn(async () => {}).mockReturnValueOnce(answer.promise);
  return answer;
};
/**
 * The promise is already rejected when the step first asks for it; the next call of the same step
 * succeeds.
 */
const failOnce = (step: string, type: ErrorType) => hold(step).reject(new Error(type));

const heldSteps = [
  'userAgreement.check',
  'customer.initialize',
  'customer.registerDevice',
  'subscriptions.checkSubscriptionStatus',
  'customer.initProfiles',
  'catalog.getAllChannels',
];

it.each(heldSteps)('%s leads to nothing, and may fail unheard, once the session is over', async step => {
  // Both ends are tried with fresh modules, because an aborted start must ignore a late success as
  // well as a late error.
  for (const end of ['resolve', 'reject'] as const) {
    const answer = hold(step);
    const mw = new Middleware(makeParts());
    const heard = listen(mw);
    await logIn(mw);
    mw.start.abort();
    // Discards the steps up to the held one, so that the comparison below sees just what the late
    // answer sets off.
    takeSteps();
    // One call serves both ends: the error is the reason of a rejection, and the cast lets it pass
    // as the argument of `resolve`.
    answer[end](new Error(ErrorType.SSONotLoggedIn) as never);
    await settle();
    expect([takeSteps(), heard]).toEqual([[], []]);
  }
});

it('does not reach initialized when a tear-down overtakes it', async () => {
  const channels = hold('catalog.getAllChannels');
  const mw = new Middleware(makeParts());
  await logIn(mw);
  await mw.uninitialize();
  // Listening begins after the tear-down, so what is heard can come only from the late lineup.
  const heard = listen(mw);
  channels.resolve();
  await settle();
  expect(heard).toEqual([]);
  expect(mw.isInitialized).toBe(false);
});

it('lets another customer in after one whom the back office does not know', async () => {
  failOnce('customer.initialize', ErrorType.BOInvalidCustomerID);
  const mw = new Middleware(makeParts());
  const heard = listen(mw);
  await logIn(mw);
  expect(heard).toEqual([MWEvent.boInvalidCustomerID]);
  // The failed customer initialization has made `leadHome` listen for the agreement again, so this
  // second login can go the whole way.
  mw.bo.notify(BackOfficeEvent.loggedIn);
  await settle();
  expect(heard).toEqual([MWEvent.boInvalidCustomerID, MWEvent.initialized]);
});

it.each([
  'system.initialize',
  'bo.initialize',
  'deviceInfo.applyConfiguration',
  'cms.initializeI18N',
  'payment.initialize before login',
])('a start that was torn down during %s leaves the next one alone', async step => {
  const answer = hold(step);
  const mw = new Middleware(makeParts());
  const onReinitialized = vi.fn();
  mw.modulesEmitter.on(MWModulesEmitterEvent.Reinitialized, onReinitialized);
  // The expectation is attached before the tear-down, so the rejection has a handler from the
  // beginning.
  const overtaken = expect(mw.initialize()).rejects.toMatchObject({type: ErrorType.OperationCanceled});
  await settle();
  takeSteps();

  // Two tear-downs and a new start are asked for at once; below, the two must count as one
  // reinitialization.
  const tearDowns = [mw.uninitialize(), mw.uninitialize()];
  await Promise.all([...tearDowns, mw.initialize()]);
  // The old step answers only after the next start is ready, which is when it could do harm there.
  answer.resolve();
  await overtaken;
  expect(onReinitialized).toHaveBeenCalledOnce();
  // One tear-down and one complete start: a step more would come from the overtaken run.
  expect(takeSteps()).toEqual(['notifications.stop', 'reporting.logout', ...toReady]);
  mw.bo.notify(BackOfficeEvent.loggedIn);
  await settle();
  expect(takeSteps()).toEqual(toInitialized);
});

it('is tried again after a failure, by all who ask at once, and then follows one login once', async () => {
  failOnce('bo.initialize', ErrorType.NetworkNoConnection);
  const mw = new Middleware(makeParts());
  await expect(mw.initialize()).rejects.toMatchObject({type: ErrorType.NetworkNoConnection});
  takeSteps();
  // Two callers at once share one try, so the steps to readiness appear a single time.
  await Promise.all([mw.initialize(), mw.initialize()]);
  expect(takeSteps()).toEqual(toReady);
  // The handlers were registered in the failed try, before `bo.initialize`. Registering them again
  // would show here as doubled steps.
  mw.bo.notify(BackOfficeEvent.loggedIn);
  await settle();
  expect(takeSteps()).toEqual(toInitialized);
});
