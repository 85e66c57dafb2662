import type {DateTimeFormatOption} from '@/mw/configuration/ConfigurationTree';
import {mw} from '@/mw/mw';
import {PinState} from './PinState';

/** What a viewer can set; each change is told by the name of its property. */
export interface ProfileSettings {
  name: string;
  avatarUri: string;
  uiLanguage: string;
  audioLanguage: string;
  subtitleLanguage: string;
  /** -1 when it is not given. */
  yearOfBirth: number;
  pinState: PinState;
  dateFormat: string;
  timeFormat: string;
  uiColor: string;
  ccEnabled: boolean;
  protectAdultContent: boolean;
  isPCEnabled: boolean;
  showAdultContent: boolean;
  blockUnratedEvents: boolean;
  blockUnratedMovies: boolean;
  /** The chosen rating by authority. */
  pcRatings: Readonly<Record<string, string>>;
}

/** The settings that a back office may lack or leave empty. */
export type GivenProfileSettings = {[Key in keyof ProfileSettings]?: ProfileSettings[Key] | undefined};

export const isFormatAvailable = (value: string | undefined, formats: DateTimeFormatOption[]): boolean =>
  formats.some(format => format.value === value);

const availableOr = (
  value: string | undefined,
  formats: DateTimeFormatOption[],
  fallback: string | null | undefined,
): string => (value && isFormatAvailable(value, formats) ? value : fallback) ?? '';

/** What is missing comes from the configuration. */
export function completeProfileSettings(given: GivenProfileSettings): ProfileSettings {
  const {configuration} = mw;
  return {
    name: given.name ?? '',
    avatarUri: given.avatarUri ?? '',
    uiLanguage: given.uiLanguage || configuration.defaultUILanguage || '',
    audioLanguage: given.audioLanguage || configuration.defaultAudioLanguage || '',
    subtitleLanguage: given.subtitleLanguage || configuration.defaultSubtitlesLanguage || '',
    yearOfBirth: given.yearOfBirth ?? -1,
    pinState: given.pinState ?? PinState.ProfilePinNotRequired,
    dateFormat: availableOr(
      given.dateFormat,
      configuration.availableDateFormats,
      configuration.defaultDateFormat,
    ),
    timeFormat: availableOr(
      given.timeFormat,
      configuration.availableTimeFormats,
      configuration.defaultTimeFormat,
    ),
    uiColor: given.uiColor ?? '',
    ccEnabled: given.ccEnabled ?? false,
    protectAdultContent: given.protectAdultContent ?? configuration.enabledProtectAdultContentByDefault,
    isPCEnabled: given.isPCEnabled ?? false,
    showAdultContent: given.showAdultContent ?? false,
    blockUnratedEvents: given.blockUnratedEvents ?? false,
    blockUnratedMovies: given.blockUnratedMovies ?? false,
    pcRatings: given.pcRatings ?? {},
  };
}

export const pcProperties = [
  'isPCEnabled',
  'blockUnratedEvents',
  'blockUnratedMovies',
  'showAdultContent',
] as const;

export const isPCPropertyChanged = (
  a: Pick<ProfileSettings, (typeof pcProperties)[number]>,
  b: Pick<ProfileSettings, (typeof pcProperties)[number]>,
): boolean => pcProperties.some(property => a[property] !== b[property]);

const limits = [...pcProperties, 'protectAdultContent', 'pcRatings', 'yearOfBirth'] as const;

/** The same for two profiles that may watch the same without a PIN. */
export const describeLimits = (profile: Pick<ProfileSettings, (typeof limits)[number]>): string =>
  JSON.stringify(limits.map(name => profile[name]));
