/*
 * Renders HandsFreeLoginScreen with chosen errors and reads the page's text to check what it
 * shows. Root keeps errorVisible in real state, so that cancelling the popup and bringing it back
 * work through the context as the screen expects.
 */
import {useContext, useState} from 'react';
import {expect, it, vi} from 'vitest';
import {AppContext, type AppContextValue} from '@/components/app/AppContext';
import {click, readPage, show} from '@/components/login/testing/dialogs';
import {Error, ErrorType} from '@/foundation/core/errors';
import {installMw} from '@/testing/installMw';
import {HandsFreeLoginScreen} from './HandsFreeLoginScreen';

// Passes the children through without the frame, so that the empty page after a cancel can be
// compared with an empty text.
vi.mock('@/components/screen/ZelvoScreen', () => ({
  ZelvoScreen: ({children}: {children: unknown}) => children,
}));

function Root(context: Partial<AppContextValue>) {
  const [errorVisible, setErrorVisible] = useState(true);
  return (
    <AppContext value={{...useContext(AppContext), ...context, errorVisible, setErrorVisible}}>
      <HandsFreeLoginScreen />
    </AppContext>
  );
}

it('brings a cancelled error back, and tries the login again', async () => {
  installMw({});
  const onLoginPressed = vi.fn(async () => {});
  // Both errors are set; the popup's text comes from authError, which goes first.
  const errors = {
    authError: new Error(ErrorType.SSOUnavailableError),
    appError: new Error(ErrorType.UnknownError),
  };
  await show(<Root {...errors} onLoginPressed={onLoginPressed} />);
  await click('button_cancel');
  await expect.poll(readPage).toBe('');
  await click('button_show_error');
  await expect.poll(readPage).toContain('Connection problem');
  await click('button_try_again');
  // Exactly one call, without arguments.
  expect(onLoginPressed.mock.calls).toEqual([[]]);
});

it('offers to register a device that was unregistered', async () => {
  installMw({});
  await show(<Root appError={new Error(ErrorType.DeviceUnregistered)} />);
  await expect.poll(readPage).toContain('Unregistered device');
});
