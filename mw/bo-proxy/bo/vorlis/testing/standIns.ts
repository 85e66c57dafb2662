/*
 * Sets up the surroundings that adapter tests need: a server description, a configuration, a
 * customer, a catalog and a back office proxy. installAdapter puts a real VorlisAdapter among
 * fakes and returns the parts a test wants to spy on. It replaces global state, so it has to run
 * before the code under test looks up the proxy or the middleware.
 */
import {vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {Configuration} from '@/mw/configuration/Configuration';
import type {ConfigurationLayer} from '@/mw/configuration/ConfigurationTree';
import {zvff} from '@/mw/configuration/zvff';
import type {Profile} from '@/mw/customer/Profile';
import type {EventObject} from '@/mw/model/media/EventObject';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {queryProps} from '../language/queryProps';
import {resources} from '../language/resources';
import {VorlisAdapter} from '../VorlisAdapter';

/**
 * A double blank, as in 'a  b', would split into an empty name; the filter drops it and leaves a
 * and b.
 */
const named = (names = '') =>
  names
    .split(' ')
    .filter(Boolean)
    .map(Value => ({Value}));

/** A server's description of itself; the names are separated by blanks. */
export const description = (
  types: Record<string, {props?: string; relations?: string; actions?: string}>,
) => ({
  Resources: {
    Resource: Object.entries(types).map(([id, {props, relations, actions}]) => ({
      id,
      Properties: {Property: named(props)},
      Relations: {Relation: named(relations)},
      Actions: {Action: named(actions)},
    })),
  },
});

/**
 * The description goes to resources first; queryProps is initialised after it and is handed
 * nothing itself.
 */
export function describeServer(types: Parameters<typeof description>[0]): void {
  resources.initialize(description(types));
  queryProps.initialize();
}

interface Surroundings {
  configuration?: ConfigurationLayer;
  isChild?: boolean;
  lineup?: string[];
  cachedEvent?: EventObject;
  masterPin?: string;
}

/** An adapter with the customer "c1" signed in on the device "d 1", and the profile "p&1" chosen. */
export function installAdapter({
  configuration = {},
  isChild = false,
  lineup = [],
  cachedEvent,
  masterPin,
}: Surroundings = {}) {
  // The caller gets this very array, so it goes on filling after the return. Log.trace is not
  // among the captured levels.
  const logged: unknown[][] = [];
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    vi.spyOn(Log, level).mockImplementation((...values) => void logged.push(values));
  }
  // Without the reset, settings applied by an earlier test would still be there beneath the new
  // layer.
  zvff.resetConfig();
  zvff.applyConfig(configuration);
  const profile = fake<Profile>({id: 'p&1', uiLanguage: 'en', isPCEnabled: isChild, showAdultContent: false});
  installMw({
    configuration: new Configuration(),
    options: {isChromeCast: false},
    customer: {
      id: 'c1',
      defaultProfileId: 'p&1',
      externalId: 'c&1',
      currentProfile: profile,
      profiles: [profile],
      // Every lookup gives the same profile object, whatever the id.
      getProfile: () => profile,
      on: () => {},
    },
    catalog: {
      on: () => {},
      getSortedChannelsIds: () => lineup,
      getChannelById: () => undefined,
      // The id is ignored too: each lookup gives the cached event of the test, or null.
      getEpgCacheEventById: () => cachedEvent ?? null,
      entitledProducts: {products: new Map(), getProductsByType: () => []},
    },
  });
  DeviceManager.getInstance().setId('d 1');
  const sso = {
    getToken: async () => 'secret-token',
    getBoUrl: async () => 'http://bo',
    getIdentity: () => new CustomerIdentity('c1'),
    invalidateToken: vi.fn(() => true),
    // A PIN counts as supported exactly when the test passes one.
    isMasterPinSupported: () => masterPin !== undefined,
    getMasterPin: () => masterPin ?? '',
    setMasterPin: vi.fn(),
  };
  const reportingManager = {handleKeepAliveError: vi.fn()};
  const adapter = new VorlisAdapter();
  // The proxy stays in place until the next setBoProxy; nothing here restores the former one.
  setBoProxy(fake<BOProxy>({sso, bo: adapter, initialized: true, reportingManager}));
  return {adapter, sso, reportingManager, logged};
}
