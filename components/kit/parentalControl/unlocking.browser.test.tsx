/*
 * Drives the PIN entry in a browser by key presses and reads titles, dots and the lock state from
 * the document. A small screen asks to unlock a blocked title and writes down whether the promise
 * resolved or rejected. The first tests use the account's PIN, while the later group replaces the
 * protection level so that profiles have their own. Dialogs follow one another asynchronously, so
 * the helpers wait for the expected title and for the focus before they send keys.
 */
import '@/testing/platforms/stbbrowser';
import {useState} from 'react';
import {Text} from 'react-native';
import {afterEach, beforeAll, beforeEach, describe, expect, it, vi, type MockInstance} from 'vitest';
import {ZelvoButton} from '@/components/kit/buttons';
import {getFocusedID, mount, press} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {signIn} from '@/components/kit/profiles/testing/signIn';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {zvff} from '@/mw/configuration/zvff';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import {PinState} from '@/mw/customer/PinState';
import {mw} from '@/mw/mw';
import {ParentalControlProvider, useParentalControl} from '.';

vi.mock(import('@/foundation/environment'), async original => {
  const environment = await original();
  return {
    ...environment,
    testAutomationFeatures: {...environment.testAutomationFeatures, enableFocusReporter: true},
  };
});

// A remote control, the whole middleware and the local operator.

let operator: string;
let title: TitleObject;
let view: Awaited<ReturnType<typeof mount>>;

beforeAll(async () => {
  operator = await signIn('unlocking', 'Lena');
  // The ids run from movie-001 to movie-030, as the index starts at 0 and the number is padded to
  // three digits.
  const ids = Array.from({length: 30}, (_, index) => `movie-${String(index + 1).padStart(3, '0')}`);
  const titles = await Promise.all(ids.map(id => mw.catalog.getTitleById(id)));
  // Without a blocked title the tests would have nothing to unlock, so expect.fail stops them here
  // by throwing.
  title = titles.find(each => each.isBlocked()) ?? expect.fail('Nothing is too much for a child');
}, 60_000);

const Screen = () => {
  const {isMediaBlocked, unlockMedia} = useParentalControl();
  const [outcome, setOutcome] = useState('');
  // A rejection is caught and written down as well, so giving up leaves no unhandled promise and
  // can be read from the state text.
  const open = () =>
    unlockMedia(title).then(
      () => setOutcome('opened'),
      () => setOutcome('given up'),
    );
  return (
    <>
      <ZelvoButton text="other" />
      <ZelvoButton text="open" onPress={() => void open()} />
      <Text testID="state">{`${isMediaBlocked(title) ? 'locked' : 'free'} ${outcome}`}</Text>
    </>
  );
};

const read = (id: string) => document.querySelector(`[data-testid=${id}]`)?.textContent;
const readTitle = () => read('pinpad_title');
/**
 * Undefined while no pad is drawn, unlike 0 for a pad that is empty.
 */
const dots = () => document.querySelector('[data-testid=pinpad_dots]')?.childElementCount;

beforeEach(async () => {
  view = await mount(
    <DialogPage>
      <ParentalControlProvider>
        <Screen />
      </ParentalControlProvider>
    </DialogPage>,
  );
  // No outcome is set yet, so the text ends with the space between its two parts.
  expect(read('state')).toBe('locked ');
  // The second button gets the focus, so that finding it there after a dialog shows that the focus
  // came back to where it was.
  press('ArrowDown');
  expect(getFocusedID()).toBe('button_open');
});
afterEach(() => view.unmount());

/** By the digits of the remote control; only the arrow on the screen sends them off. */
const enterPin = async (pin: string, title: string) => {
  await waitFor(() => expect(readTitle()).toBe(title));
  // The title may be there before the pad has the focus, and digits pressed too early would go to
  // another element.
  await waitFor(() => expect(document.activeElement?.closest('[data-testid=modal_pinpad]')).not.toBeNull());
  for (const digit of pin) press(digit);
  // The dots stop at four: 12345 shows 4 of them, 43 shows 2 and an empty PIN none.
  await waitFor(() => expect(dots()).toBe(Math.min(pin.length, 4)));
  // From a key 1 to 9 the focus goes down until it has left those keys, then right until it
  // reaches the arrow.
  while (getFocusedID() !== 'button_icon_arrow_right')
    press(getFocusedID()?.match(/_[123456789]$/) ? 'ArrowDown' : 'ArrowRight');
  press('Enter');
  // Waits until the entry is emptied or the pad is gone, so that the next call does not count old
  // dots.
  await waitFor(() => expect(dots() ?? 0).toBe(0));
};

const wrongPin = 'Wrong PIN. Try again.';

it('the right PIN opens a locked title and gives the focus back', async () => {
  press('Enter');
  await waitFor(() => expect(getFocusedID()).toBe('button_1'));
  // The empty entry is refused like a wrong PIN, which the next call proves by waiting for that
  // title.
  await enterPin('', 'Enter PIN to unlock');
  // The account's PIN may be tried for ever.
  for (const pin of ['43', '4321', '1233']) await enterPin(pin, wrongPin);
  // The title here is still the answer to 1233. Five digits open the lock, so the one after the
  // fourth changes nothing.
  await enterPin('12345', wrongPin);
  await waitFor(() => expect(read('state')).toBe('free opened'));
  await waitFor(() => expect(getFocusedID()).toBe('button_open'));
});

it('a digit held a little long is one digit, and may come again', async () => {
  press('Enter');
  await waitFor(() => expect(getFocusedID()).toBe('button_1'));
  // Sends single events, since a key held down is several keydown events before one keyup.
  const send = (type: string) =>
    document.activeElement?.dispatchEvent(new KeyboardEvent(type, {key: '7', bubbles: true}));
  // The three keydown events before the first keyup make one digit and the pair after it makes
  // another, hence two dots.
  for (const type of ['keydown', 'keydown', 'keydown', 'keyup', 'keydown', 'keyup']) send(type);
  await waitFor(() => expect(dots()).toBe(2));
  press('Escape');
});

it('given up, leaves it locked', async () => {
  press('Enter');
  await waitFor(() => expect(getFocusedID()).toBe('button_1'));
  // Closing the pad rejects the promise of unlockMedia, which the screen shows as given up.
  press('Escape');
  await waitFor(() => expect(read('state')).toBe('locked given up'));
  await waitFor(() => expect(getFocusedID()).toBe('button_open'));
});

describe('where each profile has a PIN of its own', () => {
  let level: MockInstance;
  // Set before each test of this group and restored after it, so the tests outside keep the real
  // level.
  beforeEach(() => {
    level = vi.spyOn(boProxy.bo, 'getPinProtectionLevel').mockReturnValue(PinProtectionLevel.Profile);
  });
  afterEach(() => level.mockRestore());

  const chooseMarek = async () => {
    // Cleared first, because a value left from an earlier round could end the wait below before
    // the list has the focus.
    globalThis.focusedTestID = undefined;
    press('Enter');
    await waitFor(() => expect(globalThis.focusedTestID).toBe('button_anna'));
    press('ArrowRight');
    await waitFor(() => expect(globalThis.focusedTestID).toBe('button_marek'));
    press('Enter');
  };
  // Keys are sent once the popup with this title holds the focus. ArrowRight and Enter take the
  // button to the right, Enter alone the one in focus.
  const answer = async (title: string, ...keys: string[]) => {
    await waitFor(() => expect(read('popup_title')).toBe(title));
    await waitFor(() => expect(document.activeElement?.closest('[data-testid=modal]')).not.toBeNull());
    for (const key of keys) press(key);
  };

  it('a forgotten one is replaced after three wrong tries, by leave of the main profile', async () => {
    const setPin = vi.spyOn(boProxy.bo, 'setPinForProfile').mockResolvedValue();
    await chooseMarek();
    const marek = 'Enter PIN for profile Marek';
    await enterPin('1111', marek);
    await enterPin('2222', wrongPin);
    // Makes the operator answer a PIN check with status 503. The check of 3333 then fails without
    // counting as a try, so 1111, 2222 and 4444 are the three wrong ones.
    await fetch(`${operator}/control/answers`, {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify({path: '*check-pin', status: 503}),
    });
    await enterPin('3333', wrongPin);
    await enterPin('4444', 'An error has occurred, please try again later');
    await answer('Wrong PIN', 'ArrowRight', 'Enter');
    await answer('Reset forgotten PIN?', 'ArrowRight', 'Enter');
    await enterPin('1234', 'Enter PIN for profile Anna (Master)');
    await enterPin('5678', 'Enter new PIN');
    // 5679 differs from 5678, so both entries start again. The 567 that follows is too short and
    // is refused before any confirmation.
    await enterPin('5679', 'Confirm new PIN');
    await answer('You have entered two different values. Please try again.', 'Enter');
    await enterPin('567', 'Enter new PIN');
    await answer('Error', 'Enter');
    await enterPin('5678', 'Enter new PIN');
    await enterPin('5678', 'Confirm new PIN');
    await answer('PIN changed successfully', 'Enter');
    // One call proves that neither the differing pair nor the short PIN was ever sent.
    expect(setPin.mock.calls.map(([profile, pin]) => [profile.name, pin])).toEqual([['Marek', '5678']]);
    // The mocked setPinForProfile stores nothing, so Marek's former PIN still opens the title.
    await enterPin('1234', marek);
    await waitFor(() => expect(read('state')).toBe('free opened'));
  });

  it('a forgotten one gives way to the default PIN where there is one', async () => {
    // Just the first call fails. The second round needs the resolved value that is set after the
    // first has ended.
    const setPin = vi.spyOn(boProxy.bo, 'setPinForProfile').mockRejectedValueOnce(new Error('refused'));
    zvff.applyConfig({ProfileSettings: {DefaultProfilePin: '0000'}});
    const reset = async () => {
      await chooseMarek();
      await enterPin('1111', 'Enter PIN for profile Marek');
      for (const pin of ['2222', '3333']) await enterPin(pin, wrongPin);
      await answer('Wrong PIN', 'ArrowRight', 'Enter');
      await answer('Reset forgotten PIN?', 'ArrowRight', 'Enter');
      await enterPin('1234', 'Enter PIN for profile Anna (Master)');
    };
    await reset();
    await answer('PIN reset failed', 'Enter');
    // A failed reset ends the whole entry and not just its popup, so the promise rejects.
    await waitFor(() => expect(read('state')).toBe('locked given up'));
    setPin.mockResolvedValue();
    await waitFor(() => expect(getFocusedID()).toBe('button_open'));
    await reset();
    await answer('PIN reset successfully');
    expect(read('popup_message')).toContain('The new PIN is 0000.');
    press('Enter');
    // After the reset the pad for Marek returns, as the new PIN still has to be entered.
    await waitFor(() => expect(readTitle()).toBe('Enter PIN for profile Marek'));
    zvff.applyConfig({ProfileSettings: {DefaultProfilePin: ''}});
  });

  it('a profile without one is helped out by the main profile', async () => {
    // With the refresh replaced, no reload can overwrite the pinState that is set next.
    const refresh = vi.spyOn(mw.customer, 'refreshProfiles').mockResolvedValue();
    mw.customer.profiles
      .find(({name}) => name === 'Marek')
      ?.setProperty('pinState', PinState.ProfilePinNotSet);
    await chooseMarek();
    await answer('Profile PIN not set!', 'Enter');
    // Continuing moves the request from Marek to the main profile, whose PIN then opens the title.
    await enterPin('1234', 'Enter PIN for profile Anna (Master)');
    await waitFor(() => expect(read('state')).toBe('free opened'));
    refresh.mockRestore();
  });
});
