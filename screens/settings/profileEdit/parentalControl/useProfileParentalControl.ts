import {useRef, useState} from 'react';
import type {ErrorPopupData} from '@/components/kit/popups';
import {toEditResult, unexpectedError, withCode, type EditResult} from '@/components/settings/EditResult';
import {Log} from '@/foundation/core/log';
import {useEventListener} from '@/foundation/hooks';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {PCType} from '@/mw/parentalControl/PCType';
import {profileNotFound, validateYearOfBirth} from '../profileValidation';
import {useWriteQueue} from '../useWriteQueue';
import type {ParentalControlForm, ParentalControlValues, ParentalSwitch} from './ParentalControlValues';

const TAG = 'SettingsParentalControlScreen';
const noYear = -1;

/** These two depend on the year of birth, and are saved with it. */
const savedWithYear = ['isPCEnabled', 'protectAdultContent'] as const;
const setElsewhere = [
  ...savedWithYear,
  'yearOfBirth',
  'blockUnratedEvents',
  'blockUnratedMovies',
  'showAdultContent',
] as const;
const names = {
  isPCEnabled: 'IsPCEnabled',
  protectAdultContent: 'ProtectAdultContent',
  blockUnratedEvents: 'BlockUnratedEvents',
  blockUnratedMovies: 'BlockUnratedMovies',
  showAdultContent: 'ShowAdultContent',
  pcRatings: 'PCRating',
} as const;

function readValues(): ParentalControlValues {
  const profile = mw.customer.currentProfile;
  return {
    ...profile?.getProperties(),
    // What holds is not always what is stored: the operator may decide it.
    protectAdultContent: profile?.protectAdultContent ?? false,
    yearOfBirth: profile?.yearOfBirth === noYear ? undefined : profile?.yearOfBirth,
  };
}

function findRefusal({yearOfBirth, isPCEnabled = false}: ParentalControlValues) {
  if (!mw.customer.currentProfile) return profileNotFound();
  const hasYear = mw.configuration.pcPolicy.type === PCType.AgeBased;
  return hasYear ? validateYearOfBirth(yearOfBirth, isPCEnabled) : undefined;
}

/** The parental control of the current profile: a change shows at once, and is put back if it is not stored. */
export function useProfileParentalControl(showError: (error: ErrorPopupData) => void) {
  const [values, setValues] = useState(readValues);
  const latest = useRef(values);
  const enqueue = useWriteQueue();
  const change = (changes: ParentalControlValues) => {
    latest.current = {...latest.current, ...changes};
    setValues(latest.current);
  };

  // Saved with the next change, an older state would undo what another device has set.
  useEventListener(
    CustomerEvent.CurrentProfileRefreshed,
    ({from, to}) => {
      const present = readValues();
      for (const name of setElsewhere) if (from[name] !== to[name]) change({[name]: present[name]});
      // One that is still being stored here is not among them yet.
      const news = Object.entries(to.pcRatings).filter(
        ([authority, rating]) => from.pcRatings[authority] !== rating,
      );
      if (news.length > 0) change({pcRatings: {...latest.current.pcRatings, ...Object.fromEntries(news)}});
    },
    mw.customer,
  );

  const putBack = (name: keyof typeof names) => (error: unknown) => {
    Log.error(TAG, `onSet${names[name]}Error: could not save settings`, error);
    change({[name]: readValues()[name]});
    showError(unexpectedError());
  };

  const writeDifferences = async (wanted: ParentalControlValues) => {
    const profile = mw.customer.currentProfile;
    if (!profile) throw profileNotFound();
    const {yearOfBirth = noYear} = wanted;
    const switches = savedWithYear
      .filter(name => wanted[name] !== profile[name])
      .map(name => profile[`set${names[name]}`](wanted[name] ?? false).catch(putBack(name)));
    try {
      if (yearOfBirth !== profile.yearOfBirth) await profile.setYearOfBirth(yearOfBirth);
    } finally {
      await Promise.all(switches);
    }
  };
  const save = async (): Promise<EditResult> => {
    try {
      const refusal = findRefusal(latest.current);
      // What counts is the state when its turn has come: a write before it may have been put back.
      const {yearOfBirth} = latest.current;
      if (!refusal) await enqueue(() => writeDifferences({...latest.current, yearOfBirth}));
      return toEditResult(refusal);
    } catch (error) {
      return {ok: false, error};
    }
  };
  const saveSwitch = async (changes: ParentalControlValues) => {
    const refusal = findRefusal({...latest.current, ...changes});
    if (!refusal) change(changes);
    const result = refusal ? toEditResult(refusal) : await save();
    if (!result.ok) showError(withCode(result.error));
  };

  const writeAtOnce = (
    name: keyof typeof names,
    changes: ParentalControlValues,
    write: (profile: Profile) => Promise<void>,
  ) => {
    if (!mw.customer.currentProfile) {
      Log.error(TAG, `on${names[name]}Changed: no profile, no changes will be made`);
      return;
    }
    change(changes);
    enqueue(async () => mw.customer.currentProfile && write(mw.customer.currentProfile)).catch(putBack(name));
  };

  const form: ParentalControlForm = {
    values,
    onBirthDateChanged: yearOfBirth => change({yearOfBirth}),
    onSwitchChanged: (name: ParentalSwitch, value) => {
      if (savedWithYear.some(each => each === name)) void saveSwitch({[name]: value});
      else writeAtOnce(name, {[name]: value}, profile => profile[`set${names[name]}`](value));
    },
    onPCRatingChanged: (authority, rating) =>
      writeAtOnce('pcRatings', {pcRatings: {...latest.current.pcRatings, [authority]: rating}}, profile =>
        profile.setPCRating(authority, rating),
      ),
  };
  return {form, save};
}
