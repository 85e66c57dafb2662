import {BackHandler} from 'react-native';
import {Log} from '@/foundation/core/log';
import {isAndroidMobile, isApplicationExitConfirmationRequired} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {closeApplication} from './closeApplication';
import {nativeActionEmitter, type NativeActionSource} from './NativeActionEmitter';
import {KeyState, NativeActions, type NativeActionPayload} from './NativeActions';

const TAG = 'ZelvoBackHandler';

/** Answers true when it has taken the key; some hosts tell which half of the press it is. */
export type BackPressHandler = (event?: {keyState?: KeyState}) => boolean | null | undefined;

export type BackPressService = {
  /** An urgent handler is asked before all others, also those that come later. */
  addEventListener: (
    event: 'hardwareBackPress',
    handler: BackPressHandler,
    isUrgent?: boolean,
  ) => {remove: () => void};
  exitApp: () => void;
};

/** Offers the Back key to its handlers, newest first; when none takes it, the application closes. */
export class BackHandlersStack implements BackPressService {
  private readonly handlers: BackPressHandler[] = [];
  private readonly urgent: BackPressHandler[] = [];

  public constructor(
    actions: NativeActionSource,
    private readonly exitConfirmationRequired = isApplicationExitConfirmationRequired,
  ) {
    actions.on(NativeActions.Back, event => this.onBack(event));
  }

  public addEventListener(
    _event: 'hardwareBackPress',
    handler: BackPressHandler,
    isUrgent = false,
  ): {remove: () => void} {
    const handlers = isUrgent ? this.urgent : this.handlers;
    if (!handlers.includes(handler)) handlers.push(handler);
    return {
      remove: () => {
        const index = handlers.indexOf(handler);
        if (index >= 0) handlers.splice(index, 1);
      },
    };
  }

  public exitApp(): void {
    if (this.exitConfirmationRequired) {
      Log.error(TAG, 'The application will not close. Please use confirmation popup.');
    } else if (mw.configuration.isLauncher) {
      Log.info(TAG, 'On the launcher, the app will not close.');
    } else {
      closeApplication();
    }
  }

  private onBack(event: NativeActionPayload | undefined): void {
    if (!event) {
      Log.error(TAG, 'Received event which is undefined');
      return;
    }
    if (event.keyState !== undefined && event.keyState !== KeyState.KeyUp) return;
    Log.debug(TAG, 'backAction');
    for (const handler of [...this.handlers, ...this.urgent].reverse()) {
      Log.debug(TAG, 'loop on back subscriptions');
      if (handler() === true) {
        Log.debug(TAG, 'back executed');
        return;
      }
    }
    Log.info(TAG, 'Back was not handled by any component');
    this.exitApp();
  }
}

/** On Android phones and tablets the system's own back button decides. */
export const ZelvoBackHandler: BackPressService = isAndroidMobile
  ? {
      addEventListener: (event, handler) => BackHandler.addEventListener(event, () => handler()),
      exitApp: () => BackHandler.exitApp(),
    }
  : new BackHandlersStack(nativeActionEmitter);
