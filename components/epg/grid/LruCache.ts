/** Holds so many values, and lets go of the one that has been used least recently. */
export class LruCache<Value> {
  /** Oldest first. */
  private readonly entries = new Map<string, Value>();

  constructor(private readonly limit: number) {}

  isEmpty(): boolean {
    return this.entries.size === 0;
  }

  /** Counts as a use. */
  get(key: string): Value | undefined {
    const value = this.entries.get(key);
    if (value !== undefined) this.put(key, value);
    return value;
  }

  put(key: string, value: Value): void {
    this.entries.delete(key);
    this.entries.set(key, value);
    const [oldest] = this.entries.keys();
    if (oldest !== undefined && this.entries.size > this.limit) this.entries.delete(oldest);
  }

  /** Newest first. */
  toArray(): Value[] {
    return [...this.entries.values()].reverse();
  }
}
