import {asyncStorage} from './AsyncStorage';

/** One JSON value under one key of the volatile tier. */
export class Storage<T = unknown> {
  private value: T | null = null;

  public constructor(private readonly tag: string) {}

  public async save(value: T): Promise<void> {
    this.value = value;
    await asyncStorage.setVolatileItem(this.tag, JSON.stringify(value));
  }

  /** Rejects when the stored text is not JSON. */
  public async get(): Promise<T | null> {
    if (this.value !== null) return this.value;
    const text = await asyncStorage.getVolatileItem(this.tag);
    return text && JSON.parse(text);
  }
}
