/*
 * Presents the account, its profiles and its devices as resources, with the actions that change
 * them. The actions write straight into the account and profile objects, so later queries see the
 * result. Free named properties live in `attributes`, which for a profile also holds the interface
 * language and the language preferences.
 */
import type {Account, Profile as ProfileItem} from '../../accounts/Account.ts';
import {isoTime} from '../../catalogue/tools.ts';
import {mainProfile} from '../../run/TestRun.ts';
import {attribute, childrenOf, textOf, type Arguments} from '../parse.ts';
import {badQuery, refusal} from '../refusals.ts';
import {aliases, present, to, type Action, type Definition, type Items} from './Definition.ts';
import {remainingMinutes} from './recorder.ts';

/**
 * Texts go out as they are and other values as JSON, so `true` becomes the text `true` and not a
 * boolean.
 */
const namedProperties = (attributes: Record<string, unknown>) => ({
  Property: Object.entries(attributes).map(([name, value]) => ({
    name,
    Value: typeof value === 'string' ? value : JSON.stringify(value),
  })),
});

/**
 * Builds a new object in which given names replace old ones and the rest stay.
 */
const addNamedProperties = (owner: {attributes: Record<string, unknown>}, args: Arguments) => {
  owner.attributes = {
    ...owner.attributes,
    ...Object.fromEntries([...args].map(([name, argument]) => [name, textOf(argument)])),
  };
};

export const Customer: Definition<Account> = {
  id: ({id}) => id,
  // Finds no account but the viewer's own.
  byId: (id, {account}) => (id === account.id ? account : undefined),
  props: {
    Aliases: ({id}) => aliases(id, 'IngestId'),
    SimSubRegionId: () => 'north',
    NamedProperties: ({attributes}) => namedProperties(attributes),
    NpvrQuota: (_, {run}) => run.settings.recordingQuota,
    // Shown as 0 when more has been recorded than the quota allows.
    NpvrQuotaRemaining: (_, viewer) => Math.max(0, remainingMinutes(viewer)),
    // Consents are kept on the main profile, although they are read and updated through the
    // customer.
    Consents: account => ({
      Consent: [...mainProfile(account).consents].map(([type, {version, status, date}]) => ({
        type,
        version,
        date,
        Value: status === 'accept' ? 'Accept' : 'Reject',
      })),
    }),
  },
  relations: {DefaultProfiles: to('Profile', account => [mainProfile(account)])},
  actions: {
    AddNamedProperties: addNamedProperties,
    Update: (account, args, {now}) => {
      for (const consent of present(args.get('Consents')).flatMap(childrenOf)) {
        // Stored under the type, so a new answer replaces the earlier one and takes the time of
        // this request as its date.
        mainProfile(account).consents.set(attribute(consent, 'type') ?? '', {
          version: attribute(consent, 'version') ?? '',
          status: textOf(consent) === 'accept' ? 'accept' : 'reject',
          date: isoTime(now),
        });
      }
    },
  },
};

/**
 * Builds the reader and both actions from one word: `Audio` gives the attribute
 * `AudioLanguagePreference` and the actions `SetAudioLanguagePreferences` and
 * `DeleteAudioLanguagePreferences`. The argument has the singular name, the action the plural.
 */
const preferences = (kind: string) => {
  const name = `${kind}LanguagePreference`;
  const actions: Record<string, Action<ProfileItem>> = {
    [`Set${name}s`]: ({attributes}, args) => {
      attributes[name] = textOf(args.get(name));
    },
    [`Delete${name}s`]: ({attributes}) => {
      delete attributes[name];
    },
  };
  return {read: ({attributes}: ProfileItem) => ({[name]: present(attributes[name])}), actions};
};

const audio = preferences('Audio');
const subtitles = preferences('Subtitle');

export const Profile: Definition<ProfileItem> = {
  id: ({id}) => String(id),
  // Ids are compared as texts, because the request gives them as text.
  byId: (id, {account}) => account.profiles.find(profile => String(profile.id) === id),
  props: {
    Aliases: ({id}) => aliases(`profile-${id}`, 'ExternalId'),
    Name: ({username}) => username,
    Language: ({attributes}) => attributes.UILanguage,
    // A profile without a pin of its own shows that of the account.
    Pin: ({pin}, {account}) => pin ?? account.pin,
    AudioLanguagePreferences: audio.read,
    SubtitleLanguagePreferences: subtitles.read,
    // The stored attributes come last, so one named `AvatarId` or `ProfileAuthentication` replaces
    // the derived value.
    NamedProperties: ({attributes, requiresPin, avatarId}) =>
      namedProperties({
        ProfileAuthentication: requiresPin ? 'ProfilePinRequired' : 'ProfilePinNotRequired',
        AvatarId: avatarId,
        ...attributes,
      }),
  },
  actions: {
    ...audio.actions,
    ...subtitles.actions,
    AddNamedProperties: addNamedProperties,
    Update: (profile, args, {run}) => {
      const [name, pin, language] = ['Name', 'Pin', 'Language'].map(key => textOf(args.get(key)));
      // An empty name, like a missing one, leaves the old name in place; pin and language follow
      // the same rule.
      profile.username = name || profile.username;
      if (pin) {
        profile.pin = pin;
      }
      if (language) {
        profile.attributes.UILanguage = language;
        // The queries that follow name none.
        run.language = language.slice(0, 2);
      }
    },
    Delete: (profile, _, {account}) => {
      // Other code here relies on the account having a main profile, so this check comes before
      // anything is removed.
      if (profile.main) {
        throw badQuery('The default profile cannot be deleted');
      }
      account.profiles = account.profiles.filter(other => other !== profile);
    },
  },
};

export const Cpe: Definition<Items['Cpe']> = {
  id: ({uid}) => uid,
  byId: (id, {account}) => account.devices.find(({uid}) => uid === id),
  props: {Name: ({name}) => name, CustomerManaged: () => true},
  actions: {
    // Accepted without any effect, so a client that sends it gets no error.
    ForceUpdateLocation: () => undefined,
    Delete: (device, _, {account, run}) => {
      // Checked before counting: with a limit of 2, two removals succeed and the third is refused
      // with the device still in place.
      if (account.removedDevices >= run.settings.deviceRemovalLimit) {
        throw refusal('ECustomer.General', 'Customer has no available mutations left');
      }
      account.removedDevices++;
      account.devices = account.devices.filter(other => other !== device);
    },
  },
};
