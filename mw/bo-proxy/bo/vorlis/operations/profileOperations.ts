/*
 * Reads, creates, changes and deletes viewer profiles and checks their PINs. Answers go through
 * ProfileMapper, whose failed results become errors here, or a missing profile in the case of
 * creation. Changes of name, data, avatar and ordinary PINs all meet in configureProfile, which
 * splits them into separate requests. The main profile's PIN takes another path when the sign-on
 * supports a master PIN: it is then set and verified at boProxy.sso. Avatars are asked of the UX
 * manager.
 */
import {Error, ErrorType, toError, type Result} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {PurchaseAuthorizationMethod} from '@/foundation/domain';
import {toObject} from '@/foundation/utils/json';
import type {ProfileOperations, ProfileProperties} from '@/mw/bo-proxy/bo/BOAdapter';
import {BOEvent} from '@/mw/bo-proxy/bo/BOEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import {PinState} from '@/mw/customer/PinState';
import type {Profile} from '@/mw/customer/Profile';
import {ProfileType} from '@/mw/customer/ProfileType';
import {mw} from '@/mw/mw';
import {createPinCheck} from '@/mw/sso/createPinCheck';
import {findNewProfile} from '../../findNewProfile';
import {unlessGone} from '../../remove';
import {sendOnce} from '../../sendOnce';
import type {Connection, RequestBuilder} from '../Connection';
import {validateProfilePin} from '../ErrorHandlers';
import {ProfileMapper} from '../mappers/ProfileMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';
import type {OptionalUXManager} from './OptionalUXManager';

/**
 * Turns a failed mapping into a throw, so inside an async method it rejects the caller's promise.
 */
function valueOf<Value>(result: Result<Value>): Value {
  if (!result.ok) throw result.error;
  return result.value;
}

/** Where the sign-on keeps a master PIN, that is the PIN of the main profile. */
const usesMasterPin = (profile: Profile) => profile.isMain && boProxy.sso.isMasterPinSupported();

/**
 * With a master PIN the main profile needs no profile PIN; undefined leaves the PIN state to the
 * mapper.
 */
const mainPinState = () => (boProxy.sso.isMasterPinSupported() ? PinState.ProfilePinNotRequired : undefined);

export async function getProfilesImpl(
  connection: Connection,
  defaultProfileId: string | Promise<string | undefined> | undefined,
): Promise<Profile[]> {
  // The default id may still be a promise, so it is awaited alongside the query and does not delay
  // it.
  const [{Profiles}, mainId] = await Promise.all([
    connection.query(VorlisQueries.getProfiles),
    defaultProfileId,
  ]);
  const profiles = valueOf(ProfileMapper.toProfiles(toObject(Profiles)['Profile'], mainId, mainPinState()));
  // An id that matches no profile leaves the types as they were mapped.
  profiles.find(({id}) => id === mainId)?.setType(ProfileType.Main);
  return profiles;
}

export function profileOperations(connection: Connection, uxManager: OptionalUXManager): ProfileOperations {
  // The requests run side by side and the first failure rejects the whole. The others are not
  // called back, so after a ProfileUpdateFailure some of the properties may have changed all the
  // same.
  async function configureProfile({id}: Profile, configuration: ProfileProperties): Promise<void> {
    // Sends one group of changes. The keys decide whether there is anything to send and what is
    // logged; the builder carries the values. Callers see ProfileUpdateFailure whatever the cause
    // was, so the log is the place to look for it.
    const write = async (what: string, keys: string[], build: RequestBuilder) => {
      if (!keys.length) return;
      try {
        await connection.query(build);
      } catch (error) {
        // The server's message may quote a PIN that it refuses.
        Log.error(TAG, `Error setting ${what}`, keys, id, keys.includes('Pin') ? toError(error).name : error);
        throw new Error(ErrorType.ProfileUpdateFailure);
      }
    };
    const {namedProperties, profileProperties, languagePreferences} =
      ProfileMapper.mapProfileConfiguration(configuration);
    const named = ProfileMapper.mapProfilePropertiesToVorlisNamedProperties(namedProperties);
    await Promise.all([
      write('named properties', Object.keys(named), () =>
        VorlisQueries.updateProfileNamedProperties(id, named),
      ),
      write('properties', Object.keys(profileProperties), () =>
        VorlisQueries.updateProfile(id, profileProperties),
      ),
      ...(['Audio', 'Subtitle'] as const).map(async kind => {
        // Each kind has its own request, and a kind without a language sends none: with only Audio
        // given, one request goes out.
        const language = languagePreferences[kind];
        if (language)
          await write('language preferences', [kind], () =>
            VorlisQueries.updateProfileLanguagePreferences(id, kind, language),
          );
      }),
    ]);
  }

  // Resolves to undefined when the answer holds no readable profile. The creation is marked as not
  // repeatable, because sending it twice could make two profiles; the second function looks for
  // the name in a newly read list instead.
  const create = (name: string): Promise<Profile | undefined> =>
    sendOnce(
      async () => {
        const answer = await connection.sendRequest('', () => VorlisQueries.createProfile(name), {
          isRepeatable: false,
        });
        const created = ProfileMapper.toProfile(toObject(answer)['Profile']);
        return created.ok ? created.value : undefined;
      },
      async () => findNewProfile(await getProfilesImpl(connection, mw.customer.defaultProfileId), name),
    );

  // Made once for each set of operations, so verifications share whatever state the check keeps.
  // The master PIN is handed over as a function and read only when the check asks for it.
  const isPresentPin = createPinCheck(() => boProxy.sso.login());

  // Wraps changes made at the sign-on: its SSOUnauthorized is announced as BOUnauthorized for
  // listeners, and the caller still gets the original error.
  async function atSignOn(change: () => Promise<void>): Promise<void> {
    try {
      await change();
    } catch (error) {
      if (error instanceof Error && error.type === ErrorType.SSOUnauthorized)
        connection.events.notify(BOEvent.BOUnauthorized, error);
      throw error;
    }
  }

  return {
    getProfiles: () => getProfilesImpl(connection, mw.customer.defaultProfileId),

    async getProfile(id) {
      const answer = await connection.query(() => VorlisQueries.getProfile(id));
      // Only the main profile gets the master PIN state and the Main type, to agree with what
      // getProfilesImpl gives.
      const isMain = id === mw.customer.defaultProfileId;
      const profile = valueOf(
        ProfileMapper.toProfile(answer['Profile'], isMain ? mainPinState() : undefined),
      );
      if (isMain) profile.setType(ProfileType.Main);
      return profile;
    },

    // Creates the profile by name alone and then writes the whole configuration to it.
    // profileCreated tells the failures apart: false when no profile came back, true with an error
    // when it exists but could not be configured. An error thrown by the creation itself is not
    // caught and rejects.
    async createProfile(configuration) {
      const {name} = configuration;
      const notCreated = () => ({profileCreated: false, error: new Error(ErrorType.ProfileCreationFailure)});
      if (!name) {
        Log.error(TAG, 'Cannot create profile without a name!');
        return notCreated();
      }
      const created = await create(name);
      if (!created) return notCreated();
      try {
        await configureProfile(created, configuration);
        return {profileCreated: true};
      } catch (error) {
        return {profileCreated: true, error: toError(error)};
      }
    },

    async deleteProfile({id}) {
      try {
        // unlessGone sees the failure first; only what it throws again becomes
        // ProfileDeletionFailure.
        await connection.query(() => VorlisQueries.deleteProfile(id)).catch(unlessGone);
      } catch (error) {
        Log.error(TAG, 'Error deleting profile', id, error);
        throw new Error(ErrorType.ProfileDeletionFailure);
      }
    },

    setNameForProfile: (profile, name) => configureProfile(profile, {name}),
    setDataForProfile: (profile, key, value) => configureProfile(profile, {[key]: value}),

    getAvatars: () => uxManager.ask(manager => manager.getAvatars()),
    getAvatarById: id => uxManager.ask(manager => manager.getAvatarById(id)),
    getDefaultAvatar: () => uxManager.ask(manager => manager.getDefaultAvatar()),
    setAvatar: (profile, avatar) => configureProfile(profile, {avatarId: avatar.id}),

    getPinProtectionLevel: () => PinProtectionLevel.Profile,

    // The two paths fail differently: the sign-on's error is passed on as it is, while the back
    // office path gives ProfileUpdateFailure.
    setPinForProfile: (profile, pin) =>
      usesMasterPin(profile)
        ? atSignOn(() => boProxy.sso.setMasterPin(pin))
        : configureProfile(profile, {pin}),

    async verifyProfilePin(profile, pin) {
      // Without a master PIN the validator judges the entered PIN against the server's answer and
      // rejects by itself. The sign-on check answers with a boolean, so a mismatch has to be
      // thrown here.
      if (!usesMasterPin(profile)) {
        await validateProfilePin(
          await connection.sendRequest('', () => VorlisQueries.getProfilePin(profile.id)),
          pin,
        );
      } else if (!(await isPresentPin(pin, () => boProxy.sso.getMasterPin()))) {
        throw new Error(ErrorType.IncorrectPin);
      }
    },

    isPurchasePinSupported: () => boProxy.sso.isPurchasePinSupported(),
    getPurchaseAuthorizationMethod: () =>
      boProxy.sso.isPurchasePinSupported()
        ? PurchaseAuthorizationMethod.PurchasePin
        : PurchaseAuthorizationMethod.MasterPin,
    setPurchasePin: pin => atSignOn(() => boProxy.sso.setPurchasePin(pin)),
    verifyPurchasePin: async pin => boProxy.sso.verifyPurchasePin(pin),
  };
}
