type Event = {at: number; order: number; run: () => void};

/** Time runs only from one event to the next, so a month takes no longer than what happens in it. */
export class Clock {
  now = Date.UTC(2026, 0, 15, 18);
  private events = new Map<number, Event>();
  private order = 0;

  after(delay: number, run: () => void): number {
    const order = ++this.order;
    this.events.set(order, {at: this.now + Math.max(0, delay), order, run});
    return order;
  }

  cancel(order: number): void {
    this.events.delete(order);
  }

  /** What falls due meanwhile comes all at once at the end. */
  sleep(duration: number): void {
    this.now += duration;
  }

  async run(duration: number): Promise<void> {
    const end = this.now + duration;
    await new Promise(setImmediate);
    for (;;) {
      let next: Event | undefined;
      for (const event of this.events.values()) if (!next || event.at < next.at) next = event;
      if (!next || next.at > end) break;
      this.events.delete(next.order);
      this.now = Math.max(this.now, next.at);
      next.run();
      await new Promise(setImmediate);
    }
    this.now = Math.max(this.now, end);
  }
}
