import {Error, ErrorType, type Result} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {PurchaseAuthorizationMethod} from '@/foundation/domain';
import {doNothing} from '@/foundation/utils';
import {toObject} from '@/foundation/utils/json';
import type {ProfileCreationResult, ProfileProperties} from '@/mw/bo-proxy/bo/BOAdapter';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Avatar} from '@/mw/customer/Avatar';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import {PinState} from '@/mw/customer/PinState';
import type {Profile} from '@/mw/customer/Profile';
import {findNewProfile} from '../../findNewProfile';
import {unlessGone} from '../../remove';
import {sendOnce} from '../../sendOnce';
import {TAG, type Connection} from '../Connection';
import {CRV8Api} from '../CRV8Api';
import {profileMapper} from '../mappers/profileMapper';
import {handled} from '../requests/handled';

export type ProfileChanges = ProfileProperties & {avatarId?: string; avatarUri?: string};

const unwrap = <T>(result: Result<T>): T => {
  if (result.ok) return result.value;
  throw result.error;
};

const profileBody = (profile: Profile, changes: ProfileChanges) => ({
  name: changes.name ?? profile.name,
  avatarUri: changes.avatarUri ?? profile.avatarUri,
  avatarId: changes.avatarId ?? profile.avatar?.id,
  requiresPin:
    changes.pinState === undefined ? profile.isPinRequired : changes.pinState === PinState.ProfilePinRequired,
  attributes: profileMapper.extraDetailsFromProfileProperties({...profile.getProperties(), ...changes}),
});

/** Profiles and PINs. */
export class Profiles {
  private readonly profileUpdates = new Map<string, Promise<unknown>>();

  constructor(private readonly connection: Connection) {}

  async getProfiles({isUnattended = false} = {}): Promise<Profile[]> {
    const request = {...CRV8Api.getProfiles(), isUnattended};
    return unwrap(profileMapper.profilesFromJson(await this.connection.requester.sendRequest(request)));
  }

  async getProfile(id: string): Promise<Profile> {
    const profile = (await this.getProfiles()).find(each => each.id === id);
    if (!profile) throw new Error(ErrorType.ProfileNotFound);
    return profile;
  }

  async createProfile({name, pinState, ...others}: ProfileProperties): Promise<ProfileCreationResult> {
    if (!name) {
      Log.error(TAG, 'Cannot create profile without a name!');
      return {profileCreated: false, error: new Error(ErrorType.ProfileCreationFailure)};
    }
    const requiresPin = pinState === PinState.ProfilePinRequired;
    const request = CRV8Api.createProfile({name, requiresPin, avatarUri: null, parentalRatingLevels: {}});
    const profile = await sendOnce(
      async () => {
        const answer = await this.connection.requester.sendRequest(request);
        const result = profileMapper.profileFromJson(answer);
        if (result.ok) return result.value;
        Log.error(TAG, 'Error creating profile: ', answer, result.error);
        return undefined;
      },
      async () => findNewProfile(await this.getProfiles(), name),
    );
    if (!profile) return {profileCreated: false, error: new Error(ErrorType.ProfileCreationFailure)};
    try {
      await this.updateProfile(profile, others);
      return {profileCreated: true};
    } catch (error) {
      return {profileCreated: true, error: handled(each => each)(error)};
    }
  }

  /** One after the other: each writes all properties, so two at once would undo each other. */
  async updateProfile({id}: Profile, changes: ProfileChanges): Promise<unknown> {
    const earlier = this.profileUpdates.get(id) ?? Promise.resolve();
    const update = earlier.then(() => this.changeStored(id, changes));
    const settled = update.then(doNothing, doNothing);
    this.profileUpdates.set(id, settled);
    try {
      return await update;
    } catch (error) {
      Log.error(TAG, `Error updating profile ${id}`, error);
      throw new Error(ErrorType.ProfileUpdateFailure);
    } finally {
      if (this.profileUpdates.get(id) === settled) this.profileUpdates.delete(id);
    }
  }

  /** What another device has changed meanwhile stays: also where the first answer is lost, the profile is read anew. */
  private async changeStored(id: string, changes: ProfileChanges): Promise<unknown> {
    const write = async (stored: Profile) => {
      const news = profileBody(stored, changes);
      const isChange = JSON.stringify(news) !== JSON.stringify(profileBody(stored, {}));
      return isChange ? this.connection.requester.sendRequest(CRV8Api.updateProfile(id, news)) : {};
    };
    const stored = await this.getProfile(id);
    return sendOnce(
      () => write(stored),
      async () => write(await this.getProfile(id)),
    );
  }

  async deleteProfile(profile: Profile): Promise<void> {
    try {
      await this.connection.requester.sendRequest(CRV8Api.deleteProfile(profile.id)).catch(unlessGone);
    } catch (error) {
      Log.error(TAG, 'Error deleting profile: ', error);
      throw new Error(ErrorType.ProfileDeletionFailure);
    }
  }

  async setNameForProfile(profile: Profile, name: string): Promise<void> {
    await this.updateProfile(profile, {name});
  }

  async setDataForProfile(profile: Profile, property: string, value: unknown): Promise<void> {
    if (property !== 'pinState' && !profileMapper.isStoredInExtraDetails(property)) {
      Log.error(TAG, `Setting ${property} for profile is not implemented!`);
      throw new Error(ErrorType.NotImplemented);
    }
    await this.updateProfile(profile, {[property]: value});
  }

  async setAvatar(profile: Profile, {id: avatarId}: Avatar): Promise<void> {
    await this.updateProfile(profile, {avatarId});
  }

  // PINs

  getPinProtectionLevel(): PinProtectionLevel {
    return PinProtectionLevel.Account;
  }

  async setPinForProfile(profile: Profile, pin: string): Promise<void> {
    if (!profile.isMain) {
      Log.error(TAG, 'CRV8 does not support setting PIN on profile other than main.');
      throw new Error(ErrorType.ProfileUpdateFailure);
    }
    try {
      const {firstName, surname} = toObject(
        await this.connection.requester.sendRequest(CRV8Api.getAccount()),
      );
      await this.connection.requester.sendRequest(CRV8Api.updateAccount({firstName, surname, pin}));
    } catch (error) {
      Log.error(TAG, 'Error setting pin', error);
      throw new Error(ErrorType.ProfileUpdateFailure);
    }
  }

  async verifyProfilePin(_profile: Profile, pin: string): Promise<void> {
    const {isValid} = toObject(await this.connection.requester.sendRequest(CRV8Api.verifyProfilePin(pin)));
    if (isValid !== true) throw new Error(ErrorType.IncorrectPin);
  }

  isPurchasePinSupported(): boolean {
    return boProxy.sso.isPurchasePinSupported();
  }

  async setPurchasePin(pin: string): Promise<void> {
    try {
      await boProxy.sso.setPurchasePin(pin);
    } catch (error) {
      if (error instanceof Error && error.type === ErrorType.SSOUnauthorized)
        this.connection.notifyUnauthorized(error);
      throw error;
    }
  }

  async verifyPurchasePin(pin: string): Promise<void> {
    await boProxy.sso.verifyPurchasePin(pin);
  }

  getPurchaseAuthorizationMethod(): PurchaseAuthorizationMethod {
    return PurchaseAuthorizationMethod.None;
  }
}
