/*
 * Runs the complete middleware against the query back office, for tests that need its start and
 * its events. Calling useQuerySession in a test file registers the hooks: one operator serves the
 * whole file, and the middleware is shut down after each test. The function it returns does the
 * sign-in and may be called once per test, with other credentials, settings or configuration.
 */
import {afterAll, afterEach, beforeAll, vi} from 'vitest';
import {WebSocket} from 'ws';
import {awaitEvent} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {populateDeviceInfo} from '@/foundation/device';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {ConfigurationLayer} from '@/mw/configuration/ConfigurationTree';
import {zvff} from '@/mw/configuration/zvff';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {mw} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import type {Operator} from '@/operator/startOperator';
import {OperatorSession} from './OperatorSession';
import '@/mw';

interface Preparation {
  username?: string;
  password?: string;
  settings?: object;
  configuration?: ConfigurationLayer;
}

/** For tests: the whole middleware, signed in at the local operator's query back office with the main profile. */
export function useQuerySession() {
  let operator: Operator;

  beforeAll(async () => {
    operator = await OperatorSession.startOperator();
    await populateDeviceInfo();
  });
  afterEach(async () => {
    // A test may fail before the middleware has started, and then there is nothing to shut down.
    if (boProxy.initialized) await mw.uninitialize();
  });
  afterAll(() => operator.close());

  return async (preparation: Preparation = {}): Promise<OperatorSession> => {
    const {username = 'anna@kavrin.example', password = 'sunflower', settings, configuration} = preparation;
    for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
    vi.stubGlobal('WebSocket', WebSocket);
    const session = await OperatorSession.open(operator);
    // The caller's settings are spread last, so they can override even the back office.
    await session.set({backOffice: 'query', ...settings});
    // A short guide: the start loads all of it.
    await session.control('PUT', 'configuration', {
      EPG: {EPGPastRange: 1, EPGFutureRange: 1},
      ...configuration,
    });
    // Fetched after the configuration was put, so it includes the short guide and the caller's
    // changes. The mock applies this copy in place of the middleware's own loading.
    const override = await (await fetch(`${session.url}/zvfd-deploy-override.json`)).json();
    vi.spyOn(zvff, 'applyConfigOverrides').mockImplementation(async () => zvff.applyConfig(override));
    // Listens before the login, which may ask for a profile; unanswered, that question would hold
    // up the start.
    mw.customer.on(
      CustomerEvent.ProfileChoiceRequired,
      () => void mw.customer.setProfile(mw.customer.mainProfile),
    );
    await mw.initialize();
    // The promise is made before the login and awaited after it, so an event fired during the
    // login is not missed.
    const initialized = awaitEvent(MWEvent.initialized, mw);
    await mw.bo.login({username, password});
    await initialized;
    return session;
  };
}
