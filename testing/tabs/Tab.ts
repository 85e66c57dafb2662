import {createContext} from 'node:vm';
import type {Browser, Exchange, Lock} from './Browser';
import type {TabApplication} from './tabScript';

const channelDelay = 2;

/** Milliseconds; LATENCY=200 puts the servers far away, and their answers into any order. */
const longestWay = Number(process.env['LATENCY'] ?? 20);

/** Enough of an answer for `httpFetch`, without the streams of Node, which keep a time of their own. */
class Answer {
  readonly headers: Headers;
  readonly body = null;

  constructor(
    readonly status: number,
    private readonly content: string,
    type: string,
  ) {
    this.headers = new Headers({'Content-Type': type});
  }

  get ok(): boolean {
    return this.status >= 200 && this.status < 300;
  }

  text = async () => this.content;
  json = async () => JSON.parse(this.content);
  clone = () => this;
}

type Task = () => Promise<unknown>;

const never = () => new Promise<never>(() => {});

/** One page, from its load to its end: afterwards nothing of it runs any more. */
export class Tab {
  isOpen = true;
  app: TabApplication | undefined;
  private missed: (() => void)[] | undefined;
  private readonly listeners = new Set<(event: {data: unknown}) => void>();

  constructor(private readonly browser: Browser) {
    const context = createContext(this.createGlobals());
    browser.script.runInContext(context);
    void (context as {start: () => Promise<TabApplication>}).start().then(app => {
      this.app = app;
    });
  }

  close(): void {
    this.isOpen = false;
    this.browser.tabs.delete(this);
    for (const [name, queue] of this.browser.locks) {
      const wasFirst = queue[0]?.owner === this;
      const left = queue.filter(({owner}) => owner !== this);
      this.browser.locks.set(name, left);
      if (wasFirst) left[0]?.run();
    }
  }

  get isAsleep(): boolean {
    return this.missed !== undefined;
  }

  /** As browsers do with pages that nobody looks at, also in the middle of something. */
  freeze(): void {
    this.missed ??= [];
  }

  wake(): void {
    const {missed = []} = this;
    this.missed = undefined;
    for (const run of missed) this.after(0, run);
  }

  private after(delay: number, run: () => void): number {
    return this.browser.clock.after(delay, () => {
      if (this.missed) this.missed.push(run);
      else if (this.isOpen) run();
    });
  }

  private pass<T>(from: number, to: number, step: () => T): Promise<T> {
    const {random} = this.browser;
    return new Promise((resolve, reject) => {
      this.after(from + random() * (to - from), () => {
        try {
          resolve(step());
        } catch (error) {
          reject(error);
        }
      });
    });
  }

  private createGlobals(): object {
    const {browser} = this;
    const {address, clock, random, secrets, settings} = browser;
    const use = <T>(key: string, step: () => T) =>
      this.pass(1, 3, () => {
        if (key.endsWith('-LoginInfo') && browser.storeFailures > 0) {
          browser.storeFailures--;
          throw new TypeError('The disk is busy');
        }
        return step();
      });
    class VirtualDate extends Date {
      constructor(...given: []) {
        if (given.length) super(...given);
        else super(clock.now);
      }
      static override now = () => clock.now;
    }
    const {listeners} = this;
    const soon = (run: () => void) => this.after(1, run);
    const tellOthers = (data: unknown) => {
      for (const other of browser.tabs) {
        if (other !== this) other.after(channelDelay, () => other.listeners.forEach(hear => hear({data})));
      }
    };
    const refuse = () => {
      throw new DOMException('The operation is insecure.', 'SecurityError');
    };
    const store = {
      getItem: (key: string) => use(key, () => secrets.get(key) ?? null),
      setItem: (key: string, value: string) => use(key, () => void secrets.set(key, value)),
      deleteItem: (key: string) => use(key, () => void secrets.delete(key)),
      getAllItems: () => use('', () => [[...secrets.keys()].map(key => ({key}))]),
    };
    const globals: Record<string, unknown> = {
      Date: VirtualDate,
      Math: Object.create(Math, {random: {value: random}}),
      console: browser.console,
      performance: {now: () => clock.now, mark() {}, measure() {}},
      setTimeout: (run: (...given: unknown[]) => void, delay = 0, ...given: unknown[]) =>
        this.after(delay, () => run(...given)),
      clearTimeout: (id: number) => clock.cancel(id),
      setInterval: (run: () => void, delay = 0) => {
        const timer = {id: 0};
        const next = () => {
          timer.id = this.after(Math.max(1, delay), () => {
            next();
            run();
          });
        };
        next();
        return timer;
      },
      clearInterval: (timer?: {id: number}) => timer && clock.cancel(timer.id),
      // Nothing is drawn, and pictures are there at once.
      requestAnimationFrame: () => 0,
      cancelAnimationFrame() {},
      Image: class {
        naturalWidth = 1;
        naturalHeight = 1;
        onload = () => {};
        set src(_address: string) {
          soon(() => this.onload());
        }
      },
      queueMicrotask,
      fetch: this.fetch,
      openSharedStore: () =>
        this.pass(1, 3, () => {
          if (browser.isForgetful) refuse();
          if (browser.openingFailures > 0) {
            browser.openingFailures--;
            throw new DOMException('Internal error opening backing store', 'UnknownError');
          }
          return store;
        }),
      WebSocket: class {
        send() {}
        close() {}
      },
      BroadcastChannel: class {
        postMessage = tellOthers;
        addEventListener = (_type: string, listener: (event: {data: unknown}) => void) =>
          listeners.add(listener);
        removeEventListener = (_type: string, listener: (event: {data: unknown}) => void) =>
          listeners.delete(listener);
      },
      navigator: {
        onLine: true,
        userAgent: 'Mozilla/5.0 Chrome/120',
        languages: ['en'],
        language: 'en',
        locks: {request: this.lock, query: async () => (browser.isForgetful ? refuse() : {held: []})},
      },
      location: {
        href: `${address}/`,
        hash: '',
        search: '',
        pathname: '/',
        origin: address,
        hostname: 'operator',
      },
      addEventListener() {},
      removeEventListener() {},
      AbortController,
      AbortSignal,
      Headers,
      URL,
      URLSearchParams,
      TextEncoder,
      TextDecoder,
      WritableStream,
      Event,
      EventTarget,
      FormData,
      Blob,
      crypto,
      btoa,
      atob,
      structuredClone,
    };
    const localStorage = {
      get length() {
        return settings.size;
      },
      key: (index: number) => [...settings.keys()][index] ?? null,
      getItem: (key: string) => settings.get(key) ?? null,
      setItem: (key: string, value: string) => void settings.set(key, value),
      removeItem: (key: string) => void settings.delete(key),
    };
    Object.defineProperty(globals, 'localStorage', {
      get: () => (browser.isForgetful ? refuse() : localStorage),
    });
    globals.window = globals;
    globals.self = globals;
    return globals;
  }

  private readonly lock = async (
    name: string,
    given: {signal: AbortSignal} | Task,
    task = typeof given === 'function' ? given : never,
  ): Promise<unknown> => {
    const {locks, isForgetful} = this.browser;
    if (isForgetful) throw new DOMException('The request was denied.', 'SecurityError');
    const queue = locks.get(name) ?? [];
    locks.set(name, queue);
    return new Promise((resolve, reject) => {
      const leave = () => {
        const rest = (locks.get(name) ?? []).filter(other => other !== entry);
        locks.set(name, rest);
        return rest;
      };
      const entry: Lock = {
        owner: this,
        run: () => {
          hasBegun = true;
          void task()
            .then(resolve, reject)
            .finally(() => this.isOpen && leave()[0]?.run());
        },
      };
      let hasBegun = false;
      if (typeof given !== 'function') {
        given.signal.addEventListener('abort', () => {
          if (hasBegun) return;
          leave();
          reject(given.signal.reason);
        });
      }
      (locks.get(name) ?? queue).push(entry);
      if (queue[0] === entry) entry.run();
    });
  };

  private readonly fetch = async (target: string, init: RequestInit = {}): Promise<Answer> => {
    const {browser} = this;
    const {pathname, search, origin} = new URL(target, browser.address);
    const path = pathname + search;
    const headers = Object.fromEntries(new Headers(init.headers));
    const body = typeof init.body === 'string' ? init.body : '';
    const fate = browser.judge(pathname, body);
    const way = () => 3 + browser.random() * longestWay;
    const {sleeps} = browser;
    const assertConnection = () => {
      if (sleeps !== browser.sleeps) throw new TypeError('The connection is broken');
    };
    // The request reaches the operator also when the tab is closed meanwhile.
    await new Promise<void>(resolve => void browser.clock.after(way() + (fate.delay ?? 0) / 2, resolve));
    assertConnection();
    if (fate.way === 'silent') return never();
    if (fate.way === 'cut') throw new TypeError('Failed to fetch');
    const real =
      fate.status === undefined
        ? await browser.answer(init.method ?? 'GET', path, headers, body)
        : {
            status: fate.status,
            body: fate.body ?? '{}',
            type: fate.body?.startsWith('<') ? 'text/html' : 'application/json',
          };
    const exchange: Exchange = {
      tab: this,
      path: origin === browser.address ? pathname : target,
      sent: body,
      headers,
      status: real.status,
      body: real.body,
    };
    browser.onRequest(exchange);
    if (fate.isLost) return never();
    await new Promise<void>(resolve => void this.after(way() + (fate.delay ?? 0) / 2, resolve));
    assertConnection();
    browser.onAnswer(exchange);
    return new Answer(real.status, real.body, real.type);
  };
}
