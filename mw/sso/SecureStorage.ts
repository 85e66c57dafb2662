import {asyncStorage} from '@/foundation/storage';

/** One value under one key of the secure tier, kept in memory once saved. */
export class SecureStorage<T> {
  data: T | null = null;

  constructor(readonly tag: string) {}

  save(value: T): Promise<void> {
    this.data = value;
    return asyncStorage.setSecureItem(this.tag, JSON.stringify(value));
  }

  async get(): Promise<T | null> {
    if (this.data !== null) return this.data;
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

  clearVolatile(): void {
    this.data = null;
  }
}
