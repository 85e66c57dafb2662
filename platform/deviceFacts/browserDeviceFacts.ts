import {detect} from 'detect-browser';
import {Log} from '@/foundation/core/log';
import {deviceStore, type KeyValueStore} from '@/platform/keyValueStore';
import type {DeviceFacts} from './DeviceFacts';
import {idCookie} from './idCookie';
import {randomUuid} from './randomUuid';

// The first match wins; televisions and phones also carry the words of the systems they are built on.
const systems: [name: string, sign: RegExp][] = [
  ['Tizen', /Tizen(?: ([\d.]+))?/],
  ['webOS', /Web0S(?:.*?WEBOS([\d.]+))?/],
  ['VIDAA', /VIDAA(?:\/([\d.]+))?/],
  ['Android', /Android(?: ([\d.]+))?/],
  ['iOS', /(?:iPhone|iPad|iPod).*? OS ([\d_]+)/],
  ['ChromeOS', /CrOS \w+ ([\d.]+)/],
  ['Windows', /Windows NT ([\d.]+)/],
  ['macOS', /Mac OS X ([\d_.]+)/],
  ['Linux', /Linux/],
];

const systemOf = (userAgent: string): {name: string; version: string} => {
  for (const [name, sign] of systems) {
    const match = sign.exec(userAgent);
    if (match) return {name, version: (match[1] ?? '').replaceAll('_', '.')};
  }
  return {name: '', version: ''};
};

const capitalised = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

/**
 * Manufacturer and model go into the id under which a back office knows the device,
 * so neither may change with an update: the browser's name and the system's, without versions.
 */
export const browserDeviceFacts = (
  userAgent = globalThis.navigator?.userAgent ?? '',
  store: KeyValueStore = deviceStore,
): DeviceFacts => {
  const system = systemOf(userAgent);
  const browser = capitalised(detect(userAgent)?.name ?? '');

  const findOrMakeId = async (): Promise<string> => {
    let id = idCookie.read() ?? randomUuid();
    try {
      const kept = await store.getItem('uniqueId');
      if (kept) id = kept;
      else await store.setItem('uniqueId', id);
    } catch (error) {
      Log.warn('DeviceFacts', 'The id of this device could not be kept.', error);
    }
    idCookie.write(id);
    return id;
  };
  let uniqueId: Promise<string> | undefined;

  return {
    getUniqueId: () => (uniqueId ??= findOrMakeId()),
    getManufacturer: async () => browser,
    getDeviceName: async () => [browser, system.name].filter(Boolean).join(', ') || 'Browser',
    getModel: () => system.name,
    getSystemName: () => system.name,
    getSystemVersion: () => system.version,
    getApiLevel: async () => -1,
    getIpAddress: async () => '',
    isTablet: () => false,
    hasSystemFeatureSync: () => false,
  };
};
