/*
 * Follows the state of the host and passes it on, holding back a return to the foreground until an
 * optional step has ended. Both initialize and addEventListener start the one host subscription,
 * and each change goes through onHostChange, which decides whether and when listeners hear of it.
 * currentState gives the announced state, so during that step it still tells the old one.
 */
import {AppState} from 'react-native';
import {EventEmitter} from '@/foundation/events/EventEmitter';
import {Log} from './log';

export enum ZelvoAppStateEventType {
  Change = 'change',
}

type AppStateEvents = {[ZelvoAppStateEventType.Change]: string};
type Host = {
  currentState: string | null;
  addEventListener: (event: 'change', listener: (state: string) => void) => {remove: () => void};
};

/** The application in the foreground ("active") or not, as told after the steps that a return needs. */
export class ApplicationState {
  private readonly events = new EventEmitter<AppStateEvents>();
  private beforeAppActive: (() => Promise<unknown>) | undefined;
  private subscription: {remove: () => void} | undefined;
  private announced: string | undefined;
  private lastChange = 0;

  public constructor(private readonly host: Host = AppState) {}

  public get currentState(): string {
    // Before anything follows the host this reads its live state; afterwards the announced one
    // wins.
    return this.announced ?? this.host.currentState ?? 'active';
  }

  /** `beforeAppActive` runs before the application counts as active again; its failure holds nothing up. */
  public initialize({beforeAppActive}: {beforeAppActive?: () => Promise<unknown>} = {}): void {
    this.beforeAppActive = beforeAppActive;
    this.follow();
  }

  public addEventListener(
    event: ZelvoAppStateEventType,
    listener: (state: string) => void,
  ): {remove: () => void} {
    this.follow();
    this.events.on(event, listener);
    // Takes off this listener only; the subscription to the host stays.
    return {remove: () => this.events.off(event, listener)};
  }

  private follow(): void {
    if (this.subscription) return;
    // Fixes the starting state, so that a first change to the same state is not announced.
    this.announced = this.currentState;
    this.subscription = this.host.addEventListener('change', state => void this.onHostChange(state));
  }

  private async onHostChange(state: string): Promise<void> {
    // Numbers the changes, so that a return can tell whether it is still the newest after its
    // wait. With active as 2 and background as 3, the step of 2 ends, finds 3 and stops.
    const change = ++this.lastChange;
    if (state === 'active' && this.announced !== state && this.beforeAppActive) {
      try {
        await this.beforeAppActive();
      } catch (error) {
        Log.warn('AppState', 'The step before the return to the foreground failed', error);
      }
      // Left, and perhaps entered again, meanwhile.
      if (change !== this.lastChange) return;
    }
    if (this.announced === state) return;
    // Set before notifying, so a listener that reads currentState gets the new state.
    this.announced = state;
    this.events.notify(ZelvoAppStateEventType.Change, state);
  }
}

export const zelvoAppState = new ApplicationState();
