import {describe, expect, it, onTestFinished, vi} from 'vitest';
import {ZelvoButton} from '@/components/kit/buttons';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {createPromise, delay} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {PinState} from '@/mw/customer/PinState';
import {mw} from '@/mw/mw';
import {CreateProfileWizard} from './CreateProfileWizard';
import {SettingsLanguageScreen} from './profileEdit/SettingsLanguageScreen';
import {SettingsNameScreen} from './profileEdit/SettingsNameScreen';
import {SettingsParentalControlScreen} from './profileEdit/SettingsParentalControlScreen';
import {openAsAnna} from './testing/openAsAnna';
import {enterPin, findAll, miss, press, see, type} from './testing/viewer';
import {usePinGate} from './usePinGate';

const open = openAsAnna('profile-screens');
const refusal = new Error(ErrorType.ProfileUpdateFailure, 'Refused');

describe('the gate of parental control, for a profile without a PIN', () => {
  function Gate({outcomes}: {outcomes: string[]}) {
    const {authorizeWithPin, modals} = usePinGate();
    const ask = () =>
      void authorizeWithPin(true)
        .catch(() => 'refused')
        .then(outcome => outcomes.push(outcome));
    return (
      <>
        <ZelvoButton text="Open" onPress={ask} />
        {modals}
      </>
    );
  }

  async function createPin(store: () => Promise<void>) {
    const profile = mw.customer.getProfile();
    vi.spyOn(profile, 'pinState', 'get').mockReturnValue(PinState.DefaultPin);
    const setPin = vi.spyOn(profile, 'setPin').mockImplementation(store);
    const setPinState = vi.spyOn(profile, 'setPinState').mockResolvedValue();
    const outcomes: string[] = [];
    await open(<Gate outcomes={outcomes} />);
    await press('button_open');
    await see('Profile PIN not set');
    await press('button_ok');
    await enterPin('Set your PIN number', '0070');
    await enterPin('Confirm new PIN', '0070');
    return {outcomes, setPin, setPinState};
  }

  it('opens with the PIN that has been made and stored', async () => {
    const {outcomes, setPin, setPinState} = await createPin(async () => {});
    await waitFor(() => expect(outcomes).toEqual(['0070']));
    expect([setPin.mock.calls, setPinState.mock.calls]).toEqual([
      [['0070']],
      [[PinState.ProfilePinNotRequired]],
    ]);
  });

  it('stays shut when the PIN could not be stored', async () => {
    const {outcomes, setPinState} = await createPin(() => Promise.reject(refusal));
    await see('An error has occurred');
    await press('button_ok');
    await waitFor(() => expect(outcomes).toEqual(['refused']));
    expect(setPinState).not.toHaveBeenCalled();
  });
});

describe('parental control', () => {
  it('withdraws its announcement when the switch is put back', async () => {
    const write = createPromise<void>();
    vi.spyOn(mw.customer.getProfile(), 'setIsPCEnabled').mockReturnValue(write.promise);
    await open(<SettingsParentalControlScreen />);
    findAll('toggle')[0]?.click();
    await see('You have activated child profile');
    write.reject(refusal);
    await see('An error has occurred');
    await miss('child profile');
  });

  it('names films in the choice of their rating, and stores it', async () => {
    const profile = mw.customer.getProfile();
    const store = async (isOn: boolean) => profile.setProperty('isPCEnabled', isOn);
    vi.spyOn(profile, 'setIsPCEnabled').mockImplementation(store);
    onTestFinished(() => store(false));
    const setRating = vi.spyOn(profile, 'setPCRating').mockResolvedValue();
    await open(<SettingsParentalControlScreen />);
    findAll('toggle')[0]?.click();
    await press('button_ok');
    findAll('button_select')[0]?.click();
    await see('Set highest allowed movie rating');
    await press('button_pg-13');
    await see('Allowed:G, PG, PG-13Blocked:R, NC-17');
    await press('button_ok');
    await miss('Allowed:');
    expect(setRating.mock.calls).toEqual([['MPAA', 'PG-13']]);
  });
});

describe('what another device has changed meanwhile', () => {
  /** At the operator; this device learns of it with the next visit of the settings. */
  const change = async (key: 'name' | 'subtitleLanguage', value: string) => {
    const profile = mw.customer.getProfile();
    await (key === 'name'
      ? boProxy.bo.setNameForProfile(profile, value)
      : boProxy.bo.setDataForProfile(profile, key, value));
    await mw.customer.readSettings();
  };
  const readName = () => findAll('input_new_profile_name')[0]?.querySelector('input')?.value;

  it('is the name in the field, which OK does not write back', async () => {
    await open(<SettingsNameScreen />);
    await waitFor(() => expect(readName()).toBe('Anna'));
    await change('name', 'Annie');
    onTestFinished(() => change('name', 'Anna'));
    await waitFor(() => expect(readName()).toBe('Annie'));
    const profile = mw.customer.getProfile();
    const rename = vi.spyOn(profile, 'setName');
    const submit = () => {
      const field = findAll('input_new_profile_name')[0]?.querySelector('input');
      field?.focus();
      field?.dispatchEvent(new KeyboardEvent('keydown', {key: 'Enter', bubbles: true}));
      field?.blur();
    };
    submit();
    await delay(300);
    expect([rename.mock.calls, readName()]).toEqual([[], 'Annie']);
    const answer = createPromise<void>();
    rename.mockImplementationOnce(async name => {
      await answer.promise;
      profile.setProperty('name', name);
    });
    await type('input_new_profile_name', 'Anni ');
    submit();
    await waitFor(() => expect(rename).toHaveBeenCalledOnce());
    // Back to the old one before the new one is stored.
    await type('input_new_profile_name', 'Annie');
    submit();
    answer.resolve();
    await waitFor(() => expect(rename).toHaveBeenCalledTimes(2));
    await waitFor(() => expect([mw.customer.currentProfile?.name, readName()]).toEqual(['Annie', 'Annie']));
  });

  it('is the chosen language, and can be chosen away', async () => {
    await open(<SettingsLanguageScreen />);
    const isShown = (text: RegExp) =>
      waitFor(() => expect(findAll('button_subtitleslanguages')[0]?.textContent).toMatch(text));
    await isShown(/^no subtitles$/i);
    await change('subtitleLanguage', 'de');
    await isShown(/^german$/i);
    await press('button_subtitleslanguages', 'button_no_subtitles');
    await waitFor(() => expect(mw.customer.currentProfile?.subtitleLanguage).toBe('off'));
  });
});

it('stays on the last step until the profile is made, and goes on when only its data was refused', async () => {
  const addProfile = vi
    .spyOn(mw.customer, 'addProfile')
    .mockRejectedValueOnce(refusal)
    .mockResolvedValue({error: refusal});
  await open(<CreateProfileWizard />);
  await type('input_new_profile_name', ' Den ');
  await press('button_next');
  await see('Unrated movies');
  await press('button_next');
  await see('Subtitles');
  await press('button_next', 'button_next');
  await see(`Refused (code: ${refusal.type})`);
  expect(addProfile).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({name: 'Den'}), '');
  await press('button_ok', 'button_next');
  await see('Your profile has been created, but');
  await see('Configuration finished');
});

it('offers only the language of the interface while there is no profile', async () => {
  vi.spyOn(mw.customer, 'currentProfile', 'get').mockReturnValue(undefined);
  const change = vi.spyOn(mw.customer, 'handleUILanguageChange').mockResolvedValue();
  await open(<SettingsLanguageScreen />);
  expect(findAll('button_audiolanguages')).toEqual([]);
  await press('button_uilanguages', 'button_german');
  expect(change.mock.calls).toEqual([['en', 'de', false]]);
});

it('stores two choices of a language in turn, and ends the waiting when the application has the last one', async () => {
  const first = createPromise<void>();
  const write = vi
    .spyOn(mw.customer.getProfile(), 'setUILanguage')
    .mockReturnValueOnce(first.promise)
    .mockResolvedValue();
  await open(<SettingsLanguageScreen />);
  await press('button_uilanguages', 'button_german');
  await press('button_uilanguages', 'button_hebrew');
  expect(write.mock.calls).toEqual([['de']]);
  first.resolve();
  await waitFor(() => expect(write.mock.calls).toEqual([['de'], ['he']]));
  const isWaiting = () => document.querySelector('[role=progressbar]') !== null;
  await waitFor(() => expect(isWaiting()).toBe(true));
  mw.customer.notify(CustomerEvent.UILanguageChanged, {from: 'de', to: 'he'});
  await waitFor(() => expect(isWaiting()).toBe(false));
});

it('takes back a language that could not be stored', async () => {
  vi.spyOn(mw.customer.getProfile(), 'setUILanguage').mockRejectedValue(refusal);
  await open(<SettingsLanguageScreen />);
  await press('button_uilanguages', 'button_german');
  await see('Error while trying to change language.');
  expect(findAll('button_uilanguages')[0]?.textContent).toMatch(/^english$/i);
});
