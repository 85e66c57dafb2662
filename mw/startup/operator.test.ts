import {setFlagsFromString} from 'node:v8';
import {runInNewContext} from 'node:vm';
import {afterAll, beforeAll, expect, it, vi} from 'vitest';
import {awaitEvent, awaitImmediate} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {populateDeviceInfo} from '@/foundation/device';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {zvff} from '@/mw/configuration/zvff';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import type {Operator} from '@/operator/startOperator';
import {OperatorSession} from '@/testing/OperatorSession';
import '@/mw';

let operator: Operator;

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  operator = await OperatorSession.startOperator();
  const {url} = await OperatorSession.open(operator);
  const override = await (await fetch(`${url}/zvfd-deploy-override.json`)).json();
  vi.spyOn(zvff, 'applyConfigOverrides').mockImplementation(async () => zvff.applyConfig(override));
  await populateDeviceInfo();
});
afterAll(() => operator.close());

const road = [
  BackOfficeEvent.zvffProfileSet,
  BackOfficeEvent.backOfficeConfigInitialized,
  BackOfficeEvent.loggedIn,
  CustomerEvent.CustomerDataLoaded,
  CustomerEvent.DeviceRegistered,
  CustomerEvent.ProfileChoiceRequired,
  CustomerEvent.ProfileChangeFinished,
  MWEvent.initialized,
  BackOfficeEvent.loggedOut,
];

/** From the start of a fresh set of modules to their end; answers the events on the way. */
const useOnce = async (): Promise<string[]> => {
  const seen: string[] = [];
  for (const event of Object.values(BackOfficeEvent)) mw.bo.on(event, () => seen.push(event));
  for (const event of Object.values(CustomerEvent)) mw.customer.on(event, () => seen.push(event));
  mw.on(MWEvent.initialized, () => seen.push(MWEvent.initialized));
  mw.customer.on(
    CustomerEvent.ProfileChoiceRequired,
    () => void mw.customer.setProfile(mw.customer.mainProfile),
  );

  await mw.initialize();
  const initialized = awaitEvent(MWEvent.initialized, mw);
  await mw.bo.login({username: 'anna@kavrin.example', password: 'sunflower'});
  await initialized;
  expect((await mw.catalog.getAllChannels()).length).toBeGreaterThan(50);
  await mw.bo.logout();
  return seen.filter(event => (road as string[]).includes(event));
};

/** The playback events of the host go to the latest players until the next start: they are left out. */
const watchModules = (): WeakRef<object>[] => {
  const {bo, cms, configuration, catalog, customer, pvr, subscriptions, system} = mw;
  const modules = [
    bo,
    cms,
    configuration,
    catalog,
    customer,
    pvr,
    subscriptions,
    system,
    boProxy.bo,
    boProxy.sso,
  ];
  return modules.map(module => new WeakRef(module));
};

it('carries one session after the other from sign-in to sign-out and keeps none of their modules', async () => {
  const used: WeakRef<object>[] = [];
  for (let session = 0; session < 4; session++) {
    expect(await useOnce()).toEqual(road);
    used.push(...watchModules());
    await mw.uninitialize();
  }
  vi.clearAllMocks();
  setFlagsFromString('--expose_gc');
  const collectGarbage = runInNewContext('gc') as () => void;
  await vi.waitFor(
    async () => {
      await awaitImmediate();
      collectGarbage();
      expect(used.flatMap(module => module.deref()?.constructor.name ?? [])).toEqual([]);
    },
    {timeout: 10_000, interval: 200},
  );
}, 60_000);
