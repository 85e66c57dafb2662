/*
 * Checks how the type of an error leads to the texts and handlers of its popup. prepare makes the
 * arguments, with callbacks that write their names into calls, so that a test can run a handler
 * and compare the names and their order. The texts go through the application's own i18n and can
 * be checked as well.
 */
import {expect, it} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {i18n} from '@/i18n';
import {installMw} from '@/testing/installMw';
import {getAllErrorPopupProps, getErrorPopupProps} from './errorPopupProps';

function prepare(type: ErrorType, {isLauncher = false, isConfigurationInitialized = true} = {}) {
  installMw({isConfigurationInitialized, configuration: {isLauncher, handsFreeAuthenticationEnabled: false}});
  const calls: string[] = [];
  const note = (name: string) => () => void calls.push(name);
  const args = {
    t: i18n.t,
    error: new Error(type),
    forceRelogin: note('forceRelogin'),
    reinitialize: note('reinitialize'),
    logout: note('logout'),
    showLoginScreen: note('showLoginScreen'),
    setErrorVisible: note('hide'),
  };
  return {args, calls};
}

it.each([
  ['RemoteZvfdNotFound', 'reinitialize', 'reinitialize'],
  ['SSORefreshTokenExpired', 'forceRelogin', 'forceRelogin'],
  ['SSOUnavailableError', 'reinitialize', 'logout'],
  ['MainProfileNotFound', 'reinitialize', 'reinitialize'],
  ['SSODeviceNotRegisteredOrAlreadyActivated', 'logout', 'forceRelogin'],
  ['HttpNotFound', 'logout', 'logout'],
] as const)('ends %s with %s, hands-free with %s', (name, usual, handsFree) => {
  const {args, calls} = prepare(ErrorType[name]);
  // The results differ where loginErrors has a row of its own: SSOUnavailableError ends with
  // reinitialize from one table and with logout from the other. MainProfileNotFound has no row
  // there and ends alike in both.
  for (const popup of [getErrorPopupProps(args), getAllErrorPopupProps(args)]) {
    popup?.onClose?.();
    // i18next gives back the key of a text that it cannot find, so a dot between two small letters
    // shows a missing translation.
    expect(JSON.stringify([popup?.error.title, popup?.error.message, popup?.buttonLabel])).not.toMatch(
      /[a-z]\.[a-z]/,
    );
  }
  expect(calls).toEqual([usual, handsFree]);
});

it('restarts where there is no configuration to sign out with', () => {
  const {args, calls} = prepare(ErrorType.HttpNotFound, {isConfigurationInitialized: false});
  getErrorPopupProps(args)?.onClose?.();
  expect(calls).toEqual(['reinitialize']);
});

it('lets the user of a launcher go on without the service', () => {
  const {args, calls} = prepare(ErrorType.InitializationFailed, {isLauncher: true});
  args.error.setUnderlyingError(new Error(ErrorType.NetworkRequestFailed));
  const popup = getErrorPopupProps(args);
  popup?.onClose?.();
  popup?.onRetry?.();
  // onClose hides the error before it shows the login screen; the third name comes from onRetry.
  expect(calls).toEqual(['hide', 'showLoginScreen', 'reinitialize']);
  expect(popup?.error.subtitle).toBe(
    `Error code: ${ErrorType.InitializationFailed}:${ErrorType.NetworkRequestFailed}`,
  );
});

it('offers no way on for a device that is not supported, and leaves two errors to other popups', () => {
  expect(getErrorPopupProps(prepare(ErrorType.DeviceNotSupported).args)?.error.actionsVisible).toBe(false);
  expect(getErrorPopupProps(prepare(ErrorType.AccountNotActivated).args)).toBeNull();
  expect(getAllErrorPopupProps(prepare(ErrorType.DeviceUnregistered).args)).toBeNull();
});
