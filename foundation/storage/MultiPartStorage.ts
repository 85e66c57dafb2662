import type {SecureStore} from '@/platform/secureStore';

type PartStore = Pick<SecureStore, 'getItem' | 'setItem' | 'deleteItem'>;
type Parts = {generation: number; count: number};

// What lies under the key of a value in parts; a value of its own that begins like this is stored in parts too.
const mark = '\u0000parts:';
const headOf = ({generation, count}: Parts): string => `${mark}${generation}:${count}`;
const partsOf = (head: string | null): Parts | null => {
  if (!head?.startsWith(mark)) return null;
  const [generation = 0, count = 0] = head.slice(mark.length).split(':').map(Number);
  return {generation, count};
};
const keysOf = (key: string, {generation, count}: Parts): string[] =>
  Array.from({length: count}, (_, index) => `${key}.part${generation}.${index}`);

const encoder = new TextEncoder();

/** Cuts between characters, at most `size` bytes each. */
const cut = (value: string, size: number): string[] => {
  const parts: string[] = [];
  let part = '';
  let length = 0;
  for (const character of value) {
    const bytes = encoder.encode(character).length;
    if (length + bytes > size && part) {
      parts.push(part);
      part = '';
      length = 0;
    }
    part += character;
    length += bytes;
  }
  return [...parts, part];
};

/** Long values in several entries, where the platform limits the size of one. */
export class MultiPartStorage {
  private partSize = 0;
  private last: Promise<unknown> = Promise.resolve();

  public constructor(private readonly store: PartStore) {}

  /** In bytes; 0 for no limit. */
  public initialize(partSize: number): void {
    this.partSize = partSize;
  }

  public getItem(key: string): Promise<string | null> {
    return this.inTurn(async () => {
      const head = await this.store.getItem(key);
      const parts = partsOf(head);
      if (!parts) return head;
      const values = await Promise.all(keysOf(key, parts).map(partKey => this.store.getItem(partKey)));
      return values.includes(null) ? null : values.join('');
    });
  }

  // The old value stays whole until the new one's head replaces it in a single write.
  public setItem(key: string, value: string): Promise<void> {
    return this.inTurn(async () => {
      const old = partsOf(await this.store.getItem(key));
      const fits =
        !value.startsWith(mark) && (this.partSize <= 0 || encoder.encode(value).length <= this.partSize);
      if (fits) {
        await this.store.setItem(key, value);
      } else {
        const values = cut(value, this.partSize > 0 ? this.partSize : Infinity);
        const parts = {generation: old?.generation === 0 ? 1 : 0, count: values.length};
        const keys = keysOf(key, parts);
        await Promise.all(keys.map((partKey, index) => this.store.setItem(partKey, values[index] ?? '')));
        await this.store.setItem(key, headOf(parts));
      }
      if (old) await this.deleteParts(key, old);
    });
  }

  public removeItem(key: string): Promise<void> {
    return this.inTurn(async () => {
      const old = partsOf(await this.store.getItem(key));
      await this.store.deleteItem(key);
      if (old) await this.deleteParts(key, old);
    });
  }

  private async deleteParts(key: string, parts: Parts): Promise<void> {
    await Promise.all(keysOf(key, parts).map(partKey => this.store.deleteItem(partKey)));
  }

  /** One operation at a time: two writers would mix their parts. */
  private inTurn<T>(operation: () => Promise<T>): Promise<T> {
    const run = this.last.then(operation, operation);
    this.last = run.catch(() => {});
    return run;
  }
}
