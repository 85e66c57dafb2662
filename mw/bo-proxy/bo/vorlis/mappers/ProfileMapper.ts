/*
 * Translates profiles in both directions. Reading joins a profile's direct members, its language
 * preferences and its named properties into one `Profile`; writing splits a set of changes into
 * the same three groups, since each is updated in its own way. The tables at the top decide where
 * a setting belongs and how a named property becomes text. Reading uses the server's names
 * directly, so a new named property has to be added both to the table and to
 * `namedPropertiesFromJson`.
 */
import {Error, ErrorType, Result} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {compactMap} from '@/foundation/utils';
import {toInteger, toNumber, toObject, toText} from '@/foundation/utils/json';
import type {ProfileProperties} from '@/mw/bo-proxy/bo/BOAdapter';
import {PinState} from '@/mw/customer/PinState';
import {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {entriesOf, getAlias, isPresent, propertiesByName, textOf} from '../language/answerHelpers';

const TAG = 'ProfileMapper';

type Writer = (value: unknown) => string;

/**
 * False is written as the text `false`, which is not empty, so a setting can also be switched off.
 */
const flag: Writer = value => String(!!value);

/** The settings that are kept as named properties, in the order of writing. An empty text is not written. */
const namedProperties = new Map<string, [name: string, write: Writer]>([
  ['protectAdultContent', ['ProtectAdultContent', flag]],
  ['isPCEnabled', ['IsChildProfile', flag]],
  ['yearOfBirth', ['YearOfBirth', year => (toInteger(year) > 0 ? toText(year) : '')]],
  ['pinState', ['ProfileAuthentication', toText]],
  ['dateFormat', ['DateFormat', toText]],
  ['timeFormat', ['TimeFormat', toText]],
  ['uiColor', ['UIColor', toText]],
  ['ccEnabled', ['CCEnabled', flag]],
  ['showAdultContent', ['ShowAdultContent', flag]],
  ['blockUnratedEvents', ['BlockUnratedEvents', flag]],
  ['blockUnratedMovies', ['BlockUnratedMovies', flag]],
  ['pcRatings', ['PCRatings', ratings => JSON.stringify(ratings)]],
  ['avatarId', ['AvatarId', toText]],
]);

/**
 * Maps the key of a setting to the server's name for it; note that `uiLanguage` is called
 * `Language` there.
 */
const ownProperties = new Map([
  ['name', 'Name'],
  ['pin', 'Pin'],
  ['uiLanguage', 'Language'],
]);

const languageKinds = new Map<string, 'Audio' | 'Subtitle'>([
  ['audioLanguage', 'Audio'],
  ['subtitleLanguage', 'Subtitle'],
]);

export const isStoredInNamedProperties = (key: string): boolean => namedProperties.has(key);

/**
 * Damaged ratings are logged and replaced by none, so that they do not make the whole profile
 * unreadable. The default covers a profile without the property.
 */
function parseRatings(text = '{}'): Record<string, string> {
  try {
    return Object.fromEntries(
      Object.entries(toObject(JSON.parse(text))).map(([authority, rating]) => [authority, toText(rating)]),
    );
  } catch {
    Log.warn(TAG, 'Invalid PCRatings format:', text);
    return {};
  }
}

function namedPropertiesFromJson(properties: unknown, pinStateFallback = PinState.ProfilePinNotSet) {
  const texts = propertiesByName(properties);
  const isOn = (name: string) => texts[name]?.toLowerCase() === 'true';
  // Only these two states are accepted from the server. Any other text, or none, leads to the
  // fallback.
  const chosenPinState = [PinState.ProfilePinRequired, PinState.ProfilePinNotRequired].find(
    state => state === texts['ProfileAuthentication'],
  );
  // A missing flag counts as false, except for `protectAdultContent`, whose default comes from the
  // configuration. A missing year of birth becomes -1, which the writer turns into an empty text
  // and so does not send back.
  return {
    protectAdultContent: texts['ProtectAdultContent']
      ? isOn('ProtectAdultContent')
      : mw.configuration.enabledProtectAdultContentByDefault,
    isPCEnabled: isOn('IsChildProfile'),
    yearOfBirth: toNumber(toInteger(texts['YearOfBirth']), -1),
    pinState: chosenPinState ?? pinStateFallback,
    dateFormat: texts['DateFormat'] ?? '',
    timeFormat: texts['TimeFormat'] ?? '',
    uiColor: texts['UIColor'] ?? '',
    ccEnabled: isOn('CCEnabled'),
    showAdultContent: isOn('ShowAdultContent'),
    blockUnratedEvents: isOn('BlockUnratedEvents'),
    blockUnratedMovies: isOn('BlockUnratedMovies'),
    pcRatings: parseRatings(texts['PCRatings']),
    avatarId: texts['AvatarId'] ?? '',
  };
}

/** A profile resource may hold a PIN: the log gets the names of its members only. */
function unreadable(message: string, json: unknown) {
  Log.error(TAG, message, Object.keys(toObject(json)));
  return Result.failure(new Error(ErrorType.ParsingError));
}

function toProfile(json: unknown, pinStateFallback?: PinState): Result<Profile> {
  const {id, Name, Language} = toObject(json);
  // The id is the only member that a profile must have; the others have defaults.
  if (!toText(id)) return unreadable('Could not parse profile from json: ', json);
  // For `Audio` this reads the first `AudioLanguagePreference` within `AudioLanguagePreferences`.
  const preferred = (kind: string) =>
    textOf(entriesOf(json, `${kind}LanguagePreferences`, `${kind}LanguagePreference`)[0]);
  return Result.success(
    new Profile({
      id: toText(id),
      externalId: getAlias(json, 'ExternalId'),
      name: toText(Name),
      uiLanguage: toText(Language),
      audioLanguage: preferred('Audio'),
      subtitleLanguage: preferred('Subtitle'),
      ...namedPropertiesFromJson(entriesOf(json, 'NamedProperties', 'Property'), pinStateFallback),
    }),
  );
}

export const ProfileMapper = {
  toProfile,
  namedPropertiesFromJson,

  toProfiles(list: unknown, mainProfileId: string | undefined, mainPinState?: PinState): Result<Profile[]> {
    if (!Array.isArray(list)) return unreadable('Could not parse profiles from json: ', list);
    return Result.success(
      compactMap(list.map(toObject), json => {
        // A state given by the caller goes first. Without one, a PIN in the JSON leads to
        // `DefaultPin`.
        const fallback = mainPinState ?? (toText(json['Pin']) ? PinState.DefaultPin : undefined);
        // Only the main profile gets this fallback. For the others `undefined` is passed, which
        // triggers the default parameter `ProfilePinNotSet` further down.
        return Result.unwrap(toProfile(json, toText(json['id']) === mainProfileId ? fallback : undefined));
      }),
    );
  },

  profilePinFromJson(json: unknown): Result<string> {
    const pin = toText(toObject(json)['Pin']);
    return pin ? Result.success(pin) : unreadable('Could not parse profile pin from json: ', json);
  },

  mapProfilePropertiesToVorlisNamedProperties(
    properties: Readonly<Record<string, unknown>>,
  ): Record<string, string> {
    const written: Record<string, string> = {};
    for (const [key, [name, write]] of namedProperties) {
      // A missing value gives `false` and is skipped like an empty text. So `{isPCEnabled: false,
      // yearOfBirth: -1}` becomes only `{IsChildProfile: 'false'}`.
      const text = isPresent(properties[key]) && write(properties[key]);
      if (text) written[name] = text;
    }
    return written;
  },

  /** The three kinds of update that the back office takes. */
  mapProfileConfiguration(configuration: ProfileProperties) {
    const named: Record<string, unknown> = {};
    const profileProperties: Record<string, string> = {};
    const languagePreferences: {Audio?: string; Subtitle?: string} = {};
    for (const [key, value] of Object.entries(configuration)) {
      const property = ownProperties.get(key);
      const kind = languageKinds.get(key);
      if (isStoredInNamedProperties(key)) {
        // The value stays as it is under its own key;
        // `mapProfilePropertiesToVorlisNamedProperties` does the renaming and the conversion to
        // text.
        named[key] = value;
      } else if (property) {
        // A missing value is passed over silently, because the key itself is known.
        if (isPresent(value)) profileProperties[property] = toText(value);
      } else if (kind && typeof value === 'string') {
        languagePreferences[kind] = value;
      } else {
        // Reached by an unknown key, and by a language that is not a text. It is only logged, so
        // the remaining settings are still mapped.
        Log.error(TAG, `Setting ${key} for profile not implemented!`);
      }
    }
    // `{name: 'A', uiColor: 'red', audioLanguage: 'en'}` gives `{uiColor: 'red'}`, `{Name: 'A'}`
    // and `{Audio: 'en'}`. A kind without changes is an empty object.
    return {namedProperties: named, profileProperties, languagePreferences};
  },
};
