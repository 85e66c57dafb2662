/*
 * Runs the profile dialog on a page of phone size, where profiles and PIN digits are tapped
 * instead of reached by arrows. The middleware is signed in once as Anna, and the test ends with
 * Marek as the current profile.
 */
import '@/testing/platforms/phonebrowser';
import {afterEach, beforeAll, expect, it, vi} from 'vitest';
import {page} from 'vitest/browser';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {mw} from '@/mw/mw';
import {ProfileSelect} from '.';
import {signIn} from './testing/signIn';

// A phone, the whole middleware and the local operator.

beforeAll(async () => {
  await page.viewport(390, 844);
  await signIn('profileSelectTouch', 'Anna');
}, 60_000);

let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

const find = (id: string) => document.querySelector<HTMLElement>(`[data-testid="${id}"]`);
/**
 * Waits until the element is drawn, since the digits appear only after a profile with a PIN was
 * tapped.
 */
const tap = async (id: string) => {
  await waitFor(() => expect(find(id)).not.toBeNull());
  find(id)?.click();
};

it('a tap chooses a profile, taps enter its PIN', async () => {
  const onClose = vi.fn();
  view = await mount(
    <DialogPage>
      <ProfileSelect hasLogoutButton onClose={onClose} onAddNewPress={vi.fn()} />
    </DialogPage>,
  );
  await waitFor(() => expect(find('button_marek')).not.toBeNull());
  const ids = [...document.querySelectorAll('[data-testid=modal_profile_select] [data-testid^=button_]')];
  // The order counts too. Here the id of the main profile carries the suffix, unlike `button_anna`
  // under the remote control.
  expect(ids.map(element => element.getAttribute('data-testid'))).toEqual([
    'button_anna_(master)',
    'button_lena',
    'button_marek',
    'button_tomek',
    'button_sign_out',
  ]);
  await tap('button_marek');
  for (const digit of '1234') await tap(`button_${digit}`);
  await tap('button_icon_arrow_right');
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));
  expect(mw.customer.currentProfile?.name).toBe('Marek');
});
