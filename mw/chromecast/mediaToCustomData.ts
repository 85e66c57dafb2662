import {DateUtils} from '@/foundation/core/dates';
import type {ContentType} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {
  ChromecastMediaType,
  mapMediaTypeToChromecastMediaType,
  mapMediaTypeToContentType,
} from './ChromecastMediaType';

/** Version of the record that sender and receiver exchange. */
export const zelvoChromecastInterfaceVersion = 1;

const describeCustomer = () => {
  const {currentDevice, currentProfile, id, isAnonymous, mainProfile, regionId} = mw.customer;
  return {
    ssoId: boProxy.sso.getIdentity().id || '',
    id: id ?? '',
    simSubRegionId: regionId ?? '',
    deviceId: currentDevice?.id ?? '',
    profileId: currentProfile?.id ?? '',
    mainProfileId: mainProfile?.id ?? '',
    isAnonymous,
  };
};

/** All that the receiver needs to sign in as this customer and to play the media. It holds a token: never log it. */
export async function mediaToCustomData(
  media: MediaObject,
  /** Seconds. */
  position: number,
  contentType: ContentType = mapMediaTypeToContentType(media.getType()),
  debugMode = false,
) {
  const type = mapMediaTypeToChromecastMediaType(media.getType());
  const duration = MediaUtils.getMediaDuration(media, contentType) / DateUtils.msInSec;
  return {
    ZVFFConfig: {
      profile: mw.configuration.zvffProfileName,
      backoffice: mw.bo.getBackOfficeCode(),
      zvfd: mw.configuration.chromecastZvfd,
    },
    BOConfig: {BOURL: await boProxy.sso.getBoUrl()},
    SSOConfig: {BOToken: await boProxy.sso.getToken(), countryCode: boProxy.sso.getCountryCode()},
    customer: describeCustomer(),
    media: {id: media.id, type, position, ...(type !== ChromecastMediaType.LIVE && {duration})},
    zelvoChromecastInterfaceVersion,
    debugMode,
  };
}
