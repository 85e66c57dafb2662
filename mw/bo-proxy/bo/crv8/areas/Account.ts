/*
 * Reads the customer with the main profile, and keeps the registered devices and the answers to
 * consents. Requests go out through the shared connection, and the mappers or consentFromJson turn
 * the answers into objects. The consent methods, apart from getConsentList and getConsent, take
 * the main profile from mw.customer, so the customer has to be loaded before they are called.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ConsentState} from '@/foundation/domain';
import {toDate, toObject, toOptionalText} from '@/foundation/utils/json';
import type {Consent, ConsentInfo, CustomerData} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Device} from '@/mw/customer/Device';
import {mw} from '@/mw/mw';
import {unlessGone} from '../../remove';
import {sendOnce} from '../../sendOnce';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {handleGetConsentError, handleRegisterDeviceError, handleUnRegisterDeviceError} from '../errorMapping';
import {DeviceMapper} from '../mappers/DeviceMapper';
import {handled} from '../requests/handled';
import type {Profiles} from './Profiles';

const consentFromJson = (name: string, json: unknown): ConsentInfo => {
  const {version, status, date} = toObject(json);
  return {
    name,
    version: toOptionalText(version),
    accepted: status === ConsentState.ACCEPT,
    timestamp: toDate(date),
  };
};

/** The customer with devices and consents. */
export class Account {
  constructor(
    private readonly connection: Connection,
    private readonly profiles: Pick<Profiles, 'getProfiles'>,
  ) {}

  async getCustomer(): Promise<CustomerData> {
    const profiles = await this.profiles.getProfiles();
    const mainProfile = profiles.find(({isMain}) => isMain);
    // The main profile supplies the default profile id, so a list without one ends the login.
    if (!mainProfile) {
      Log.error(TAG, 'Could not find main profile!');
      throw new Error(ErrorType.LoginError);
    }
    return {
      externalId: boProxy.sso.getIdentity().id,
      profiles,
      mainProfile,
      defaultProfileId: mainProfile.id,
    };
  }

  // Devices

  async getDevices(): Promise<Device[]> {
    return DeviceMapper.devicesFromJson(await this.connection.requester.sendRequest(CRV8Api.getDevices()));
  }

  async registerDevice(device: Device): Promise<void> {
    // The second function looks the device up in the list, so that a registration whose answer was
    // lost can be recognised as done.
    await sendOnce(
      () => this.connection.requester.sendRequest(CRV8Api.registerDevice(device)),
      async () => (await this.getDevices()).find(({id}) => id === device.id),
    ).catch(handled(handleRegisterDeviceError));
  }

  /** One after the other; a refusal leaves the rest registered. */
  async unregisterDevices(devices: Device[]): Promise<void> {
    for (const {backOfficeId, id} of devices) {
      // The order of the two catches matters: unlessGone must see the original error, before the
      // second one maps it to another type.
      await this.connection.requester
        .sendRequest(CRV8Api.unregisterDevices(backOfficeId ?? id))
        .catch(unlessGone)
        .catch(handled(handleUnRegisterDeviceError));
    }
  }

  // Consents

  getConsentList(): Promise<Consent[]> {
    return this.connection.uxManager.getConsentList();
  }

  async getConsentInfoList(): Promise<ConsentInfo[]> {
    const {isAnonymous, mainProfile} = mw.customer;
    // An anonymous user gets an empty list, whereas a signed-in one without a main profile is an
    // error.
    if (isAnonymous) {
      Log.error(TAG, 'Failed to get consent info - Anonymous user');
      return [];
    }
    if (!mainProfile) {
      Log.error(TAG, 'Failed to get consent info - main profile is missing');
      throw new Error(ErrorType.ProfileNotFound);
    }
    try {
      const answer = await this.connection.requester.sendRequest(CRV8Api.getConsentInfoList(mainProfile.id));
      // The answer is an object keyed by the name of the consent, so the name comes from the key
      // and not from the entry.
      return Object.entries(toObject(answer)).map(([slug, json]) => consentFromJson(slug, json));
    } catch (error) {
      Log.error(TAG, 'Failed to get consent info - got error', error);
      throw error;
    }
  }

  async getConsent(slug: string, profileId: string): Promise<ConsentInfo> {
    try {
      const answer = await this.connection.requester.sendRequest(CRV8Api.getConsent(profileId, slug));
      return consentFromJson(slug, answer);
    } catch (error) {
      // The handler either supplies the remaining fields or throws. For an unknown consent the
      // result is the name with accepted false.
      return {name: slug, ...(await handled(handleGetConsentError)(error))};
    }
  }

  /**
   * The version is not sent; the request carries the profile, the name and the answer.
   */
  async setConsent(slug: string, _version: string, accepted: boolean): Promise<void> {
    const {mainProfile} = mw.customer;
    if (!mainProfile) {
      Log.error(TAG, 'Could not find main profile!');
      throw new Error(ErrorType.CustomerUpdateFailure);
    }
    return this.connection.requester.sendRequest(CRV8Api.setConsent(mainProfile.id, slug, accepted));
  }
}
