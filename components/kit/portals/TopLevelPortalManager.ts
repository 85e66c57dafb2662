import {EventEmitter} from '@/foundation/events';

/** Where the main player's view is outside of the screens; also the names of the outlets there. */
export enum TopLevelPortalType {
  Fullscreen = 'FULLSCREEN',
  /** A small window over the screens. */
  Floating = 'FLOATING',
  None = 'NONE',
}

export enum TopLevelPortalEvent {
  /** Before the change. */
  Set = 'Set',
  Change = 'Change',
}

export interface TopLevelPortal {
  type: TopLevelPortalType;
  /** Of the floating window, like `onClose`. */
  onTap?: (() => void) | undefined;
  onClose?: (() => void) | undefined;
}

interface Events {
  [TopLevelPortalEvent.Set]: TopLevelPortal;
  [TopLevelPortalEvent.Change]: TopLevelPortalType;
}

/** Says where the main player's view is shown; every call is told, also one that changes nothing. */
export class TopLevelPortalManager extends EventEmitter<Events> {
  private static readonly instance = new TopLevelPortalManager();

  private currentPortal = TopLevelPortalType.None;

  static getInstance = (): TopLevelPortalManager => TopLevelPortalManager.instance;

  getCurrentPortal(): TopLevelPortalType {
    return this.currentPortal;
  }

  setCurrentPortal(portal: TopLevelPortal): void {
    this.notify(TopLevelPortalEvent.Set, portal);
    this.currentPortal = portal.type;
    this.notify(TopLevelPortalEvent.Change, portal.type);
  }

  displayFloatingPortal(onTap?: () => void, onClose?: () => void): void {
    this.setCurrentPortal({type: TopLevelPortalType.Floating, onTap, onClose});
  }

  displayFullscreenPortal(): void {
    this.setCurrentPortal({type: TopLevelPortalType.Fullscreen});
  }

  hideTopLevelPortal(): void {
    this.setCurrentPortal({type: TopLevelPortalType.None});
  }
}
