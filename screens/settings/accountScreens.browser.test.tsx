/*
 * Opens settings screens as a viewer, presses and types by test ID through shared helpers, and
 * checks the text and controls that come up. Spies on the `mw` services decide how a call ends: a
 * promise left open holds a screen in the middle of a load or a save, and a rejection queued once
 * fails just the next call. Several tests then compare the recorded calls, which shows what was
 * really sent and in what order. A spy without a mocked answer calls through, so those tests work
 * on the data that is really stored.
 */
import {describe, expect, it, vi} from 'vitest';
import {SettingsZvfdOverride} from '@/components/developer/overrides/SettingsZvfdOverride';
import {press as pressKey} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {setInBackground} from '@/components/player/testing/setUpScreen';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {AccountData} from '@/mw/bo-proxy/bo/BOAdapter';
import {mw} from '@/mw/mw';
import {SettingsConsentsMandatoryScreen} from './consents/SettingsConsentsMandatoryScreen';
import {SettingsConsentsOptionalScreen} from './consents/SettingsConsentsOptionalScreen';
import SettingsChangePurchasePin from './customer/SettingsChangePurchasePin';
import {SettingsFeedbackWithReasonsModals} from './feedback/SettingsFeedbackWithReasonsModals';
import {SettingsPaymentMethodsScreen} from './paymentMethods/SettingsPaymentMethodsScreen';
import {SettingsPersonalData} from './personalData/SettingsPersonalData';
import {SettingsRegisteredDevicesScreen} from './SettingsRegisteredDevicesScreen';
import {openAsAnna} from './testing/openAsAnna';
import {enterPin, findAll, isDisabled, miss, press, readPage, see, type} from './testing/viewer';

const open = openAsAnna('account-screens');
const timeout = new Error(ErrorType.HttpTimeout);

describe('personal data', () => {
  it('cannot be changed or deleted before it is there', async () => {
    // Nobody resolves this promise, so the screen stays in its loading state for the whole test.
    vi.spyOn(mw.customer, 'getAccount').mockReturnValue(createPromise<AccountData>().promise);
    await open(<SettingsPersonalData />);
    await waitFor(() => expect(findAll('input_first_name')).not.toEqual([]));
    expect(['input_first_name', 'input_last_name', 'button_delete_account'].map(isDisabled)).toEqual([
      true,
      true,
      true,
    ]);
    // The icon for changing the address is missing too as long as there is no account.
    expect(findAll('input_email_adress_icon')).toEqual([]);
  });

  // The second value is the number of icons expected beside the address.
  it.each([
    [true, 1],
    [false, 0],
  ])('the address can be changed where the operator allows it: %s', async (enabledChangeEmail, pencils) => {
    vi.spyOn(mw.configuration, 'enabledChangeEmail', 'get').mockReturnValue(enabledChangeEmail);
    await open(<SettingsPersonalData />);
    // An enabled name field tells that the account has arrived. Without this wait the row with 0
    // icons would pass too early, as the icon is also missing during the load.
    await waitFor(() => expect(isDisabled('input_first_name')).toBe(false));
    expect(findAll('input_email_adress_icon')).toHaveLength(pencils);
  });

  it('marks the name that the operator refuses, and brings back the stored one', async () => {
    await open(<SettingsPersonalData />);
    await press('input_first_name');
    await type('input_first_name', 'Ann');
    await see('DISCARD');
    // An emptied field is still a change, so it can be saved and is then refused.
    await type('input_first_name', '');
    await press('button_save');
    await see('Please enter a valid name');
    // Only the refused field is marked. The last name was not touched and must get no message.
    expect(readPage()).not.toContain('valid last name');
    await press('button_discard_changes');
    await see('Your original data has been restored');
    // The field is back at the stored "Anna", not at "Ann", the last text before it was emptied.
    expect(findAll('input_first_name')[0]?.querySelector('input')?.value).toBe('Anna');
  });

  it('still asks to be saved after what was typed during a save, and after a failed one', async () => {
    const answer = createPromise<void>();
    // The answers are used up in this order: the first save stays open until `answer` is resolved,
    // the second fails, and later ones succeed.
    const update = vi
      .spyOn(mw.customer, 'update')
      .mockReturnValueOnce(answer.promise)
      .mockRejectedValueOnce(timeout)
      .mockResolvedValue(undefined);
    await open(<SettingsPersonalData />);
    await type('input_first_name', 'Ann');
    await press('button_save');
    // This is typed while "Ann" is still on its way. The success of that save must not count for
    // "Annabel", so the save button has to remain.
    await type('input_first_name', 'Annabel');
    answer.resolve();
    await see('Your data was updated');
    await press('button_save');
    await see('An error has occurred');
    await press('button_ok', 'button_save');
    await waitFor(() => expect(findAll('button_save')).toEqual([]));
    // "Annabel" stands twice because its first attempt failed and the second press sent it again.
    expect(update.mock.calls.map(([{firstName}]) => firstName)).toEqual(['Ann', 'Annabel', 'Annabel']);
  });
});

it('sends again only the consent that was not stored', async () => {
  // A rejection queued once comes before the standing answer, whatever the order in the chain. So
  // the first call, for marketing, fails and the later ones succeed.
  const setConsent = vi.spyOn(mw.customer, 'setConsent').mockResolvedValue().mockRejectedValueOnce(timeout);
  await open(<SettingsConsentsOptionalScreen />);
  await see('Recommendations');
  // Flipping each switch leaves more than one change waiting, so a single save ends partly stored.
  for (const toggle of findAll('toggle')) toggle.click();
  await press('button_save');
  await enterPin('Enter your current PIN', '1234');
  await see('An error has occurred');
  await press('button_ok', 'button_save');
  await enterPin('Enter your current PIN', '1234');
  await waitFor(() => expect(findAll('button_save')).toEqual([]));
  // The first two names come from the first save. The third is the repeat, without the
  // recommendations that were already stored.
  expect(setConsent.mock.calls.map(([name]) => name)).toEqual([
    'consent-marketing',
    'consent-recommendations',
    'consent-marketing',
  ]);
});

it('shows a changed consent as it waits to be stored, also after a look at another tab', async () => {
  // Nothing is mocked here, so the consent is really stored and can be read back later in the
  // test.
  const setConsent = vi.spyOn(mw.customer, 'setConsent');
  await open(<SettingsConsentsOptionalScreen />);
  await see('Recommendations');
  const save = async () => {
    await press('button_save');
    await enterPin('Enter your current PIN', '1234');
    await waitFor(() => expect(findAll('button_save')).toEqual([]));
  };
  // The switch is looked up at each call, because a reload can put a new element in its place.
  const flip = () => findAll('toggle')[0]?.click();
  flip();
  await save();
  await waitFor(() => expect(setConsent).toHaveBeenCalledOnce());
  flip();
  // The element is kept to notice the moment when the reload replaces it.
  const [row] = findAll('toggle');
  await setInBackground(true);
  await setInBackground(false);
  // What has been stored is read again.
  await waitFor(() => expect(findAll('toggle')[0]).not.toBe(row));
  flip();
  await save();
  // The third argument is the accepted value. If the consent starts as false, the first flip
  // stores true and the second leaves false waiting. The reloaded row must show that false, so the
  // third flip sends true again. A row that showed the stored true would send false.
  const [stored, storedAgain] = setConsent.mock.calls.map(([, , accepted]) => accepted);
  expect(storedAgain).toBe(stored);
});

// Each row names the call that fails, the screen that makes it and a test ID that is on the page
// only after a good load.
it.each([
  ['the devices', 'getRegisteredDevices', SettingsRegisteredDevicesScreen, 'list_registered_devices'],
  ['the legal texts', 'getConsents', SettingsConsentsMandatoryScreen, 'button_read_more'],
  ['the consents', 'getConsents', SettingsConsentsOptionalScreen, 'toggle'],
  ['the personal data', 'getAccount', SettingsPersonalData, 'input_first_name'],
] as const)('%s come by themselves after a failed load', async (_name, method, Screen, shown) => {
  // Just the first call fails. The next one reaches the real method, and no button is pressed in
  // between, so the screen has to repeat the load itself.
  vi.spyOn(mw.customer, method).mockRejectedValueOnce(timeout);
  await open(<Screen />);
  await waitFor(() => expect(findAll('page_failure')).toHaveLength(1));
  await waitFor(() => expect(findAll(shown).length).toBeGreaterThan(0));
  expect(findAll('page_failure')).toEqual([]);
});

describe('the cards', () => {
  const failure = 'An error has occurred. Please try again later.';

  it('are not said to be none when they could not be loaded', async () => {
    // This rejects every time, so no later load can replace the failure with cards.
    vi.spyOn(mw.payment, 'getCustomerCreditCards').mockRejectedValue(timeout);
    await open(<SettingsPaymentMethodsScreen />);
    await see(failure);
    expect(readPage()).not.toContain('no payment methods');
  });

  it('tell of a removal that failed as a whole', async () => {
    vi.spyOn(mw.payment, 'deleteCustomerPaymentMethods').mockRejectedValue(timeout);
    await open(<SettingsPaymentMethodsScreen />);
    await see('4242');
    await press('button_delete');
    // Only one card offers a checkbox, although two are listed.
    await waitFor(() => expect(findAll('card_checkbox')).toHaveLength(1));
    await press('tile_card_1881', 'button_delete', 'button_ok');
    await see(failure);
    // The card is still listed, since nothing was removed.
    await see('1881');
  });

  it('leave the delete mode by Back', async () => {
    await open(<SettingsPaymentMethodsScreen />);
    await see('4242');
    await press('button_delete');
    await see('CANCEL');
    pressKey('Escape');
    await miss('CANCEL');
    // The one that pays for a plan was there all the time.
    await see('4242');
  });
});

it('changes the purchase PIN after a wrong, a short and a differing entry', async () => {
  // The first PIN is refused and any later one accepted, so the "0000" below passes whatever PIN
  // is stored.
  vi.spyOn(mw.customer, 'checkPurchasePin')
    .mockResolvedValue()
    .mockRejectedValueOnce(new Error(ErrorType.IncorrectPin));
  const setPin = vi.spyOn(mw.customer, 'setPurchasePin').mockResolvedValue();
  await open(<SettingsChangePurchasePin />);
  await press('button_change_pin');
  await enterPin('Enter current Purchase PIN', '9999');
  await enterPin('Wrong PIN. Try again.', '0000');
  await enterPin('Enter NEW Purchase PIN', '007');
  await see('PIN is too short.');
  await press('button_ok');
  // The leading zeros matter: the PIN must travel as text, as a number would arrive as 70.
  await enterPin('Enter NEW Purchase PIN', '0070');
  await enterPin('Confirm new Purchase PIN', '0071');
  await see('Confirmation failed');
  await press('button_ok');
  // After a differing entry only the confirmation is asked for again. The new PIN entered before
  // it is kept.
  await enterPin('Confirm new Purchase PIN', '0070');
  await see('Purchase PIN has been changed successfully.');
  expect(setPin.mock.calls).toEqual([['0070']]);
});

it('takes no second feedback while the first is on its way', async () => {
  const answer = createPromise<void>();
  vi.spyOn(mw.customer, 'sendFeedback').mockReturnValue(answer.promise);
  await open(
    <SettingsFeedbackWithReasonsModals
      reasons={[{name: 'Other', reportedName: 'other'}]}
      onClose={() => {}}
    />,
  );
  await press('button_other', 'button_submit');
  // The answer is still open here, and the disabled button is what keeps a second feedback from
  // being sent.
  await waitFor(() => expect(isDisabled('button_submit')).toBe(true));
  answer.resolve();
  await see('Your feedback has been sent');
});

it('overrides a number only with a number, and takes it back', async () => {
  await open(<SettingsZvfdOverride />);
  await press('button_show');
  // The lower-case text still finds `SearchMinimumLength`.
  await type('input_config_search', 'searchminimum');
  await press('button_edit');
  await type('input_config_entry', '4x');
  await waitFor(() => expect(isDisabled('button_ok')).toBe(true));
  await type('input_config_entry', '4');
  await press('button_ok');
  await see('Pending value: 4 (reload app');
  // The override is stored as the number 4, not as the text that was typed.
  expect(await mw.configuration.getDevConfig()).toEqual({Search: {SearchMinimumLength: 4}});
  await press('button_restore');
  await see('restoring original value');
  // The section stays behind, empty. `toEqual` also accepts a key whose value is undefined.
  expect(await mw.configuration.getDevConfig()).toEqual({Search: {}});
});
