import type {ProfileSettings} from '@/mw/customer/profileSettings';

export type ParentalSwitch =
  'isPCEnabled' | 'protectAdultContent' | 'blockUnratedEvents' | 'blockUnratedMovies' | 'showAdultContent';

export interface ParentalControlValues extends Partial<Pick<ProfileSettings, ParentalSwitch | 'pcRatings'>> {
  /** NaN for a text that is no number. */
  yearOfBirth?: number | undefined;
}

/** What the rows show and whom they tell: the current profile's screen or the record of a new profile. */
export interface ParentalControlForm {
  values: ParentalControlValues;
  onSwitchChanged: (name: ParentalSwitch, value: boolean) => void;
  onPCRatingChanged: (authority: string, rating: string) => void;
  onBirthDateChanged: (year: number | undefined) => void;
}
