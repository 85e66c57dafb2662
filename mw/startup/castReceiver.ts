import {Log} from '@/foundation/core/log';
import {CacheType} from '@/foundation/domain';
import {asyncStorage} from '@/foundation/storage';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {BaseConfiguration} from '@/mw/configuration/ConfigurationTree';
import type {Middleware} from '@/mw/Middleware';
import type {BuildProfile, MWOptions} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';

const TAG = 'MW';
const castIdKey = 'Chromecast-CastId';

/** A cast receiver takes over the sender's customer, profile and configuration. */
export const initializeCastReceiver = async (
  mw: Middleware,
  options: MWOptions,
  profile: BuildProfile,
  baseConfiguration: BaseConfiguration,
): Promise<void> => {
  Log.info(TAG, 'baseInitalize', options);
  if (mw.isInitialized) {
    Log.info(TAG, 'mw already initialized');
    return;
  }
  mw.configuration.overrideBaseConfig(baseConfiguration);
  mw.options = options;
  if (options.customerId) mw.customer.id = options.customerId;
  const {signal} = mw.start;
  mw.bo.on(BackOfficeEvent.loggedIn, async () => {
    try {
      await takeOverSession(mw);
    } catch (error) {
      Log.error(TAG, 'MW base initialization failed', error);
      if (!signal.aborted) mw.notify(MWEvent.initializationFailed, error);
      return;
    }
    try {
      await mw.catalog.refreshCache(CacheType.Channels, CacheType.Products);
    } catch (error) {
      Log.error(TAG, 'Refresh catalog cache failed', error);
    }
    if (!signal.aborted) mw.notifyInitialized();
  });
  await mw.initializeBackOffice(profile);
  await mw.locating;
};

const takeOverSession = async (mw: Middleware): Promise<void> => {
  const {bo, configuration, customer, options, parts} = mw;
  const deviceManager = parts.surroundings.deviceManager();

  deviceManager.setId(options.deviceId ?? boProxy.bo.generateCpeId());
  await bo.setParameters();
  if (options.isAnonymous) await customer.baseAnonymousInitialize();
  else if (options.profileId) await customer.baseInitalize(options.profileId, options.mainProfileId);

  if (customer.currentProfile) configuration.uiLanguage = customer.currentProfile.uiLanguage;
  if (options.simSubRegionId) customer.setRegionId(options.simSubRegionId);
  deviceManager.setCastId(await readCastId());
};

const readCastId = async (): Promise<string> => {
  const stored = await asyncStorage.getVolatileItem(castIdKey);
  if (stored) return stored;
  const castId = boProxy.bo.generateCpeId();
  await asyncStorage.setVolatileItem(castIdKey, castId);
  return castId;
};
