import type {Locator, Page} from 'playwright';
import type {MW} from '@/mw/mw';
import type {Device} from './devices';

declare global {
  /** Shown by the application when its address asks for it. */
  var mw: MW;
  var seen: string[];
}

interface LoggedRequest {
  method: string;
  address: string;
  body: string;
}

/** One browser with the application open, at an operator of its own. */
export class Visit {
  readonly uncaught: string[] = [];

  constructor(
    readonly page: Page,
    readonly url: string,
    readonly device: Device,
  ) {
    page.on('pageerror', error => this.uncaught.push(error.stack || error.message));
  }

  /** The first time, or again as after closing the page. */
  async enter(link = ''): Promise<void> {
    await this.page.goto('about:blank');
    await this.page.goto(`${this.url}/#${link}${link.includes('?') ? '&' : '?'}EXPOSE_MIDDLEWARE=true`);
  }

  at = (testID: string): Locator => this.page.getByTestId(testID);

  /** Keys by their browser names: "ArrowDown", "Enter", "Backspace". */
  async press(...keys: string[]): Promise<void> {
    for (const key of keys) await this.page.keyboard.press(key);
  }

  /** The test id of the focused element, or of the nearest one around it that has one. */
  focused = (): Promise<string | undefined> =>
    this.page.evaluate(
      () => document.activeElement?.closest('[data-testid]')?.getAttribute('data-testid') ?? undefined,
    );

  /** The step that the first page shows. */
  step = (name: string): Promise<void> => this.at(name).waitFor({timeout: 15_000});

  async signIn(username: string, password: string): Promise<void> {
    await this.at('username').fill(username);
    await this.at('password').fill(password);
    await this.at('sign-in').click();
  }

  async signInAsAnna(): Promise<void> {
    await this.step('signIn');
    await this.signIn('anna@kavrin.example', 'sunflower');
    await this.step('profiles');
    await this.at('Anna').click();
    await this.step('ready');
  }

  /** The page itself still loads, as it does from a television's own memory. */
  async cutNetwork(): Promise<void> {
    const isPage = (address: URL) => /\/(assets\/.*|[^/]*\.html|)$/.test(address.pathname);
    await this.page.route(
      address => !isPage(address),
      route => route.abort('internetdisconnected'),
    );
    await this.page.addInitScript(() => {
      if (sessionStorage.getItem('offline') === null) return;
      Object.defineProperty(navigator, 'onLine', {get: () => false});
    });
    await this.page.evaluate(() => sessionStorage.setItem('offline', ''));
  }

  async restoreNetwork(): Promise<void> {
    await this.page.unrouteAll();
    await this.page.evaluate(() => sessionStorage.removeItem('offline'));
  }

  async control<T>(method: string, path: string, body?: unknown): Promise<T> {
    const response = await fetch(`${this.url}/control/${path}`, {
      method,
      headers: {'Content-Type': 'application/json'},
      ...(body === undefined ? {} : {body: JSON.stringify(body)}),
    });
    if (!response.ok) throw new TypeError(`${path}: ${response.status}`);
    return response.json();
  }

  requests = (path: string) => this.control<LoggedRequest[]>('GET', `requests?path=${path}`);

  /** Keeps the names of all events of the middleware from now on. */
  watchEvents = (): Promise<void> =>
    this.page.evaluate(() => {
      globalThis.seen = [];
      for (const emitter of [mw, mw.bo, mw.customer, mw.subscriptions, mw.userAgreement]) {
        const notify = emitter.notify.bind(emitter) as (...parameters: unknown[]) => void;
        Object.assign(emitter, {
          notify: (...parameters: unknown[]) => {
            globalThis.seen.push(String(parameters[0]));
            notify(...parameters);
          },
        });
      }
    });

  seenEvents = (): Promise<string[]> => this.page.evaluate(() => globalThis.seen);

  isPlaying = (): Promise<boolean> =>
    this.page.evaluate(() => {
      const video = document.querySelector('video');
      return video !== null && !video.paused && video.readyState > 0;
    });

  /** Resolves once that many further frames of the picture have been shown. */
  frames = (count: number): Promise<void> =>
    this.page.evaluate(async wanted => {
      const patience = Date.now() + 10_000;
      const shown = () => document.querySelector('video')?.getVideoPlaybackQuality().totalVideoFrames ?? 0;
      const before = shown();
      while (shown() < before + wanted) {
        if (Date.now() > patience) throw new TypeError(`only ${shown() - before} frames`);
        await new Promise(resolve => setTimeout(resolve, 50));
      }
    }, count);
}
