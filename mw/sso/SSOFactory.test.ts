/*
 * Checks which adapter the factory picks for a configuration, and how the saved login, the guest
 * flag and the cast parameters behave through it. Each test that creates an adapter calls
 * `install` first, because the factory reads the sign-on type from the installed configuration.
 * Storage is emptied before each test, but the `RedirectedSSO` instance is static and outlives
 * that, so the order of steps in the cast test matters.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {asyncStorage} from '@/foundation/storage';
import {BOType} from '@/mw/bo-proxy/BOType';
import {AuthenticationType, brandBuildConfig} from '@/packages/brand/current';
import {installMw} from '@/testing/installMw';
import {RedirectedSSO} from './RedirectedSSO';
import {SSOFactory} from './SSOFactory';

/**
 * Never aborted here; it only satisfies the constructors of the adapters.
 */
const {signal} = new AbortController();

const install = (SSOType: 'Ostreva' | 'Vantor' | 'None', options = {}) =>
  installMw({
    configuration: {
      environment: {
        SSOType,
        SSOURL: 'http://sso',
        BOURL: 'http://bo',
        BOType: BOType.CRV8,
        SSOClientId: undefined,
        SSOClientPassword: undefined,
      },
      backOfficeCode: 'Prod',
      ssoLogoutRequestRequired: false,
    },
    options: {isChromeCast: false, ...options},
  });

// The first of each kind loads its module.
vi.setConfig({testTimeout: 30_000});
beforeEach(() => asyncStorage.clear());
afterEach(() => vi.restoreAllMocks());

// With 'Ostreva' the authentication type decides between two classes; for the other types the
// factory does not look at it.
it.each([
  ['Ostreva', AuthenticationType.Credentials, 'OstrevaSSOAdapter'],
  ['Ostreva', AuthenticationType.SerialNumber, 'HandsFreeSSOAdapter'],
  ['Vantor', AuthenticationType.SerialNumber, 'VantorSSOAdapter'],
  ['None', AuthenticationType.Credentials, 'NoSSOAdapter'],
] as const)('signs on at %s with %s through %s', async (type, Authentication, name) => {
  install(type);
  const web = brandBuildConfig.platforms.web;
  brandBuildConfig.platforms.web = {features: {Authentication}};
  const adapter = await SSOFactory.createSSOAdapter(false, signal);
  // Put back before the assertion, so that a wrong class name does not leave the changed brand to
  // later tests.
  brandBuildConfig.platforms.web = web ?? {};
  expect(adapter.constructor.name).toBe(name);
});

describe('the flag of guests', () => {
  it('lasts until a logout clears the storage', async () => {
    expect(await SSOFactory.isAnonymousAccount()).toBe(false);
    await SSOFactory.setAnonymousAccount();
    expect(await SSOFactory.isAnonymousAccount()).toBe(true);
    await asyncStorage.clear();
    expect(await SSOFactory.isAnonymousAccount()).toBe(false);
  });

  // Each text stops at a different point: the first makes `JSON.parse` throw, 'null' parses to
  // null, '{}' lacks the field, and the last holds the string "true", which is not strictly equal
  // to `true`.
  it.each(['not JSON', 'null', '{}', '{"isAnonymousAccount":"true"}'])('is not set by %s', async text => {
    // The key is the factory's settings prefix 'SSOFactory_' followed by its own key.
    await asyncStorage.setVolatileItem('SSOFactory_SSOFactoryConfigurationData', text);
    expect(await SSOFactory.isAnonymousAccount()).toBe(false);
  });
});

it('lets anybody in where there is no sign-on server, until the logout', async () => {
  install('None');
  const adapter = await SSOFactory.createSSOAdapter(false, signal);
  await adapter.login({username: 'anna', password: ''});
  expect(await SSOFactory.hasSavedLogin()).toBe(true);
  // A second adapter has nothing in memory from the first, so its login without credentials has to
  // find 'anna' in the store.
  const nextStart = await SSOFactory.createSSOAdapter(false, signal);
  await nextStart.login();
  expect(nextStart.getIdentity().get()).toEqual({CustomerId: 'anna'});
  await nextStart.logout();
  await expect(nextStart.login()).rejects.toMatchObject({type: ErrorType.SSONoCredentials});
  expect(() => nextStart.getIdentity()).toThrow(expect.objectContaining({type: ErrorType.UnknownError}));
});

it('takes over who signed in without a server in an earlier version', async () => {
  install('None');
  // The stored text is a bare JSON string, not an object; `SecureStorage` reads it as
  // `{customerId: 'anna'}`.
  await asyncStorage.setSecureItem('NoSSOAdapter-LoginInfo', '"anna"');
  const adapter = await SSOFactory.createSSOAdapter(false, signal);
  await adapter.login();
  expect(adapter.getIdentity().id).toBe('anna');
});

it('answers for a cast receiver with what the sender handed over', async () => {
  install('None', {isChromeCast: true});
  // Has to come before `setInstance`: with no instance yet, `reconfigure` throws and the factory's
  // promise rejects.
  await expect(SSOFactory.createSSOAdapter(false, signal)).rejects.toMatchObject({
    type: ErrorType.UnknownError,
  });

  RedirectedSSO.setInstance({boUrl: 'http://sender', boToken: 'token', ssoId: 'C1', countryCode: 'PL'});
  const receiver = await SSOFactory.createSSOAdapter(false, signal);
  // Changes nothing: the refused token is still handed out in the next check.
  receiver.invalidateToken('token');
  expect([await receiver.getToken(), await receiver.getBoUrl(), receiver.getCountryCode()]).toEqual([
    'token',
    'http://sender',
    'PL',
  ]);
  expect(receiver.getIdentity().id).toBe('C1');
  await receiver.logout();
  expect([await receiver.getToken(), await receiver.getBoUrl(), receiver.isLoggedIn()]).toEqual([
    '',
    'http://bo',
    true,
  ]);
  // The guest branch returns before the cast check, so a guest's adapter is not wrapped even on a
  // receiver.
  expect((await SSOFactory.createSSOAdapter(true, signal)).constructor.name).toBe('AnonymousSSOAdapter');
});
