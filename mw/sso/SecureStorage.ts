import {asyncStorage} from '@/foundation/storage';

/** One value under one key of the secure tier, kept in memory once saved. A browser's tabs share the store. */
export class SecureStorage<T> {
  data: T | null = null;

  constructor(readonly tag: string) {}

  save(value: T): Promise<void> {
    this.data = value;
    return asyncStorage.setSecureItem(this.tag, JSON.stringify(value));
  }

  async get(): Promise<T | null> {
    return this.data ?? this.read();
  }

  /** What lies in the store now, maybe another tab's. */
  async read(): Promise<T | null> {
    const text = await asyncStorage.getSecureItem(this.tag);
    return text ? this.parse(text) : null;
  }

  private parse(text: string): T {
    try {
      return JSON.parse(text) as T;
    } catch {
      // The engine's own message would quote the stored secret.
      throw new SyntaxError(`The value stored under ${this.tag} is not valid JSON`);
    }
  }

  /** Removes what was saved here. What another tab has stored since stays. */
  async forget(): Promise<void> {
    const own = this.data;
    this.data = null;
    if (own === null || JSON.stringify(own) !== (await asyncStorage.getSecureItem(this.tag))) return;
    await asyncStorage.removeSecureItem(this.tag);
  }
}
