/*
 * Maps profiles between the back office's JSON and the app. One table of extra details drives both
 * directions: each entry has the wire name, a reader that gives a default for unusable input, and
 * a writer that may return nothing. Reading spreads these details into a new Profile beside the
 * fixed fields; writing walks the same table. Failures are logged and returned as a Result, not
 * thrown.
 */
import {Error, ErrorType, Result} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isJsonObject, toInteger, toObject, toText, type JsonObject} from '@/foundation/utils/json';
import {PinState} from '@/mw/customer/PinState';
import {Profile} from '@/mw/customer/Profile';
import {ProfileType} from '@/mw/customer/ProfileType';

const TAG = 'ProfileMapper';

/**
 * Reader and writer of one entry must agree on what stands for "not set": what the reader gives
 * for a missing value should be what the writer leaves out, as with '' for text and -1 for years.
 */
interface Detail<T> {
  /** The name under which the back office keeps the property. */
  wireName: string;
  read: (value: unknown) => T;
  /** Nothing: left out. */
  write: (value: unknown) => unknown;
}

const asGiven = (value: unknown): unknown => value;

/**
 * An absent flag reads as false. When written, false is kept, so a flag can be switched off.
 */
const flag = (wireName: string): Detail<boolean> => ({wireName, read: Boolean, write: asGiven});

const text = (wireName: string): Detail<string> => ({
  wireName,
  read: value => (typeof value === 'string' ? value : ''),
  write: value => value || undefined,
});

const year = (wireName: string): Detail<number> => ({
  wireName,
  // '1984' becomes 1984; a missing, empty or zero year becomes -1, which the writer drops again.
  read: value => (value ? toInteger(value) : -1),
  write: value => (typeof value === 'number' && value > 0 ? value : undefined),
});

const isRating = (entry: [string, unknown]): entry is [string, string] => typeof entry[1] === 'string';

const ratings = (wireName: string): Detail<Record<string, string>> => ({
  wireName,
  // A rating that is not text is dropped by itself and the others stay: {A: 'PG', B: 3} gives {A:
  // 'PG'}.
  read: value => Object.fromEntries(Object.entries(toObject(value)).filter(isRating)),
  write: asGiven,
});

/** The properties that the back office keeps without knowing them, in the order in which they are written. */
const extraDetails = {
  protectAdultContent: flag('ProtectAdultContent'),
  isPCEnabled: flag('IsChildProfile'),
  uiLanguage: text('UILanguage'),
  audioLanguage: text('AudioLanguage'),
  subtitleLanguage: text('SubtitleLanguage'),
  yearOfBirth: year('YearOfBirth'),
  dateFormat: text('DateFormat'),
  timeFormat: text('TimeFormat'),
  uiColor: text('UIColor'),
  ccEnabled: flag('CCEnabled'),
  showAdultContent: flag('ShowAdultContent'),
  blockUnratedEvents: flag('BlockUnratedEvents'),
  blockUnratedMovies: flag('BlockUnratedMovies'),
  pcRatings: ratings('PCRatings'),
};

/**
 * Derived from the readers, so a new entry in the table gets its type here without further
 * changes.
 */
type ExtraDetails = {
  [Property in keyof typeof extraDetails]: ReturnType<(typeof extraDetails)[Property]['read']>;
};

const extraDetailsFromJson = (attributes: JsonObject): ExtraDetails =>
  Object.fromEntries(
    Object.entries(extraDetails).map(([property, {wireName, read}]) => [
      property,
      read(attributes[wireName]),
    ]),
  ) as ExtraDetails;

const parsingError = (what: string, json: unknown): Result<never> => {
  const message = `Could not parse ${what} from json: `;
  Log.error(TAG, message, json);
  // The JSON goes to the log only; the error carries just the message.
  return Result.failure(new Error(ErrorType.ParsingError, message));
};

export const profileMapper = {
  profileFromJson(json: unknown): Result<Profile> {
    // Any falsy id is refused, so 0 and '' fail just as a missing id does.
    if (!isJsonObject(json) || !json['id']) return parsingError('profile', json);
    return Result.success(
      new Profile({
        id: toText(json['id']),
        name: toText(json['username'] || json['name']),
        type: json['main'] === true ? ProfileType.Main : ProfileType.Normal,
        avatarUri: toText(json['avatarUri']),
        avatarId: toText(json['avatarId']),
        ...extraDetailsFromJson(toObject(json['attributes'])),
        pinState: json['requiresPin'] === true ? PinState.ProfilePinRequired : PinState.ProfilePinNotRequired,
      }),
    );
  },

  /** Entries that cannot be read are left out. */
  profilesFromJson(json: unknown): Result<Profile[]> {
    if (!Array.isArray(json)) return parsingError('profiles', json);
    return Result.success(
      json.flatMap(entry => {
        // Called through the constant and not through `this`, so that profilesFromJson can be
        // passed around as a bare function.
        const result = profileMapper.profileFromJson(entry);
        return result.ok ? [result.value] : [];
      }),
    );
  },

  // Looks at own keys only, so inherited names such as 'toString' do not count as details.
  isStoredInExtraDetails: (property: string): boolean => Object.hasOwn(extraDetails, property),

  extraDetailsFromProfileProperties(properties: Readonly<Record<string, unknown>>): Record<string, unknown> {
    const attributes: Record<string, unknown> = {};
    for (const [property, {wireName, write}] of Object.entries(extraDetails)) {
      const value = write(properties[property]);
      // Null is checked as well, because flags and ratings are written as given and would let it
      // through. For example, {uiLanguage: '', ccEnabled: false} gives {CCEnabled: false}.
      if (value !== undefined && value !== null) attributes[wireName] = value;
    }
    return attributes;
  },
};
