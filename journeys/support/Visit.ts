import type {Locator, Page} from 'playwright';
import type {AppState} from '@/components/app/AppState';
import type {MW} from '@/mw/mw';
import type {Device} from './devices';

declare global {
  /** Shown by the application when its address asks for it. */
  var mw: MW;
  var followLink: (link: string) => void;
  var seen: string[];
}

interface LoggedRequest {
  method: string;
  address: string;
  body: string;
}

/** The driver's keyboard has none of these. */
const remoteOnlyKeys = ['ChannelUp', 'ChannelDown', 'Guide', 'Info', 'MediaRecord'];

const pressInPage = (key: string) => {
  for (const type of ['keydown', 'keyup']) {
    (document.activeElement ?? document.body).dispatchEvent(
      new KeyboardEvent(type, {key, bubbles: true, cancelable: true}),
    );
  }
};

/** One browser with the application open, at an operator of its own. */
export class Visit {
  readonly uncaught: string[] = [];

  constructor(
    readonly page: Page,
    readonly url: string,
    readonly device: Device,
  ) {
    page.on('pageerror', error => {
      const story = error.stack || error.message;
      // Firefox also reports a font that did not come.
      if (!story.startsWith('downloadable font')) this.uncaught.push(story);
    });
  }

  /** The first time, or again as after closing the page. */
  async enter(link = ''): Promise<void> {
    await this.page.goto('about:blank');
    await this.page.goto(`${this.url}/#${link}${link.includes('?') ? '&' : '?'}EXPOSE_MIDDLEWARE=true`);
  }

  at = (testID: string): Locator => this.page.getByTestId(testID);

  /** Keys by their browser names: "ArrowDown", "Enter", "Backspace". */
  async press(...keys: string[]): Promise<void> {
    for (const key of keys) {
      if (!remoteOnlyKeys.includes(key)) await this.page.keyboard.press(key);
      else await this.page.evaluate(pressInPage, key);
    }
  }

  /** Key by key, in place of what the field holds: the driver's `fill` brings no text into Firefox. */
  async write(field: Locator, text: string): Promise<void> {
    await field.selectText();
    await field.pressSequentially(text);
  }

  /** The test id of the focused element, or of the nearest one around it that has one. */
  focused = (): Promise<string | undefined> =>
    this.page.evaluate(
      () => document.activeElement?.closest('[data-testid]')?.getAttribute('data-testid') ?? undefined,
    );

  /** Waits for a state of the application; what the state shows may still be on its way. */
  reach = (state: `${AppState}`): Promise<void> => this.at(`app_${state}`).waitFor({timeout: 30_000});

  /** Only what can be seen: covered screens and other tabs stay in the page. */
  shown = (testID: string): Locator => this.at(testID).filter({visible: true});

  /** As the device's user does it: by a tap, a click, or OK with the focus on it. */
  async activate(control: Locator): Promise<void> {
    if (this.device === 'phone' || this.device === 'tablet') return control.tap();
    if (this.device === 'desktop') return control.click();
    await control.waitFor();
    // In one step: what is still loading may claim the focus before a key from outside arrives.
    return control.evaluate(async element => {
      const focusable = element.querySelector('[tabindex]') ?? element.closest('[tabindex]');
      const target = element.hasAttribute('tabindex') ? element : focusable;
      if (!(target instanceof HTMLElement)) return;
      target.focus();
      for (const type of ['keydown', 'keyup']) {
        await new Promise(resolve => setTimeout(resolve));
        document.activeElement?.dispatchEvent(
          new KeyboardEvent(type, {key: 'Enter', bubbles: true, cancelable: true}),
        );
      }
    });
  }

  /** From the welcome page, where there is one, to the form. */
  async openSignInForm(): Promise<void> {
    await this.shown('screen_credentials')
      .or(this.shown('screen_welcome'))
      .first()
      .waitFor({timeout: 30_000});
    if (await this.shown('screen_welcome').isVisible())
      await this.activate(this.shown('button_sign_in').first());
    await this.shown('screen_credentials').waitFor();
  }

  /** Fills in the form and sends it; what follows is the caller's to wait for. */
  async signIn(username: string, password: string): Promise<void> {
    await this.openSignInForm();
    for (const [field, text] of [
      ['input_username', username],
      ['input_password', password],
    ] as const) {
      if (this.device === 'television') await this.activate(this.shown(field));
      await this.write(this.shown(field).locator('input'), text);
    }
    await this.activate(this.shown('button_sign_in'));
  }

  /** In the selector that is open. */
  async chooseProfile(name: string, pin?: string): Promise<void> {
    const selector = this.at('modal_profile_select');
    const profile = selector.getByTestId(new RegExp(`^button_${name.toLowerCase()}`));
    await profile.waitFor({timeout: 30_000});
    if (this.device === 'television') {
      // The focus stays in the middle and the row moves under it.
      const middle = (this.page.viewportSize()?.width ?? 0) / 2;
      await selector.locator(':focus').waitFor({state: 'attached'});
      const box = await profile.boundingBox();
      const steps = box ? Math.round((box.x + box.width / 2 - middle) / box.width) : 0;
      await this.press(
        ...Array.from({length: Math.abs(steps)}, () => (steps > 0 ? 'ArrowRight' : 'ArrowLeft')),
      );
      await this.press('Enter');
    } else await this.activate(profile);
    if (pin) await this.enterPin(pin);
  }

  async enterPin(pin: string): Promise<void> {
    for (const key of [...pin.split(''), 'icon_arrow_right'])
      await this.activate(this.at('modal_pinpad').getByTestId(`button_${key}`));
  }

  /** Ends on the home screen. */
  async signInAsAnna(profile = 'Anna', pin?: string): Promise<void> {
    await this.signIn('anna@kavrin.example', 'sunflower');
    await this.chooseProfile(profile, pin);
    await this.shown('screen_home').waitFor({timeout: 30_000});
  }

  async browseAsGuest(): Promise<void> {
    await this.openSignInForm();
    await this.activate(this.shown('button_browse_without_account'));
    await this.shown('screen_home').waitFor({timeout: 30_000});
  }

  /** By its title, such as "Live TV": in the bar, among the tabs or in a phone's "Menu". */
  async openMenuItem(title: string): Promise<void> {
    const testID = `button_${title.toLowerCase().replace(/\s+/g, '_')}`;
    const button = this.at('menubar').getByTestId(testID);
    await this.at('menubar').waitFor({state: 'attached'});
    if (this.device === 'television' || this.device === 'desktop') {
      // Home takes the focus when it has loaded, unless the viewer has moved it by the arrows.
      await this.shown('screen_home').getByTestId('activity_indicator').waitFor({state: 'hidden'});
      // A hidden bar comes back with the focus.
      await button.focus();
      // A page that is still loading leaves the focus to who has moved on by the arrows.
      if (this.device === 'television') await this.press('ArrowRight', 'ArrowLeft');
      await this.page.waitForFunction(
        () => document.querySelector('[data-testid=menubar]')?.getBoundingClientRect().top === 0,
      );
    } else if ((await button.count()) === 0) {
      await this.at('menubar').getByRole('tab').last().tap();
      return this.activate(this.page.getByTestId(/^modal/).getByTestId(testID));
    }
    return this.activate(button);
  }

  /** Follows a link without a reload: "/asset?id=movie-001", "/epg", "/home/mediaDetail?mediaId=…&mediaType=Title". */
  async goTo(link: string): Promise<void> {
    if (this.device === 'television') {
      // It reads no address, and after a reload its application may still be on the way.
      await this.page.waitForFunction(() => 'followLink' in globalThis);
      return this.page.evaluate(hash => followLink(hash), `#${link}`);
    }
    const hash = `${link}${link.includes('?') ? '&' : '?'}EXPOSE_MIDDLEWARE=true`;
    return this.page.evaluate(value => void (location.hash = value), hash);
  }

  /** What the address names, such as "home/mediaDetail"; a television writes none. */
  route = (): Promise<string> => this.page.evaluate(() => location.hash.replace(/^#\/?|\?.*$/g, ''));

  /** As when the viewer goes to another tab, or puts his phone away. */
  setHidden = (isHidden: boolean): Promise<void> =>
    this.page.evaluate(
      state => {
        Object.defineProperty(document, 'visibilityState', {value: state, configurable: true});
        document.dispatchEvent(new Event('visibilitychange'));
      },
      isHidden ? 'hidden' : 'visible',
    );

  /** Nothing comes any more, but for the page of a television: that has it in its own memory. */
  cutNetwork = (): Promise<void> =>
    this.device === 'television' ? this.cutServices() : this.page.context().setOffline(true);

  /** Only the page itself still comes, also when it is entered again. */
  async cutServices(): Promise<void> {
    const isPage = (address: URL) => /\/(assets\/.*|[^/]*\.html|)$/.test(address.pathname);
    await this.page.route(
      address => !isPage(address),
      route => route.abort('internetdisconnected'),
    );
    await this.page.addInitScript(() => {
      if (location.protocol === 'about:' || sessionStorage.getItem('offline') === null) return;
      Object.defineProperty(navigator, 'onLine', {
        get: () => sessionStorage.getItem('offline') === null,
        // Each cut adds this script once more.
        configurable: true,
      });
    });
    await this.page.evaluate(() => sessionStorage.setItem('offline', ''));
  }

  async restoreNetwork(): Promise<void> {
    await this.page.context().setOffline(false);
    await this.page.unrouteAll();
    await this.page.evaluate(() => {
      if (sessionStorage.getItem('offline') === null) return;
      sessionStorage.removeItem('offline');
      dispatchEvent(new Event('online'));
    });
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

  /** The name of the channel or the film in the main player. */
  playing = (): Promise<string | undefined> =>
    this.page.evaluate(() => mw.players.main.getCurrentMedia()?.name);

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
