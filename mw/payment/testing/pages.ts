import {AsyncLocalStorage} from 'node:async_hooks';
import type {KeyValueStore} from '@/platform/keyValueStore/KeyValueStore';

/** What all tabs of one browser share. */
export class Device {
  readonly items = new Map<string, string>();
  private last: Promise<unknown> = Promise.resolve();

  /** The browser's lock goes with the page that held it. */
  alone<T>(page: Page, work: () => Promise<T>): Promise<T> {
    const result = this.last.then(work);
    this.last = Promise.race([result, page.closed]).catch(() => {});
    return result;
  }
}

/** One of many pages in one test process. What runs for it knows it; after it has closed, nothing goes on. */
export class Page {
  private static readonly current = new AsyncLocalStorage<Page>();
  close = () => {};
  isClosed = false;
  readonly closed = new Promise<void>(resolve => {
    this.close = () => {
      this.isClosed = true;
      resolve();
    };
  });

  constructor(readonly device: Device) {}

  static get now(): Page {
    const page = Page.current.getStore();
    if (!page) throw new TypeError('This runs for no page');
    return page;
  }

  run<T>(work: () => T): T {
    return Page.current.run(this, work);
  }

  /** Never, once the page has closed. */
  async answer<T>(result: T | Promise<T>): Promise<T> {
    try {
      return await result;
    } finally {
      if (this.isClosed) await new Promise(() => {});
    }
  }
}

const stored = async <T>(read: (items: Map<string, string>) => T): Promise<T> => {
  const page = Page.now;
  if (page.isClosed) await new Promise(() => {});
  return read(page.device.items);
};

/** In place of the browser's storage. */
export const openKeyValueStore = (name: string): KeyValueStore => {
  const prefix = `${name}:`;
  return {
    getItem: key => stored(items => items.get(prefix + key) ?? null),
    setItem: (key, value) => stored(items => void items.set(prefix + key, value)),
    removeItem: key => stored(items => void items.delete(prefix + key)),
    getAllKeys: () =>
      stored(items =>
        [...items.keys()].filter(key => key.startsWith(prefix)).map(key => key.slice(prefix.length)),
      ),
    multiRemove: keys => stored(items => keys.forEach(key => items.delete(prefix + key))),
  };
};

export const inTurn = <T>(_name: string, work: () => Promise<T>): Promise<T> =>
  Page.now.device.alone(Page.now, work);
