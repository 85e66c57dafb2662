/*
 * Runs the password forms in a browser against a proxy whose calls are rejected with chosen error
 * types. The point is the difference between an answer that was lost and one that refuses: the
 * first must not be presented as a verdict on the link or the name. The checks poll, since the
 * messages appear only after the rejected promise has been handled.
 */
import {expect, it, vi} from 'vitest';
import {page} from 'vitest/browser';
import {readPage, show} from '@/components/login/testing/dialogs';
import {Error, ErrorType} from '@/foundation/core/errors';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {passwordResetToken} from '@/screens/links/passwordResetToken';
import {PasswordForm} from './PasswordForm';
import {PasswordResetScreen} from './PasswordResetScreen';
import {PasswordResetTriggerScreenForm} from './trigger/PasswordResetTriggerScreenForm';

/**
 * Finds the text box inside the field by the data key that the form gave it.
 */
const type = (field: string, text: string) =>
  page.getByTestId(`input_${field}`).getByRole('textbox').fill(text);

it.each([
  [ErrorType.HttpTimeout, 'An error has occurred, please try again later', 0],
  [ErrorType.HttpUnauthorized, '', 1],
])('a new password that ends with type %s leads to "%s"', async (failure, message, ends) => {
  installMw({system: {setInputFocused: vi.fn()}});
  const onFail = vi.fn();
  await show(<PasswordForm getToken={() => 'token'} onSuccess={vi.fn()} onFail={onFail} />);
  setBoProxy(fake<BOProxy>({bo: {setPassword: () => Promise.reject(new Error(failure))}}));
  await type('password1', 'tulip');
  await type('password2', 'tulip');
  await page.getByText('OK').click();
  await expect.poll(() => onFail.mock.calls.length).toBe(ends);
  await expect.poll(readPage).toContain(message);
});

it('a link that is refused after a lost answer claims nothing, and leads to the login, too', async () => {
  installMw({system: {setInputFocused: vi.fn()}, bo: {isLoggedIn: false}});
  // The screen looks here before it looks at the address, so the test needs no hash.
  passwordResetToken.set('token');
  await show(<PasswordResetScreen />);
  // Used up in order, one per try: first the timeout, then the refusal.
  const answers = [ErrorType.HttpTimeout, ErrorType.HttpUnauthorized];
  const setPassword = () => Promise.reject(new Error(answers.shift() ?? ErrorType.UnknownError));
  setBoProxy(fake<BOProxy>({bo: {setPassword}}));
  await type('password1', 'tulip');
  await type('password2', 'tulip');
  await page.getByText('OK').click();
  // The second press has to wait for this message, which shows that the first try is over.
  await expect.poll(readPage).toContain('please try again later');
  await page.getByText('OK').click();
  // The summary must show the general error and not an expired link, followed by both buttons. The
  // s flag lets the dots run across line breaks.
  await expect.poll(readPage).toMatch(/Error.*please try again later.*RESET PASSWORD.*LOGIN/s);
});

// Only "not found" is a judgement on the name, so only it may blame what was typed.
it.each([
  [ErrorType.HttpTimeout, 'An error has occurred, please try again later'],
  [ErrorType.HttpNotFound, 'Please enter a valid name'],
])('a lost password that ends with type %s leads to "%s"', async (failure, message) => {
  installMw({system: {setInputFocused: vi.fn()}});
  await show(
    <PasswordResetTriggerScreenForm emailOrUsername="anna" onSuccess={vi.fn()} onCancel={vi.fn()} />,
  );
  setBoProxy(fake<BOProxy>({bo: {resetPassword: () => Promise.reject(new Error(failure))}}));
  await page.getByText('RECOVER PASSWORD').click();
  await expect.poll(readPage).toContain(message);
});
