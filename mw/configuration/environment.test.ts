/*
 * Checks how Environment reads variables and how device flags lead to a build platform and its
 * brand features. The first suite hands in both sources directly: the build's variables as a
 * function and the page's values as an object. The second replaces the platform module and imports
 * the code anew for each case, because the platform is worked out once, at import.
 */
import {afterEach, describe, expect, it, vi} from 'vitest';
import {Environment} from './environment';

describe('Environment', () => {
  it('gives its defaults where the build has no variables', () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const environment = new Environment(() => undefined, {});
    expect(warn).toHaveBeenCalledOnce();
    expect([environment.getBoolean('A'), environment.getString('A'), environment.getNumber('A')]).toEqual([
      false,
      '',
      0,
    ]);
    expect([
      environment.getBoolean('A', true),
      environment.getString('A', 'x'),
      environment.get('A'),
    ]).toEqual([true, 'x', undefined]);
  });

  // A variable that is present wins over the fallback even when it does not fit: '1' is not true,
  // '2.5px' is read up to its unit, and an empty text gives NaN rather than 7.
  it.each([
    ['TRUE', true, NaN],
    ['1', false, 1],
    ['2.5px', false, 2.5],
    ['', false, NaN],
  ])('reads %j as %s and %d', (text, flag, number) => {
    const environment = new Environment(() => ({A: text}), {});
    expect([environment.getBoolean('A', true), environment.getNumber('A', 7)]).toEqual([flag, number]);
    expect(environment.getString('A', 'x')).toBe(text);
  });

  it('lets the page’s address win over the build', () => {
    const environment = new Environment(() => ({BUILD_TAG: '1', BO_CODE: 'a'}), {BUILD_TAG: '2'});
    expect(environment.values).toEqual({BUILD_TAG: '2', BO_CODE: 'a'});
  });
});

describe('the build platform', () => {
  afterEach(() => vi.doUnmock('@/foundation/platform'));
  const tv = {isWeb: false, isAndroid: true, isATV: true};

  it.each([
    [{}, 'web', 'Full'],
    [{isVidaa: true}, 'vidaaOS', undefined],
    [{isWeb: false, isAndroid: true}, 'android', 'Full'],
    [tv, 'androidtv', undefined],
    [{...tv, isAmazonFireTV: true}, 'amazonFireTV', 'Full'],
    [{...tv, isAndroidLauncher: true}, 'androidLauncher', undefined],
    [{isWeb: false, isIOS: true, isTVOS: true}, 'tvOS', undefined],
    [{isWeb: false}, undefined, undefined],
  ])('with %j is %s', async (flags, platform, purchase) => {
    // Otherwise the import would return the module already loaded, with the platform of the case
    // before.
    vi.resetModules();
    // Flags that a case does not name keep their real values.
    vi.doMock('@/foundation/platform', async original => ({...(await original<object>()), ...flags}));
    const fresh = await import('./environment');
    expect(fresh.platform).toBe(platform);
    expect(fresh.getPlatformFeatures().Purchase).toBe(purchase);
    // Naming a platform bypasses the detected one, so this holds even where none was found.
    expect(fresh.getPlatformFeatures(fresh.BuildPlatform.Web).PaymentMethods).toEqual(['stripe', 'spinpro']);
  });
});
