/*
 * Runs resolveLink in three application states and compares the stack of the active tab, or the
 * word it answers, with what is expected. The tabs of a state decide which roots exist there, and
 * installMw sets the configuration that the login branch reads. The last two tests cover a
 * navigator that is already running and a device whose links aren't page addresses.
 */
import {beforeEach, expect, it} from 'vitest';
import {AppState} from '@/components/app/AppState';
import {builtInScreen} from '@/components/navigation/builtInScreens';
import {AccountRegistrationType} from '@/packages/brand/current';
import {installMw} from '@/testing/installMw';
import {getActiveRoute, toStack, withActiveTab} from './LinkState';
import {resolveLink} from './resolveLink';

const {LoginScreen, Ready, RenewSubscription} = AppState;
/**
 * RenewSubscription has settings but no home, so a return from the bank opens "/settings" there
 * and leaves "/home" for later.
 */
const tabs = {
  [LoginScreen]: ['home', 'credentials', 'emailChange', 'passwordReset'],
  [Ready]: ['home', 'settings', 'emailChange', 'passwordReset'],
  [RenewSubscription]: ['checkSubscription', 'settings'],
};

// The "/credentials/registration" row needs the Full type; with another one the resolver answers
// "never".
beforeEach(() => {
  installMw({
    configuration: {registrationType: AccountRegistrationType.Full},
    customer: {currentProfile: undefined},
  });
});

it.each([
  ['/asset?id=1', Ready, 'home mediaDetail'],
  ['/reel/?id=1', Ready, 'home reel'],
  ['/asset?id=', Ready, 'never'],
  ['/asset?id=1', LoginScreen, 'later'],
  ['/asset?id=email-change', LoginScreen, 'later'],
  ['/email-change?token=t', LoginScreen, 'emailChange'],
  ['/password-reset?token=t', LoginScreen, 'passwordReset'],
  ['/password-reset-trigger', LoginScreen, 'credentials passwordResetTrigger'],
  ['/credentials', LoginScreen, 'never'],
  ['/credentials', Ready, 'never'],
  ['/credentials/registration?redirectResult=r', LoginScreen, 'credentials registration'],
  ['/settings?redirectResult=r', LoginScreen, 'later'],
  ['/settings?redirectResult=r', RenewSubscription, 'settings'],
  ['/settings', RenewSubscription, 'later'],
  ['/home?redirectResult=r', RenewSubscription, 'later'],
  ['/home/mediaGrid', Ready, 'home'],
] as const)('%s in %s leads to: %s', (path, appState, expected) => {
  const screens = tabs[appState].map(tab => builtInScreen(tab));
  const state = resolveLink(`https://tv.example/#${path}`, {appState, screens, isPageAddress: true});
  // A word from the resolver is compared as it is; a state is reduced to its route names, joined
  // by spaces.
  const stack =
    typeof state === 'string'
      ? state
      : getActiveRoute(state)
          ?.state?.routes.map(({name}) => name)
          .join(' ');
  expect(stack).toBe(expected);
});

// The link has the address of the first two routes, so the player above them is cut off and index
// 1 shows mediaDetail with its old key "b".
it('returns to a screen that is in the stack, and keeps the other tabs', () => {
  const stack = [
    {name: 'home', key: 'a'},
    {name: 'mediaDetail', key: 'b', params: {mediaId: '1'}},
    {name: 'mediaPlayer', key: 'c'},
  ];
  const settings = {name: 'settings', key: 's'};
  const current = withActiveTab({name: 'home', key: 'tab', state: toStack(stack)}, {routes: [settings]});
  const screens = tabs[Ready].map(tab => builtInScreen(tab));
  expect(
    resolveLink('#/home/mediaDetail?mediaId=1', {appState: Ready, screens, current, isPageAddress: true}),
  ).toMatchObject({
    routes: [{key: 'tab', state: {index: 1, routes: stack.slice(0, 2)}}, settings],
  });
});

// In Ready a link that isn't special ends as "never" before its root is looked up, though a
// settings tab exists.
it('follows only the links of the operator on a device', () => {
  expect(
    resolveLink('#/settings', {appState: Ready, screens: [builtInScreen('settings')], isPageAddress: false}),
  ).toBe('never');
});
