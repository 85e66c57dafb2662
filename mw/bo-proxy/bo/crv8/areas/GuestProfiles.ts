import {Log} from '@/foundation/core/log';
import type {CustomerData} from '@/mw/bo-proxy/bo/BOAdapter';
import {Profile} from '@/mw/customer/Profile';
import {ProfileType} from '@/mw/customer/ProfileType';
import {AnonymousStorage} from '../AnonymousStorage';
import {Profiles, type ProfileChanges} from './Profiles';

const TAG = 'AnonymousCRV8Adapter';
const guestProfileId = '';

/** A guest has one profile, and it stays on the device. */
export class GuestProfiles extends Profiles {
  async getGuest(): Promise<CustomerData> {
    const profiles = await this.getProfiles();
    const [mainProfile] = profiles;
    return {id: '', isAnonymous: true, profiles, mainProfile, defaultProfileId: mainProfile?.id};
  }

  override async getProfiles(): Promise<Profile[]> {
    const properties = await AnonymousStorage.getProfileProperties();
    return [new Profile({...properties, id: guestProfileId, type: ProfileType.Main})];
  }

  override async updateProfile({id}: Profile, changes: ProfileChanges): Promise<void> {
    if (id === guestProfileId) await AnonymousStorage.setProfileProperties(changes);
    else Log.error(TAG, `Attempt to update not anonymous profile ${id}`);
  }
}
