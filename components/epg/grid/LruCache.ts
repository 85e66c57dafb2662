/** Holds so many values, and lets go of the one that has been used least recently. */
export class LruCache<Value> {
  /** Oldest first. */
  private readonly entries = new Map<string, Value>();

  constructor(private readonly limit: number) {}

  isEmpty(): boolean {
    return this.entries.size === 0;
  }

  /** Does not count as a use. */
  find(key: string): Value | undefined {
    return this.entries.get(key);
  }

  get(key: string): Value | undefined {
    const value = this.find(key);
    if (value !== undefined) this.put(key, value);
    return value;
  }

  /** Answers with the value that had to make room. */
  put(key: string, value: Value): Value | undefined {
    this.entries.delete(key);
    this.entries.set(key, value);
    return this.entries.size > Math.ceil(this.limit) ? this.shift() : undefined;
  }

  /** Takes the oldest out. */
  shift(): Value | undefined {
    const [oldest] = this.entries;
    if (oldest) this.entries.delete(oldest[0]);
    return oldest?.[1];
  }

  /** Newest first. */
  toArray(): Value[] {
    return [...this.entries.values()].reverse();
  }
}
