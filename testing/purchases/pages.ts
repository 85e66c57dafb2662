import {AsyncLocalStorage} from 'node:async_hooks';
import type {KeyValueStore} from '@/platform/keyValueStore/KeyValueStore';

/** What all tabs of one browser share. */
export class Device {
  readonly items = new Map<string, string>();
  /** Its disk takes nothing more. */
  isFull = false;
  /** A page has closed and taken with it what the disk had refused. */
  hasForgotten = false;
  private offlineUntil = 0;
  private last: Promise<unknown> = Promise.resolve();
  private breakConnection = () => {};
  private broken = this.connect();

  /** The browser's lock goes with the page that held it. */
  alone<T>(page: Page, work: () => Promise<T>): Promise<T> {
    const result = this.last.then(work);
    this.last = Promise.race([result, page.closed]).catch(() => {});
    return result;
  }

  get isOffline(): boolean {
    return Date.now() < this.offlineUntil;
  }

  private connect(): Promise<never> {
    const broken = new Promise<never>((_, reject) => {
      this.breakConnection = () => reject(new TypeError('The connection is gone'));
    });
    broken.catch(() => {});
    return broken;
  }

  disconnect(ms: number): void {
    this.offlineUntil = Date.now() + ms;
    this.breakConnection();
    this.broken = this.connect();
  }

  /** What is on its way when the connection breaks is done all the same. */
  reach<T>(ask: () => Promise<T>): Promise<T> {
    return this.isOffline ? Promise.reject(new TypeError('offline')) : Promise.race([ask(), this.broken]);
  }
}

/** One of many pages in one test process. What runs for it knows it; after it has closed, nothing goes on. */
export class Page {
  private static readonly current = new AsyncLocalStorage<Page>();
  close = () => {};
  isClosed = false;
  /** When the application is there, and knows how he can pay. */
  started: Promise<void> = Promise.resolve();
  readonly memory = new Map<string, string>();
  readonly refusedByDisk = new Set<string>();
  readonly closed = new Promise<void>(resolve => {
    this.close = () => {
      this.isClosed = true;
      this.device.hasForgotten ||= [...this.refusedByDisk].some(key => this.memory.has(key));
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

const stored = async <T>(read: (items: Map<string, string>, page: Page) => T): Promise<T> => {
  const page = Page.now;
  if (page.isClosed) await new Promise(() => {});
  return read(page.device.items, page);
};

/** In place of the browser's storage. */
export const openKeyValueStore = (name: string): KeyValueStore => {
  const prefix = `${name}:`;
  return {
    getItem: key => stored(items => items.get(prefix + key) ?? null),
    setItem: (key, value) =>
      stored((items, {device, refusedByDisk}) => {
        if (device.isFull) {
          refusedByDisk.add(key);
          throw new TypeError('The disk is full');
        }
        items.set(prefix + key, value);
      }),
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

/** In place of the one of a whole process. */
export const pageMemory = new Proxy(new Map<string, string>(), {
  get(_, name: keyof Map<string, string>) {
    const {memory} = Page.now;
    const member = memory[name];
    return typeof member === 'function' ? member.bind(memory) : member;
  },
});
