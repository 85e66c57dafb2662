import {IFAType} from '@/foundation/domain';
import {randomUuid} from '@/platform/deviceFacts';
import {deviceStore} from '@/platform/keyValueStore';

export type IFAParameters = {ifa: string; ifaType: IFAType; limitAdTracking: boolean};

const keys = {ifa: 'IFA', limitAdTracking: 'limitAdTracking'};

/** The advertising id of hosts that have none: made up, kept on the device, the user's to reset or refuse. */
export const syntheticIFA = {
  async read(): Promise<IFAParameters> {
    const ifa = (await deviceStore.getItem(keys.ifa)) ?? (await syntheticIFA.reset());
    const limitAdTracking = (await deviceStore.getItem(keys.limitAdTracking)) === 'true';
    return {ifa, ifaType: IFAType.SessionId, limitAdTracking};
  },

  async reset(): Promise<string> {
    const ifa = randomUuid();
    await deviceStore.setItem(keys.ifa, ifa);
    return ifa;
  },

  setLimitAdTracking: (limited: boolean): Promise<void> =>
    deviceStore.setItem(keys.limitAdTracking, String(limited)),
};
