import {Keyboard, Linking, type KeyboardEvent} from 'react-native';
import {describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import type {SystemHost} from '@/platform/system';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {HostSystemModule} from './NativeSystemModule';

const openURL = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);

describe('the system module', () => {
  it('refuses by name what needs a host that is not there', async () => {
    await expect(new HostSystemModule(undefined).closeApp()).rejects.toMatchObject({
      type: ErrorType.NotSupported,
      message: 'closeApp is not supported on this device',
    });
    await expect(new HostSystemModule(undefined).getOsSdkTitles('q')).resolves.toEqual([]);
  });

  it('hands its operations to the host, except those that it lacks', async () => {
    const openNativeApplication = vi.fn(async () => {});
    const host = fake<SystemHost>({openNativeApplication});
    const names = ['getSerial', 'getSerialNumber', 'isLauncher', 'isDVBCapable', 'getNativeApplications'];
    const others = ['openSystemSettings', 'startSearchAssistant', 'getNativeNotifications', 'closeApp'];
    const last = ['dismissNativeNotification', 'invokeNativeNotificationsAction', 'getIFAParameters'];
    const rest = ['getStartScreenId', 'checkFirstBoot', 'setScreenReaderState'];
    for (const name of [...names, ...others, ...last, ...rest])
      Object.assign(host, {[name]: name === 'closeApp' ? undefined : async () => name});
    const module = new HostSystemModule(host, true);
    await module.openNativeApplication('com.example');
    expect(openNativeApplication).toHaveBeenCalledWith('com.example');
    expect(await module.getStartScreenId()).toBe('getStartScreenId');
    await expect(module.closeApp()).rejects.toMatchObject({type: ErrorType.NotSupported});
  });

  it.each([
    [true, 'Tom & Jerry #1', 'market://search?q=Tom%20%26%20Jerry%20%231&c=apps'],
    [true, undefined, 'market://search?q=&c=apps'],
    [false, 'a&b', 'https://play.google.com/store/search?q=a%26b&c=apps'],
    [false, undefined, 'https://play.google.com/'],
  ])('on a television (%s) looks for %j in the store at %s', async (onTV, text, url) => {
    await new HostSystemModule(undefined, onTV).openNativeStoreLink(text);
    expect(openURL).toHaveBeenLastCalledWith(url);
  });

  it('answers the system’s search on televisions only', async () => {
    await expect(new HostSystemModule(undefined, false).sendSearchResult(null, '1')).rejects.toBeUndefined();
  });

  it('tells of the keyboard only when it changes', () => {
    const onKeyboardStateChanged = vi.fn();
    installMw({system: {onKeyboardStateChanged}});
    const addListener = vi.spyOn(Keyboard, 'addListener');
    const module = new HostSystemModule(undefined);
    const show = addListener.mock.calls.find(([event]) => event === 'keyboardDidShow')?.[1];
    const small = {width: 10, height: 5};
    module.setKeyboardState(true, small);
    module.setKeyboardState(true, {...small});
    module.setKeyboardState(true, {width: 10, height: 6});
    expect(module.isKeyboardFocused()).toBe(true);
    module.setKeyboardState(false);
    module.setKeyboardState(false);
    show?.(fake<KeyboardEvent>({endCoordinates: {width: undefined, height: 7}}));
    expect(onKeyboardStateChanged.mock.calls).toEqual([
      [true, small],
      [true, {width: 10, height: 6}],
      [false, undefined],
      [true, {width: 0, height: 7}],
    ]);
  });

  it('counts the inputs that hold the focus, never below none', () => {
    const module = new HostSystemModule(undefined);
    [true, true, false].forEach(focused => module.setInputFocused(focused));
    expect(module.isInputFocused()).toBe(true);
    [false, false].forEach(focused => module.setInputFocused(focused));
    expect(module.isInputFocused()).toBe(false);
    module.setInputFocused(true);
    expect(module.isInputFocused()).toBe(true);
  });
});
