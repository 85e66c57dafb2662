/*
 * Types a code into the layout, then checks both what the field keeps and what the continue button
 * hands over.
 */
import {expect, it, vi} from 'vitest';
import {page} from 'vitest/browser';
import {show} from '@/components/login/testing/dialogs';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {VerifyEmailLayout} from './VerifyEmailLayout';

it.each([
  ['12345', '12345', 0],
  ['1234567', '123456', 1],
  // As it is copied from the letter.
  [' 123 456 ', '123456', 1],
])('takes the code "%s" as %s, once it is whole', async (typed, taken, times) => {
  installMw({system: {setInputFocused: vi.fn(), isKeyboardFocused: () => false}});
  const onContinue = vi.fn();
  const props = fake<Parameters<typeof VerifyEmailLayout>[0]>({
    title: '',
    inputPrompt: '',
    resendPrompt: '',
    resendLabel: 'resend',
    validationError: false,
    errorMessage: '',
    toastConfig: undefined,
    onContinue,
  });
  await show(<VerifyEmailLayout {...props} />);
  const input = page.getByTestId('input_verification_code').getByRole('textbox');
  await input.fill(typed);
  await expect.element(input).toHaveValue(taken);
  // Forced, because in the first row the button is disabled, and an ordinary click would wait for
  // it to be enabled.
  await page.getByTestId('button_continue').click({force: true});
  // With 0 times the expected list is empty, which proves that five digits are not handed over.
  expect(onContinue.mock.calls).toEqual(Array(times).fill([taken]));
});
