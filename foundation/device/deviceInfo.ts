import {Log} from '@/foundation/core/log';
import {isAndroid, isWeb} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {deviceFacts, type DeviceFacts} from '@/platform/deviceFacts';
import {systemHost, type SystemHost} from '@/platform/system';
import {findDeviceType} from './deviceType';
import {NativeSystemModule} from './NativeSystemModule';
import {syntheticIFA, type IFAParameters} from './syntheticIFA';

const facts = {
  uniqueId: '',
  serialNumber: '',
  manufacturer: '',
  deviceName: '',
  isLauncher: false,
  isDVBCapable: false,
  systemVersionNumber: NaN,
};

type AndroidSystem = Pick<SystemHost, 'getSerial' | 'getSerialNumber' | 'isLauncher' | 'isDVBCapable'>;

// From this level on the unique id needs no serial number beside it.
const firstApiLevelWithoutSerial = 28;

/** Reads what the host tells of the device; awaited once, before anything else runs. */
export const populateDeviceInfo = async (
  device: DeviceFacts = deviceFacts,
  // A host without the system module has no serial number, is no launcher and has no tuner.
  android: AndroidSystem | undefined = isAndroid && systemHost ? NativeSystemModule : undefined,
): Promise<void> => {
  [facts.uniqueId, facts.manufacturer, facts.deviceName] = await Promise.all([
    device.getUniqueId(),
    device.getManufacturer(),
    device.getDeviceName(),
  ]);
  facts.systemVersionNumber = Number(/\d+/.exec(device.getSystemVersion())?.[0] ?? NaN);
  if (!android) return;
  if ((await device.getApiLevel()) < firstApiLevelWithoutSerial) {
    const serial = (await android.getSerial()) ?? '';
    facts.uniqueId = (await device.getUniqueId()) + serial;
  }
  facts.serialNumber = (await android.getSerialNumber()) ?? '';
  facts.isLauncher = (await android.isLauncher()) ?? false;
  facts.isDVBCapable = (await android.isDVBCapable()) ?? false;
};

const getIFAParameters = async (): Promise<IFAParameters | undefined> => {
  const {ifaEnabled, syntheticIFAEnabled} = mw.configuration;
  if (!ifaEnabled) return undefined;
  try {
    return isWeb && syntheticIFAEnabled
      ? await syntheticIFA.read()
      : await NativeSystemModule.getIFAParameters();
  } catch (error) {
    Log.error('DeviceInfo.native', 'ifaParameters are not set', error);
    return undefined;
  }
};

/** The facts of the device, answered at once; at their initial values until `populateDeviceInfo` has ended. */
export const deviceInfo = {
  // One by one: the operations of a native module lie on its prototype, where a spread misses them.
  getModel: () => deviceFacts.getModel(),
  getSystemName: () => deviceFacts.getSystemName(),
  getSystemVersion: () => deviceFacts.getSystemVersion(),
  getApiLevel: () => deviceFacts.getApiLevel(),
  getIpAddress: () => deviceFacts.getIpAddress(),
  isTablet: () => deviceFacts.isTablet(),
  hasSystemFeatureSync: (feature: string) => deviceFacts.hasSystemFeatureSync(feature),
  initializationPromise: Promise.resolve(),
  deviceType: findDeviceType(),
  getUniqueId: () => facts.uniqueId,
  getSerialNumber: () => facts.serialNumber,
  getManufacturer: () => facts.manufacturer,
  getDeviceName: () => facts.deviceName,
  isLauncher: () => facts.isLauncher,
  isDVBCapable: () => facts.isDVBCapable,
  getSystemVersionNumber: () => facts.systemVersionNumber,
  getIFAParameters,
  applyConfiguration: async (_configuration: unknown): Promise<void> => {},
  resetIFA: async (): Promise<void> => {
    if (isWeb) await syntheticIFA.reset();
  },
  setLimitAdTracking: async (limited: boolean): Promise<void> => {
    if (isWeb) await syntheticIFA.setLimitAdTracking(limited);
  },
  isNativeIFASupported: () => true,
  isDeviceSupported: () => true,
  getExtendedParameters: (): Record<string, string> | undefined => undefined,
  getUserDomain: (): string | undefined => undefined,
  getAdsParams: (): Record<string, string> | null => null,
  getFirmwareVersion: () => '',
};
