import {Keyboard, Linking} from 'react-native';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {SystemHost} from '@/platform/system';
import type {CatalogSearchAnswer} from './systemSearchResult';

export type KeyboardSize = {width: number; height: number};

type RefusedOperations = Omit<SystemHost, 'openNativeApplicationLink' | 'sendSearchResult'> & {
  openNativeStoreLink(searchText?: string): Promise<void>;
  openExternalLink(link: string): Promise<void>;
  platformBack(): Promise<void>;
  sendSearchResult(answer: CatalogSearchAnswer | null, requestId: string): Promise<void>;
};

const refusedOperations: readonly (keyof RefusedOperations)[] = [
  'getSerial',
  'getSerialNumber',
  'isLauncher',
  'isDVBCapable',
  'getNativeApplications',
  'openNativeApplication',
  'openNativeStoreLink',
  'openSystemSettings',
  'startSearchAssistant',
  'getNativeNotifications',
  'dismissNativeNotification',
  'invokeNativeNotificationsAction',
  'closeApp',
  'platformBack',
  'sendSearchResult',
  'getIFAParameters',
  'getStartScreenId',
  'checkFirstBoot',
  'setScreenReaderState',
  'openExternalLink',
];

const refuse = (operation: string) => (): Promise<never> =>
  Promise.reject(new Error(ErrorType.NotSupported, `${operation} is not supported on this device`));

class Refusing {}
Object.assign(Refusing.prototype, Object.fromEntries(refusedOperations.map(name => [name, refuse(name)])));

/** What every device can do by itself; all that needs a host is refused. */
export class NativeSystemModuleImpl extends (Refusing as new () => RefusedOperations) {
  private keyboardState: {shown: boolean; size?: KeyboardSize | undefined} = {shown: false};
  private inputsFocused = 0;

  public constructor() {
    super();
    Keyboard.addListener('keyboardDidShow', event => {
      // Not every host reports the whole frame.
      const frame: Partial<KeyboardSize> | undefined = event.endCoordinates;
      this.setKeyboardState(true, {width: frame?.width ?? 0, height: frame?.height ?? 0});
    });
    Keyboard.addListener('keyboardDidHide', () => this.setKeyboardState(false));
  }

  public setKeyboardState(shown: boolean, size?: KeyboardSize): void {
    const {shown: wasShown, size: oldSize} = this.keyboardState;
    if (shown === wasShown && size?.width === oldSize?.width && size?.height === oldSize?.height) return;
    this.keyboardState = {shown, size};
    mw.system.onKeyboardStateChanged(shown, size);
  }

  public isKeyboardFocused(): boolean {
    return this.keyboardState.shown;
  }

  /** Counts the text inputs that hold the focus. */
  public setInputFocused(focused: boolean): void {
    this.inputsFocused = Math.max(0, this.inputsFocused + (focused ? 1 : -1));
  }

  public isInputFocused(): boolean {
    return this.inputsFocused > 0;
  }

  public async openNativeApplicationLink(url: string): Promise<void> {
    await Linking.openURL(url);
  }

  public canOpenNativeApplicationLink(url: string): Promise<boolean> {
    return Linking.canOpenURL(url);
  }

  public async getOsSdkTitles(_query: unknown): Promise<TitleObject[]> {
    return [];
  }
}
