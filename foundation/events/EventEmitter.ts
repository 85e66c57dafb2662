import {CallbackRegistry} from './CallbackRegistry';

export type AnyEvents = Record<string | number, never>;

export type EventEmitterCallbacks = {
  /** Runs whenever the number of event names with listeners becomes 1, also from above: start if stopped. */
  onAnyListeners?: () => void;
  onNoListeners?: () => void;
};

/**
 * Listeners by event name. `Events` may map each name to its payload:
 * `class Clock extends EventEmitter<{[ClockEvent.Tick]: Date}>`.
 */
export class EventEmitter<Events extends object = AnyEvents> {
  /** Never set: from it the compiler reads the payloads of any emitter. */
  protected readonly payloads?: Events;
  private readonly callbacks = new CallbackRegistry();
  private readonly onceCallbacks = new CallbackRegistry();
  private listenersCount = 0;
  private readonly onAnyListeners: (() => void) | undefined;
  private readonly onNoListeners: (() => void) | undefined;

  public constructor({onAnyListeners, onNoListeners}: EventEmitterCallbacks = {}) {
    this.onAnyListeners = onAnyListeners;
    this.onNoListeners = onNoListeners;
  }

  public on<Event extends keyof Events>(event: Event, callback: (payload: Events[Event]) => void): void {
    this.callbacks.set(event, callback);
    this.updateListenersCount();
  }

  public once<Event extends keyof Events>(event: Event, callback: (payload: Events[Event]) => void): void {
    this.onceCallbacks.set(event, callback, true);
    this.updateListenersCount();
  }

  public off<Event extends keyof Events>(event: Event, callback: (payload: Events[Event]) => void): void {
    this.callbacks.delete(event, callback);
    this.onceCallbacks.delete(event, callback);
    this.updateListenersCount();
  }

  public clear(): void {
    this.callbacks.clear();
    this.onceCallbacks.clear();
    this.updateListenersCount();
  }

  public hasListeners(event: keyof Events): boolean {
    return this.callbacks.has(event) || this.onceCallbacks.has(event);
  }

  /** Synchronous; the first listener that throws ends the notification and its failure reaches the caller. */
  public notify(event: keyof Events, payload?: unknown): void {
    this.callbacks.getCallbacksRunner(event)(payload as never);
    this.onceCallbacks.getCallbacksRunner(event)(payload as never);
    this.updateListenersCount();
  }

  private updateListenersCount(): void {
    const count = this.callbacks.size + this.onceCallbacks.size;
    if (count === this.listenersCount) return;
    this.listenersCount = count;
    if (count === 0) this.onNoListeners?.();
    else if (count === 1) this.onAnyListeners?.();
  }
}
