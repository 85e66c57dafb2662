import {beforeEach, describe, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {browserDeviceFacts} from '@/platform/deviceFacts/browserDeviceFacts';
import {browserKeyValueStore} from '@/platform/keyValueStore/browserKeyValueStore';
import {installMw} from '@/testing/installMw';
import {deviceInfo, populateDeviceInfo} from './deviceInfo';
import {DeviceManager} from './DeviceManager';
import {findDeviceType} from './deviceType';

const device = (apiLevel: number, version = '12.1.3') => ({
  ...browserDeviceFacts('', browserKeyValueStore('test:')),
  getUniqueId: async () => 'u1',
  getManufacturer: async () => 'Acme',
  getDeviceName: async () => 'Living room',
  getSystemVersion: () => version,
  getApiLevel: async () => apiLevel,
});

const android = (known: boolean) => ({
  getSerial: async () => (known ? 'ABC' : null),
  getSerialNumber: async () => (known ? 'S1' : null),
  isLauncher: async () => known || null,
  isDVBCapable: async () => known || null,
});

const facts = () => [
  deviceInfo.getUniqueId(),
  deviceInfo.getSerialNumber(),
  deviceInfo.isLauncher(),
  deviceInfo.isDVBCapable(),
  deviceInfo.getSystemVersionNumber(),
];

describe('deviceInfo', () => {
  it.each([
    [27, true, ['u1ABC', 'S1', true, true, 12]],
    [28, true, ['u1', 'S1', true, true, 12]],
    [27, false, ['u1', '', false, false, 12]],
  ])('at API level %i with a host that knows its facts (%s)', async (apiLevel, known, expected) => {
    await populateDeviceInfo(device(apiLevel), android(known));
    expect(facts()).toEqual(expected);
    expect([deviceInfo.getManufacturer(), deviceInfo.getDeviceName()]).toEqual(['Acme', 'Living room']);
  });

  it('has no version number without digits, and rejects when the host does', async () => {
    await populateDeviceInfo(device(28, 'beta'), undefined);
    expect(deviceInfo.getSystemVersionNumber()).toBeNaN();
    const broken = {...android(true), isLauncher: () => Promise.reject('broken')};
    await expect(populateDeviceInfo(device(28), broken)).rejects.toBe('broken');
  });
});

it.each([
  [{isIOS: true, isTVOS: true}, true, 'tvos'],
  [{isIOS: true}, true, 'ipad'],
  [{isIOS: true}, false, 'iphone'],
  [{isAndroid: true, isATV: true}, true, 'android-tv'],
  [{isAndroid: true}, true, 'android-tablet'],
  [{isAndroid: true}, false, 'android-mobile'],
  [{isTizen: true}, false, 'tizen'],
  [{isWebOS: true}, false, 'lgwebos'],
  [{isVidaa: true}, false, 'vidaaOS'],
  [{isMobileBrowser: true, isTablet: true}, false, 'tabletbrowser'],
  [{isMobileBrowser: true}, false, 'phonebrowser'],
  [{}, false, 'web'],
])('a device with %j, told a tablet (%s), is of type %s', (flags, tablet, type) => {
  const none = {
    isAndroid: false,
    isATV: false,
    isIOS: false,
    isMobileBrowser: false,
    isTablet: false,
    isTizen: false,
    isTVOS: false,
    isVidaa: false,
    isWebOS: false,
  };
  expect(findDeviceType({...none, ...flags}, () => tablet)).toBe(type);
});

describe('the advertising id of a browser', () => {
  const enable = (ifaEnabled: boolean) =>
    installMw({configuration: {ifaEnabled, syntheticIFAEnabled: ifaEnabled}});
  beforeEach(() => void enable(true));

  it('stays until the user resets it, with the user’s choice', async () => {
    const first = await deviceInfo.getIFAParameters();
    expect(first).toMatchObject({ifa: expect.stringMatching(/^[\da-f-]{36}$/), limitAdTracking: false});
    await deviceInfo.setLimitAdTracking(true);
    expect(await deviceInfo.getIFAParameters()).toEqual({...first, limitAdTracking: true});
    await deviceInfo.resetIFA();
    expect((await deviceInfo.getIFAParameters())?.ifa).not.toBe(first?.ifa);
  });

  it('is nobody’s business while the configuration says so', async () => {
    enable(false);
    expect(await deviceInfo.getIFAParameters()).toBeUndefined();
  });
});

describe('browser facts', () => {
  const chrome = (version: string) =>
    `Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/${version} Safari/537.36`;

  it('keep the device’s id through restarts, and its names through updates', async () => {
    const store = browserKeyValueStore('facts:', undefined);
    const identity = async (version: string) => {
      const facts = browserDeviceFacts(chrome(version), store);
      return [await facts.getUniqueId(), await facts.getManufacturer(), facts.getModel()];
    };
    const before = await identity('120.0.0.0');
    expect(before.slice(1)).toEqual(['Chrome', 'Windows']);
    expect(await identity('121.0.0.0')).toEqual(before);
  });

  it('have one id for the run when nothing can be stored', async () => {
    vi.spyOn(Log, 'warn').mockImplementation(() => {});
    const store = {...browserKeyValueStore(''), setItem: () => Promise.reject('full')};
    const facts = browserDeviceFacts('', store);
    expect(await facts.getUniqueId()).toBe(await facts.getUniqueId());
  });

  it('name an unknown browser, too: back offices take no device without a name', async () => {
    expect(await browserDeviceFacts('NetBox/7').getDeviceName()).toBe('Browser');
  });
});

it('DeviceManager refuses to name a device that no back office knows', () => {
  vi.spyOn(Log, 'error').mockImplementation(() => {});
  expect(() => DeviceManager.getInstance().getId()).toThrow();
  DeviceManager.getInstance().setId('cpe');
  expect(DeviceManager.getInstance().getId()).toBe('cpe');
  DeviceManager.getInstance().unintialize();
  expect(() => DeviceManager.getInstance().getId()).toThrow();
});
