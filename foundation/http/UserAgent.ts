/*
 * Gives the user agent text for requests, or an empty one when the configuration does not ask for
 * it. The text is put together from device, system and app version at the first read that needs
 * it, then kept.
 */
import {Log} from '@/foundation/core/log';
import {deviceInfo} from '@/foundation/device/deviceInfo';
import {appVersion} from '@/foundation/environment';
import {isATV, isTVOS} from '@/foundation/platform';
import {mw} from '@/mw/mw';

let productAgent: string | undefined;

const buildAgent = (): string => {
  const details = [
    `${deviceInfo.getManufacturer()} ${deviceInfo.getModel()}`,
    `${deviceInfo.getSystemName()} ${deviceInfo.getSystemVersion()}`,
    isATV || isTVOS ? 'STB' : 'mobile',
    'release',
  ];
  const agent = `ZelvoX/${appVersion} (${details.join('; ')})`;
  Log.debug('UserAgent.native', agent);
  return agent;
};

export const UserAgent = {
  /** Empty for a back office that leaves the host's own user agent alone. */
  get value(): string {
    // Looked up at each read, so the setting counts even after the text has been built.
    if (!mw.configuration.isOverwriteUserAgentEnabled) return '';
    return (productAgent ??= buildAgent());
  },
};
