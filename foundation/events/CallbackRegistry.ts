/**
 * Keeps callbacks in nested maps, by event and then by the callback itself, and makes runners that
 * call them with a payload. A second registration of the same callback is refused and leaves its
 * `once` mark as it was. A runner looks the event up when it is called, so it also sees later
 * registrations.
 */
type Callback<Payload> = (payload: Payload) => void;

/** Callbacks by event, in order of registration; those marked "once" leave before their first run. */
export class CallbackRegistry<Event = PropertyKey, Payload = never> {
  private readonly callbacks = new Map<Event, Map<Callback<Payload>, {once: boolean}>>();

  public get size(): number {
    return this.callbacks.size;
  }

  public has(event: Event, callback?: Callback<Payload>): boolean {
    const registered = this.callbacks.get(event);
    return registered !== undefined && (callback === undefined || registered.has(callback));
  }

  public set(event: Event, callback: Callback<Payload>, once = false): boolean {
    const registered = this.callbacks.get(event);
    if (registered?.has(callback)) return false;
    if (registered) registered.set(callback, {once});
    else this.callbacks.set(event, new Map([[callback, {once}]]));
    return true;
  }

  public delete(event: Event, callback: Callback<Payload>): boolean {
    const registered = this.callbacks.get(event);
    if (!registered?.delete(callback)) return false;
    // An event without callbacks must not stay behind, since `size` and `has` count its mere
    // presence.
    if (registered.size === 0) this.callbacks.delete(event);
    return true;
  }

  public clear(): void {
    this.callbacks.clear();
  }

  /** Runs the callbacks registered at that moment; one removed meanwhile by an earlier one is left out. */
  public getCallbacksRunner(event: Event): (payload: Payload) => void {
    return payload => {
      const registered = this.callbacks.get(event);
      if (!registered) return;
      // The copy keeps a callback added during the run, even a one-time one that registers itself
      // again, waiting for the next run.
      for (const callback of Array.from(registered.keys())) {
        const registration = this.callbacks.get(event)?.get(callback);
        if (!registration) continue;
        if (registration.once) this.delete(event, callback);
        callback(payload);
      }
    };
  }
}
