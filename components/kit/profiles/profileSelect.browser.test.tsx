/*
 * Drives the profile dialog by key presses in a browser, against a middleware that is signed in
 * once for all tests here. `open` mounts a screen with two buttons and opens the dialog from the
 * second; what the dialog calls back piles up in `calls`, so one comparison checks values and
 * order together. As the tests share one account, Anna is made current again after each, and a
 * test that stores a PIN state or a name puts it back.
 */
import '@/testing/platforms/stbbrowser';
import {useState} from 'react';
import {afterEach, beforeAll, beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {ZelvoButton} from '@/components/kit/buttons';
import {getFocusedID, mount, press} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {createPromise} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {PinState} from '@/mw/customer/PinState';
import {mw} from '@/mw/mw';
import {ProfileSelect} from '.';
import type {ProfileSelectProps} from './ProfileSelectProps';
import {enter, signIn} from './testing/signIn';

// Vitest hoists this above the imports, so modules that read the environment get the altered flag;
// the two spreads keep the other values as they are.
vi.mock(import('@/foundation/environment'), async original => {
  const environment = await original();
  return {
    ...environment,
    testAutomationFeatures: {...environment.testAutomationFeatures, enableFocusReporter: true},
  };
});

// A remote control, the whole middleware and the local operator.

beforeAll(() => signIn('profileSelect', 'Anna'), 60_000);

let view: Awaited<ReturnType<typeof mount>>;
let calls: unknown[];
beforeEach(() => {
  calls = [];
  // `signIn` has made a spy of it. Clearing drops the calls of earlier tests but keeps the spy, so
  // `readLog` starts from nothing.
  vi.mocked(Log.debug).mockClear();
});
afterEach(async () => {
  await view.unmount();
  // A test may end as Lena or Marek, while the next one expects the dialog to open on Anna.
  await enter('Anna');
});

const Screen = (props: ProfileSelectProps) => {
  const [visible, setVisible] = useState(false);
  // The result object itself goes into the list, so that choosing the current profile can be told
  // from a plain close.
  const close = (result?: object) => {
    calls.push(result ?? 'close');
    setVisible(false);
  };
  return (
    <>
      <ZelvoButton text="other" />
      <ZelvoButton text="switch" onPress={() => setVisible(true)} />
      <ProfileSelect
        {...props}
        visible={visible}
        onClose={close}
        onCancel={() => calls.push('cancel')}
        onLoading={loading => calls.push(loading)}
      />
    </>
  );
};
const open = async (props: ProfileSelectProps = {}) => {
  // An id left by the test before could already be `button_anna` and end the wait below too early.
  globalThis.focusedTestID = undefined;
  view = await mount(
    <DialogPage>
      <Screen {...props} />
    </DialogPage>,
  );
  press('ArrowDown');
  press('Enter');
  await isAt('button_anna');
};
const readLog = () => vi.mocked(Log.debug).mock.calls.filter(([tag]) => tag === 'ProfileSelect');
const isAt = (id: string) => waitFor(() => expect(globalThis.focusedTestID).toBe(id));
const isBack = () => waitFor(() => expect(getFocusedID()).toBe('button_switch'));
/**
 * Waits for the focus after the key, so that the next press starts from a known place.
 */
const go = async (key: string, id: string) => {
  press(key);
  await isAt(id);
};

it('is walked by arrows, closed by Back and gives the focus back', async () => {
  await open({onAddNewPress: () => calls.push('new')});
  await go('ArrowRight', 'button_lena');
  await go('ArrowRight', 'button_marek');
  // Back over Lena and Anna, then one further: the button for a new profile stands before the
  // first profile.
  for (const id of ['button_lena', 'button_anna', 'button_add_new_profile']) await go('ArrowLeft', id);
  press('Enter');
  expect(calls).toEqual(['new']);
  press('Escape');
  await isBack();
  expect(calls).toEqual(['new', 'close', 'cancel']);
  expect(mw.customer.currentProfile?.name).toBe('Anna');
});

it('switches at once to a profile without a PIN', async () => {
  await open();
  await go('ArrowRight', 'button_lena');
  press('Enter');
  await isBack();
  // The `true` is from `onLoading`. No `false` follows a success, and no cancel either.
  expect([mw.customer.currentProfile?.name, calls]).toEqual(['Lena', [true, 'close']]);
});

it('asks for the PIN of a profile that has one', async () => {
  const isAsked = () => waitFor(() => expect(getFocusedID()).toBe('button_1'));
  await open();
  for (const id of ['button_lena', 'button_marek']) await go('ArrowRight', id);
  press('Enter');
  await isAsked();
  press('Escape');
  await isBack();
  // Leaving the PIN closes the dialog as a cancel, which gives the first two entries. The choice
  // that was waiting for the PIN then ends and calls `onClose` once more.
  expect([mw.customer.currentProfile?.name, calls]).toEqual(['Anna', ['close', 'cancel', 'close']]);

  calls = [];
  press('Enter');
  await isAt('button_anna');
  for (const id of ['button_lena', 'button_marek']) await go('ArrowRight', id);
  press('Enter');
  await isAsked();
  // Four digits, then the way over the keypad to the button that confirms them.
  for (const key of ['1', '2', '3', '4', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowRight', 'ArrowRight'])
    press(key);
  expect(getFocusedID()).toBe('button_icon_arrow_right');
  press('Enter');
  await isBack();
  expect([mw.customer.currentProfile?.name, calls]).toEqual(['Marek', [true, 'close']]);
  // The keys were those of a PIN.
  expect(readLog()).toEqual([]);
});

it('asks for the PIN that was set elsewhere while the list stood open', async () => {
  await open();
  await go('ArrowRight', 'button_lena');
  const lena = mw.customer.profiles.find(({name}) => name === 'Lena') ?? expect.fail();
  // Goes through `boProxy` and not through the customer, to stand for a change made elsewhere.
  const store = (state: PinState) => boProxy.bo.setDataForProfile(lena, 'pinState', state);
  await store(PinState.ProfilePinRequired);
  // Registered before the first expectation that follows, so the state is put back also when one
  // fails.
  onTestFinished(() => store(PinState.ProfilePinNotRequired));
  press('Enter');
  // The second press comes while the first is still looking the profile up, and is dropped.
  press('Enter');
  await waitFor(() => expect(getFocusedID()).toBe('button_1'));
  expect([mw.customer.currentProfile?.name, calls]).toEqual(['Anna', []]);
  press('Escape');
  await isBack();
});

it('holds nobody up who cannot be asked about, and enters nothing that was left by Back', async () => {
  // Never settled, so that reading the settings hangs for the whole test.
  const answer = createPromise<void>();
  const read = vi.spyOn(mw.customer, 'readSettings').mockReturnValue(answer.promise);
  onTestFinished(() => read.mockRestore());
  await open();
  await go('ArrowRight', 'button_lena');
  press('Enter');
  press('Escape');
  await isBack();
  press('Enter');
  await isAt('button_anna');
  await go('ArrowRight', 'button_lena');
  expect([mw.customer.currentProfile?.name, calls]).toEqual(['Anna', ['close', 'cancel']]);
  press('Enter');
  // Lena is entered although the read has still not answered: the look-up has to go on without it.
  await waitFor(() => expect(mw.customer.currentProfile?.name).toBe('Lena'));
  await isBack();
  expect(calls).toEqual(['close', 'cancel', true, 'close']);
});

it('makes way for a key that leads to another screen', async () => {
  await open();
  press('Info');
  expect(calls).toEqual([]);
  // Info left the dialog open without a call. Guide closes it as Back does, and leaves one entry
  // in the log.
  press('Guide');
  await isBack();
  expect([calls, readLog().length]).toEqual([['close', 'cancel'], 1]);
});

it('shows another name where the profile stands', async () => {
  await open();
  const read = () =>
    [...document.querySelectorAll('[data-testid=modal_profile_select] [data-testid^=button_]')].map(
      ({textContent}) => textContent,
    );
  const rename = async (from: string, to: string) => {
    await mw.customer.profiles.find(({name}) => name === from)?.setName(to);
    await mw.customer.refreshProfiles();
  };
  await rename('Lena', 'Zoe');
  await waitFor(() => expect(read().slice(0, 3)).toEqual(['Anna (Master)', 'Zoe', 'Marek']));
  expect(globalThis.focusedTestID).toBe('button_anna');
  // Other tests find Lena by her name and by the button id made from it.
  await rename('Zoe', 'Lena');
});

it('says that the current profile was chosen', async () => {
  await open();
  press('Enter');
  await isBack();
  // The object stands alone: this way out comes before any loading and is no cancel.
  expect(calls).toEqual([{sameProfileSelected: true}]);
});
