/*
 * Checks the avatar picture, the logout and the sign-out button, each against a small fake
 * middleware that the test installs itself. The view is mounted empty beforehand and the tests
 * draw into it; spies, such as those on the log and the pixel ratio, are undone afterwards.
 */
import {PixelRatio} from 'react-native';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {mount, settle} from '@/components/kit/focus/testing/remoteControl';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Avatar} from '@/mw/customer/Avatar';
import {installMw} from '@/testing/installMw';
import {AvatarImage, logout, SettingsLogoutButton} from '.';

let view: Awaited<ReturnType<typeof mount>>;
beforeEach(async () => {
  // Keeps expected failures out of the output and lets the logout test read the calls.
  for (const level of ['warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  view = await mount(null);
});
afterEach(async () => {
  await view.unmount();
  vi.restoreAllMocks();
});

it('an avatar is never replaced by the one before it, and has a stand-in', async () => {
  // Settled by hand, so that the first avatar's answer can come after the second avatar was asked
  // for.
  const late = createPromise<string>();
  const picture = (color: string) =>
    `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1" fill="${color}"/>`;
  const answers: Record<string, () => Promise<string>> = {
    slow: () => late.promise,
    fast: () => Promise.resolve(picture('red')),
    none: () => Promise.resolve(''),
    failing: () => Promise.reject(new Error(ErrorType.UnknownError)),
    broken: () => Promise.resolve('data:image/png,broken'),
  };
  installMw({customer: {getAvatarPictureUrl: avatar => answers[avatar?.id ?? 'none']?.() ?? late.promise}});
  const onAvatarReady = vi.fn();
  const show = (id: string) =>
    view.render(<AvatarImage avatar={new Avatar(id)} onAvatarReady={onAvatarReady} />);
  const read = () => view.host.querySelector('img')?.getAttribute('src');

  await show('slow');
  expect(read()).toBeUndefined();
  await show('fast');
  // Blue arrives when red is already wanted. Settling gives it the time to be drawn by mistake
  // before the check.
  late.resolve(picture('blue'));
  await settle();
  await vi.waitFor(() => expect(read()).toBe(picture('red')));
  for (const id of ['none', 'failing', 'broken']) {
    await show(id);
    await vi.waitFor(() => expect(read()).toContain('GenericFallbackAvatar'));
  }
  expect(onAvatarReady.mock.calls.map(([avatar]) => avatar.id)).toEqual([
    'fast',
    'none',
    'failing',
    'broken',
  ]);
});

it('an avatar has as many pixels as the screen shows', async () => {
  vi.spyOn(PixelRatio, 'get').mockReturnValue(3);
  const getAvatarPictureUrl = vi.fn(async () => '');
  installMw({customer: {getAvatarPictureUrl}});
  const avatar = new Avatar('fox');
  await view.render(<AvatarImage avatar={avatar} size={40} />);
  // A size of 40 at a pixel ratio of 3 asks for 120.
  expect(getAvatarPictureUrl).toHaveBeenCalledExactlyOnceWith(avatar, 120);
});

it.each([
  [ErrorType.SSOLogoutNotSupported, 'warn', 'not supported:'],
  [ErrorType.UnknownError, 'error', 'error:'],
] as const)('a logout that fails with %s is told to the log and to the caller', async (type, level, text) => {
  const error = new Error(type);
  installMw({bo: {logout: () => Promise.reject(error)}});
  // `toBe` wants the very same error object, not one wrapped around it.
  await expect(logout()).rejects.toBe(error);
  expect(vi.mocked(Log[level]).mock.calls).toEqual([['Logout', text, error]]);
});

// For a guest the text depends on the setting, and is empty where signing in is turned off.
it.each([
  [false, false, 'SIGN OUT'],
  [true, true, 'SIGN UP / SIGN IN'],
  [true, false, ''],
])(
  'guest: %s, may sign in: %s, the button says "%s"',
  async (isAnonymous, isSignUpSignInEnabledInSettings, text) => {
    installMw({customer: {isAnonymous}, configuration: {isSignUpSignInEnabledInSettings}});
    await view.render(<SettingsLogoutButton onPress={() => {}} />);
    expect(view.host.textContent).toBe(text);
  },
);
