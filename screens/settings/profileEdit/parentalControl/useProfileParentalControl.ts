import type {ErrorPopupData} from '@/components/kit/popups';
import {toEditResult, unexpectedError, withCode, type EditResult} from '@/components/settings/EditResult';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {useSynchronizedState} from '@/foundation/hooks';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {PCType} from '@/mw/parentalControl/PCType';
import {profileNotFound, validateYearOfBirth} from '../profileValidation';
import {useProfileSettings} from '../useProfileSettings';
import type {ParentalControlForm} from './ParentalControlValues';

const TAG = 'SettingsParentalControlScreen';
const noYear = -1;

/** As the profile's setters and the log have them. */
const names = {
  isPCEnabled: 'IsPCEnabled',
  protectAdultContent: 'ProtectAdultContent',
  blockUnratedEvents: 'BlockUnratedEvents',
  blockUnratedMovies: 'BlockUnratedMovies',
  showAdultContent: 'ShowAdultContent',
} as const;

type Year = number | undefined;

function findRefusal(year: Year, isPCEnabled: boolean) {
  if (!mw.customer.currentProfile) return profileNotFound();
  const hasYear = mw.configuration.pcPolicy.type === PCType.AgeBased;
  return hasYear ? validateYearOfBirth(year, isPCEnabled) : undefined;
}

/** The parental control of the current profile: a change shows at once, and is put back if it is not stored. */
export function useProfileParentalControl(showError: (error: ErrorPopupData) => void) {
  const {shown, store} = useProfileSettings();
  const {isPCEnabled: isOn = false} = shown;
  const heldYear = shown.yearOfBirth === noYear ? undefined : shown.yearOfBirth;
  /** Not stored yet. */
  const [{state: typed, getStateSync: getTyped}, setTyped] = useSynchronizedState<{year: Year} | undefined>(
    undefined,
  );

  /** The year, and with it what depends on it. */
  const save = async (isPCEnabled = isOn, saveSwitch = doNothing): Promise<EditResult> => {
    const entry = getTyped();
    const refusal = findRefusal((entry ?? {year: heldYear}).year, isPCEnabled);
    if (refusal) return toEditResult(refusal);
    const {year: yearOfBirth = noYear} = entry ?? {};
    const saving = entry && store({yearOfBirth}, profile => profile?.setYearOfBirth(yearOfBirth));
    saveSwitch();
    try {
      await saving;
      if (getTyped() === entry) setTyped(undefined);
      return {ok: true};
    } catch (error) {
      return {ok: false, error};
    }
  };
  const saveAtOnce = (name: string, write: () => Promise<void>) => {
    if (!mw.customer.currentProfile) {
      Log.error(TAG, `on${name}Changed: no profile, no changes will be made`);
      return;
    }
    write().catch((error: unknown) => {
      Log.error(TAG, `onSet${name}Error: could not save settings`, error);
      showError(unexpectedError());
    });
  };

  const form: ParentalControlForm = {
    values: {...shown, yearOfBirth: typed ? typed.year : heldYear},
    // A phone's field also tells what it starts with.
    onBirthDateChanged: year => setTyped(Object.is(year, heldYear) ? undefined : {year}),
    onSwitchChanged: async (name, value) => {
      const set = (profile?: Profile) => profile?.[`set${names[name]}`](value);
      const saveSwitch = () => saveAtOnce(names[name], () => store({[name]: value}, set));
      if (name !== 'isPCEnabled' && name !== 'protectAdultContent') return saveSwitch();
      const result = await save(name === 'isPCEnabled' ? value : isOn, saveSwitch);
      if (!result.ok) showError(withCode(result.error));
    },
    onPCRatingChanged: (authority, rating) =>
      saveAtOnce('PCRating', () =>
        store({pcRatings: {[authority]: rating}}, profile => profile?.setPCRating(authority, rating)),
      ),
  };
  return {form, save: () => save()};
}
