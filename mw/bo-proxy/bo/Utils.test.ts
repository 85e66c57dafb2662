/*
 * Tests the helpers that adapters and requests share: ids derived from the device and the
 * identity, the wait for a user's decision, and the values that describe a request's context.
 * Device details are replaced by fixed values before each test, and signIn installs a proxy with
 * the wanted identity. The helpers read both at the call, so signIn has to come before them.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {deviceInfo, nativeLocationModule} from '@/foundation/device';
import {environment} from '@/foundation/environment';
import {EventEmitter} from '@/foundation/events';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {brandBuildConfig} from '@/packages/brand/current';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {BOEvent, type BOEventPayloads, type BOUserActionRequiredPayload} from './BOEvent';
import {Utils} from './Utils';

/**
 * Entries in `sso` override the defaults, because they are spread last.
 */
const signIn = (id: string, sso: Partial<BOProxy['sso']> = {}) =>
  setBoProxy(
    fake<BOProxy>({sso: {getIdentity: () => new CustomerIdentity(id), getCountryCode: () => 'PL', ...sso}}),
  );

beforeEach(() => {
  vi.spyOn(deviceInfo, 'getManufacturer').mockReturnValue('Acme');
  vi.spyOn(deviceInfo, 'getModel').mockReturnValue('X1');
  vi.spyOn(deviceInfo, 'getUniqueId').mockReturnValue('abc');
});
// Restores the spies only; a value set directly on a shared object has to be put back by the test
// itself.
afterEach(() => vi.restoreAllMocks());

describe('ids', () => {
  // Digests of "400_Acme_X1_abc" and "400_Acme_X1_u1_abc".
  it.each([
    ['', '0676eb0dd106597afa6d613a91817ca5989844c8'],
    ['u1', '7a6b8ccd43f947016cf8a866bd5956c8338a8544'],
  ])('of the device for the identity %j', (id, digest) => {
    // An empty id is left out together with its separator, so the first input has four parts and
    // the second five.
    signIn(id);
    expect(Utils.generateCpeId()).toBe(digest);
  });

  // In the first row the third group 816a becomes 516a: the version digit is replaced and the rest
  // kept. The fourth group, ba3e, already has the right top bits. The second row shows that the
  // last eight digits are dropped.
  it.each([
    ['a9993e364706816aba3e25717850c26c9cd0d89d', 'a9993e36-4706-516a-ba3e-25717850c26c'],
    ['00000000000000000000000000000000ffffffff', '00000000-0000-5000-8000-000000000000'],
    ['ffffffffffff0fffffffffffffffffffffffffff', 'ffffffff-ffff-5fff-bfff-ffffffffffff'],
  ])('turn %s into the UUID %s', (digest, uuid) => expect(Utils.sha1ToUUID5(digest)).toBe(uuid));

  // Device and identity are the same for both calls, so the difference has to come from the fresh
  // short id.
  it('are fresh for each session', () => {
    signIn('');
    expect(Utils.generateSessionId()).not.toBe(Utils.generateSessionId());
  });
});

describe('waiting for the user', () => {
  // The listener answers at once. Its resolve merely settles the promise; sending the request
  // again is up to whoever waits for it.
  it('is left to the listener after a failure that a retry may help', async () => {
    const adapter = new EventEmitter<BOEventPayloads>();
    const listener = vi.fn((payload: BOUserActionRequiredPayload) => payload.resolve());
    adapter.on(BOEvent.BOUserActionRequired, listener);
    await Utils.waitForUserActionIfNeeded(new Error(ErrorType.SSOTokenEndpointNotResponding), adapter);
    expect(listener.mock.lastCall?.[0].errorType).toBe(ErrorType.SSOTokenEndpointNotResponding);

    // This type is not one a retry may help, so the same error object comes back and the
    // listener's count stays at one.
    const other = new Error(ErrorType.HttpNotFound);
    await expect(Utils.waitForUserActionIfNeeded(other, adapter)).rejects.toBe(other);
    expect(listener).toHaveBeenCalledOnce();
  });

  // Without a listener nobody could settle the promise and the request would hang, so the failure
  // is returned straight away.
  it('does not begin when nobody would ask the user', async () => {
    const failure = new Error(ErrorType.SSOTokenEndpointNotResponding);
    const adapter = new EventEmitter<BOEventPayloads>();
    await expect(Utils.waitForUserActionIfNeeded(failure, adapter)).rejects.toBe(failure);
  });
});

describe('the context of a request', () => {
  // The override needs both the brand's flag and a non-empty variable. If either is missing, the
  // country code of the sign-in, here PL, is used.
  it('names the country of the build only where the brand allows it', () => {
    signIn('');
    const variable = vi.spyOn(environment, 'get').mockReturnValue('DE');
    expect(Utils.getUserDomain()).toBe('PL');
    brandBuildConfig.countryCodeOverrideAllowed = true;
    expect(Utils.getUserDomain()).toBe('DE');
    variable.mockReturnValue('');
    expect(Utils.getUserDomain()).toBe('PL');
    // The flag sits on the shared brand object and is no spy, so it is removed by hand.
    delete brandBuildConfig.countryCodeOverrideAllowed;
  });

  it('names account groups only of a complete account', () => {
    signIn('u1', {getUserAccountGroups: () => 'gold'});
    // Each pair is [isLoggedIn, incomplete]; only the first, signed in and complete, yields the
    // group.
    const groups = [
      [true, false],
      [true, true],
      [false, false],
    ].map(([isLoggedIn = false, incomplete = false]) => {
      installMw({bo: {isLoggedIn, isLoggedIntoAnIncompleteAccount: () => incomplete}});
      return Utils.getUserAccountGroups();
    });
    expect(groups).toEqual(['gold', null, null]);
  });

  it('gives a position only while it may be reported', () => {
    // The longitude is so small that JavaScript would print it as -1.25e-7; the result has to
    // spell out the decimals.
    vi.spyOn(nativeLocationModule, 'getLastLocation').mockReturnValue({latitude: 52.25, longitude: -1.25e-7});
    const allowed = vi.spyOn(nativeLocationModule, 'isReportingAllowed').mockReturnValue(true);
    expect(Utils.getGPSInfo()).toBe('lat_52.25#lon_-0.000000125');
    // The last location is still known here, so the null comes from the missing permission alone.
    allowed.mockReturnValue(false);
    expect(Utils.getGPSInfo()).toBeNull();
  });
});
