/*
 * Walks one handler through two failed registrations and a refused sign-out, to check that a popup
 * with a button comes back until signing out works.
 */
import {expect, it, vi} from 'vitest';
import {click, readPage, show} from '@/components/login/testing/dialogs';
import {Error, ErrorType} from '@/foundation/core/errors';
import {installMw} from '@/testing/installMw';
import {DeviceRegistrationErrorHandler} from './DeviceRegistrationErrorHandler';

it('always leaves a way on, however registering or signing out fails', async () => {
  // The network error has no state of its own and becomes DeviceRegistrationFailed; the second
  // rejection leads to TooManyDeviceSwaps, whose popup offers signing out alone.
  const registerDevice = vi
    .fn(async () => {})
    .mockRejectedValueOnce(new Error(ErrorType.NetworkRequestFailed))
    .mockRejectedValueOnce(new Error(ErrorType.TooManyDeviceSwaps));
  const logout = vi.fn(async () => {}).mockRejectedValueOnce(new Error(ErrorType.SSOLogoutNotSupported));
  installMw({customer: {registerDevice}, bo: {logout}});
  await show(<DeviceRegistrationErrorHandler error={new Error(ErrorType.DeviceUnregistered)} />);

  await click('button_register');
  await expect.poll(readPage).toContain('Registration failed');
  await click('button_try_again');
  await expect.poll(readPage).toContain('Too many device swaps');
  expect(logout).not.toHaveBeenCalled();
  // The first sign-out is rejected and brings the same popup back for the second click.
  await click('button_sign_out');
  await click('button_sign_out');
  await expect.poll(readPage).toBe('');
  expect(logout).toHaveBeenCalledTimes(2);
});
