/*
 * Runs the real middleware against a local operator, from sign-in to sign-out. The long test
 * repeats this many times, compares the order of events in each session, and then checks that
 * timers, modules and listeners of past sessions are gone. To see that without keeping them alive
 * itself, it holds them through weak references. The short test refuses the lineup once and
 * expects the start to succeed all the same.
 */
import {setFlagsFromString} from 'node:v8';
import {runInNewContext} from 'node:vm';
import {afterAll, beforeAll, expect, it, vi} from 'vitest';
import {awaitEvent, awaitImmediate, delay} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {populateDeviceInfo} from '@/foundation/device';
import {EventEmitter} from '@/foundation/events';
import {UserAgreementEvent} from '@/mw/agreement/UserAgreement';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {zvff} from '@/mw/configuration/zvff';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {MWEvent, MWModulesEmitterEvent} from '@/mw/MWEvent';
import {SubscriptionEvent} from '@/mw/subscriptions/SubscriptionEvent';
import type {Operator} from '@/operator/startOperator';
import {OperatorSession} from '@/testing/OperatorSession';
import '@/mw';

/**
 * Also the measure for listeners: a function registered at least this many times counts as the
 * application's own.
 */
const sessions = 50;

/**
 * The events of one session in their exact order, each once. The comparison leaves out events not
 * named here.
 */
const road: PropertyKey[] = [
  BackOfficeEvent.zvffProfileSet,
  BackOfficeEvent.backOfficeConfigInitialized,
  BackOfficeEvent.loggedIn,
  UserAgreementEvent.uidUsageAgreementConfirmed,
  CustomerEvent.CustomerDataLoaded,
  CustomerEvent.DeviceRegistered,
  SubscriptionEvent.SubscriptionStatusValid,
  CustomerEvent.ProfileChoiceRequired,
  CustomerEvent.ProfileChangeFinished,
  MWEvent.initialized,
  BackOfficeEvent.logoutInProgress,
  BackOfficeEvent.loggedOut,
  MWModulesEmitterEvent.Reinitialized,
];

let operator: Operator;
let url: string;

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  operator = await OperatorSession.startOperator();
  ({url} = await OperatorSession.open(operator));
  const override = await (await fetch(`${url}/zvfd-deploy-override.json`)).json();
  // The override is fetched once and applied from memory whenever the configuration asks for it.
  vi.spyOn(zvff, 'applyConfigOverrides').mockImplementation(async () => zvff.applyConfig(override));
  await populateDeviceInfo();
});
afterAll(() => operator.close());

const signIn = async (): Promise<void> => {
  // Chooses a profile in the person's place; without an answer the start would wait for
  // `ProfileChangeFinished`. It is registered for each session, as the modules are new.
  mw.customer.on(
    CustomerEvent.ProfileChoiceRequired,
    () => void mw.customer.setProfile(mw.customer.mainProfile),
  );
  await mw.initialize();
  // The wait begins before the login, so the event cannot slip past.
  const initialized = awaitEvent(MWEvent.initialized, mw);
  await mw.bo.login({username: 'anna@kavrin.example', password: 'sunflower'});
  await initialized;
};

/** From the start of a fresh set of modules to the making of the next one. */
const useOnce = async (): Promise<WeakRef<object>[]> => {
  await signIn();
  expect((await mw.catalog.getAllChannels()).length).toBeGreaterThan(50);
  // Must come before the tear-down, while `mw` still leads to this session's modules.
  const modules = watchModules();
  await mw.bo.logout();
  await mw.uninitialize();
  return modules;
};

const watchModules = (): WeakRef<object>[] => {
  const modules: object[] = [
    mw.bo,
    mw.customer,
    mw.catalog,
    mw.pvr,
    mw.eas,
    mw.configuration,
    mw.players,
    mw.cms,
    mw.system,
    mw.userAgreement,
    mw.downloadManager,
    mw.adService,
    mw.payment,
    mw.subscriptions,
    mw.inactivityMonitor,
    boProxy.bo,
    boProxy.sso,
    boProxy.playbackSessionManager,
  ];
  // The array of strong references ends with this call, so the caller gets nothing that keeps a
  // module alive.
  return modules.map(module => new WeakRef(module));
};

/** Requests that are still under way and the test runner have some for a moment. */
const countLastingTimers = async (): Promise<number> => {
  // Takes twenty counts, 50 ms apart, and returns the lowest. With counts of 5, 3 and 4 the answer
  // is 3: timers that come and go drop out, lasting ones stay in every count.
  const counts: number[] = [];
  while (counts.length < 20) {
    await delay(50);
    counts.push(process.getActiveResourcesInfo().filter(kind => kind === 'Timeout').length);
  }
  return Math.min(...counts);
};

/**
 * Counts by identity: the same function registered twice gives 2, two equal closures give 1 each.
 * Listeners already collected are left out.
 */
const countOccurrences = (listeners: WeakRef<object>[]): Map<object, number> => {
  const occurrences = new Map<object, number>();
  for (const reference of listeners) {
    const listener = reference.deref();
    if (listener) occurrences.set(listener, (occurrences.get(listener) ?? 0) + 1);
  }
  return occurrences;
};

it('carries one session after the other from sign-in to sign-out and keeps nothing of them', async () => {
  // Spying on the prototype covers the emitters that inherit these methods, and the real methods
  // still run.
  const notify = vi.spyOn(EventEmitter.prototype, 'notify');
  const listen = [vi.spyOn(EventEmitter.prototype, 'on'), vi.spyOn(EventEmitter.prototype, 'once')];
  const modules: WeakRef<object>[] = [];
  const listeners: WeakRef<object>[] = [];
  // The level before the first session, to which the count must return after the last.
  const timers = await countLastingTimers();

  for (let session = 0; session < sessions; session++) {
    modules.push(...(await useOnce()));
    expect(notify.mock.calls.map(([event]) => event).filter(event => road.includes(event))).toEqual(road);
    for (const {mock} of listen) listeners.push(...mock.calls.map(([, listener]) => new WeakRef(listener)));
    // The recorded calls hold events and listeners strongly. Clearing them frees these and lets
    // the next session's comparison start from nothing.
    vi.clearAllMocks();
  }
  expect(await countLastingTimers()).toBe(timers);

  // The host's playback events lead to the players of the latest session.
  await useOnce();
  // The flag takes effect for contexts made after it, so `gc` is fetched from a new one.
  setFlagsFromString('--expose_gc');
  const collectGarbage = runInNewContext('gc') as () => void;
  await vi.waitFor(
    async () => {
      // They hold whoever still speaks after the end of his session.
      vi.clearAllMocks();
      // A target that `deref` has returned stays alive until the current job ends, so the
      // collection has to happen in a later turn than the previous attempt's look.
      await awaitImmediate();
      collectGarbage();
      // Lists the class names of survivors, so a failure tells which module is still held.
      expect(modules.flatMap(module => module.deref()?.constructor.name ?? [])).toEqual([]);
      // What still listens is the same function in every session: it belongs to the application.
      const left = [...countOccurrences(listeners)].filter(([, times]) => times < sessions);
      expect(left.map(([listener]) => String(listener))).toEqual([]);
    },
    {timeout: 10_000, interval: 200},
  );
}, 60_000);

it('starts though the lineup is refused, and has it soon', async () => {
  const refusal = {path: '/bo/*epg/stations*', status: 503};
  await fetch(`${url}/control/answers`, {
    method: 'POST',
    headers: {'Content-Type': 'application/json'},
    body: JSON.stringify(refusal),
  });
  await signIn();
  // `initialized` has come although the lineup is missing, because `followLogin` logs such a
  // refusal and goes on.
  expect([mw.catalog.isLineupKnown(), mw.catalog.hasChannels()]).toEqual([false, false]);
  // Nothing here asks for the channels; the catalog has to obtain them by itself.
  await expect.poll(() => mw.catalog.hasChannels()).toBe(true);
  await mw.bo.logout();
  await mw.uninitialize();
});
