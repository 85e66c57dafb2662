import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {listenToRemoteControl} from '@/platform/remoteControl';
import {
  NativeActionEvent,
  type KeyState,
  type NativeActionPayload,
  type NativeActions,
} from './NativeActions';

type NativeActionEvents = Record<NativeActions | typeof NativeActionEvent, NativeActionPayload>;

/** Sends every action twice: under its own code and under `NativeActionEvent`. */
export class NativeActionSource extends EventEmitter<NativeActionEvents> {
  public constructor(listen: typeof listenToRemoteControl = listenToRemoteControl) {
    super();
    listen(event => this.notifyAction(event));
  }

  public notifyAction(event: NativeActionPayload): void {
    this.notify(event.action, event);
    this.notify(NativeActionEvent, event);
  }
}

const TAG = 'NativeActionEmitter';

/** The one source of remote-control actions; it can be blocked as a whole, and what comes meanwhile is lost. */
export class NativeActionEmitter extends NativeActionSource {
  private static readonly instance = new NativeActionEmitter();
  private blockNativeActions = false;

  public static getInstance(): NativeActionEmitter {
    return NativeActionEmitter.instance;
  }

  /** Sends an action as if it came from the remote control. */
  public pushNativeAction(action: NativeActions, keyState?: KeyState): void {
    this.notifyAction({action, ...(keyState && {keyState})});
  }

  public override notify(event: keyof NativeActionEvents, payload?: NativeActionPayload): void {
    if (this.blockNativeActions) Log.debug(TAG, 'notify: native action blocked', event, payload);
    else super.notify(event, payload);
  }

  public setNativeActionsBlocked(blocked: boolean): void {
    Log.debug(TAG, 'setNativeActionsBlocked', blocked);
    this.blockNativeActions = blocked;
  }
}

export const nativeActionEmitter = NativeActionEmitter.getInstance();
