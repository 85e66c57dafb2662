/*
 * Checks which buttons the popup shows and what they call. AppErrorPopups is drawn under a context
 * whose error, stuck flag and callbacks are set here, beside a mocked configuration; the page's
 * text and the mocks tell the outcome.
 */
import {useContext} from 'react';
import {expect, it, vi} from 'vitest';
import {AppContext, type AppContextValue} from '@/components/app/AppContext';
import {click, readPage, show} from '@/components/login/testing/dialogs';
import {Error, ErrorType} from '@/foundation/core/errors';
import {installMw} from '@/testing/installMw';
import {AppErrorPopups} from './AppErrorPopups';

/**
 * The context's own value is spread first, so that members not given keep it and the given ones
 * win.
 */
const Failure = (values: Partial<AppContextValue>) => (
  <AppContext value={{...useContext(AppContext), ...values}}>
    <AppErrorPopups />
  </AppContext>
);

it.each([
  {isStuck: false, isLogoutEnabled: true, offers: false},
  {isStuck: true, isLogoutEnabled: false, offers: false},
  {isStuck: true, isLogoutEnabled: true, offers: true},
])('offers a way out of a login that fails for ever: %o', async ({isStuck, isLogoutEnabled, offers}) => {
  installMw({isConfigurationInitialized: true, configuration: {isLogoutEnabled}});
  const [reinitialize, logout] = [vi.fn(), vi.fn()];
  const appError = new Error(ErrorType.SSOUnavailableError);
  await show(<Failure {...{appError, isStuck, reinitialize, logout}} />);
  await expect.poll(readPage).toMatch(/try again/i);
  expect(/sign out/i.test(readPage())).toBe(offers);
  // reinitialize is reached through onClose in the first two cases, and through onPositive in the
  // third.
  await click('button_try_again');
  expect(reinitialize).toHaveBeenCalledOnce();
  if (offers) await click('button_sign_out');
  expect(logout).toHaveBeenCalledTimes(offers ? 1 : 0);
});
