/*
 * Checks which adapter class the factory builds for a configured back-office type, for guests and
 * for customers. The adapter modules are loaded once beforehand; each case then puts its type into
 * the configuration, calls the factory and compares the name of the class it gets back.
 */
import {beforeAll, beforeEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {BOType} from '@/mw/bo-proxy/BOType';
import {Configuration} from '@/mw/configuration/Configuration';
import {zvff} from '@/mw/configuration/zvff';
import {installMw} from '@/testing/installMw';
import {BOFactory} from './BOFactory';

const events = {on: () => {}};

// The adapters are large, and a busy machine takes long to load them for the first time.
beforeAll(
  () => Promise.all([import('./crv8/AnonymousCRV8Adapter'), import('./vorlis/VorlisAdapter')]),
  60_000,
);

beforeEach(() => {
  for (const level of ['info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  zvff.resetConfig();
  installMw({configuration: new Configuration(), catalog: events, customer: events});
});

// 'Other' matches no case of the factory's switch and ends at the default, as CRV7 does. The
// catalog-only rows show that the guest flag changes nothing there.
it.each([
  [BOType.CRV8, false, 'CRV8Adapter'],
  [BOType.CRV8, true, 'AnonymousCRV8Adapter'],
  [BOType.CRV8CatalogOnly, false, 'CRV8CatalogAdapter'],
  [BOType.CRV8CatalogOnly, true, 'CRV8CatalogAdapter'],
  [BOType.CRV7, false, 'VorlisAdapter'],
  ['Other', false, 'VorlisAdapter'],
])('loads for %s (guest: %s) the %s', async (type, isAnonymous, name) => {
  zvff.applyConfig({Environment: {BOType: type, BOURL: 'http://bo'}});
  const adapter = await BOFactory.createBOAdapter(isAnonymous);
  expect(adapter.constructor.name).toBe(name);
});
