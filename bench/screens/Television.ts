import {setTimeout as pause} from 'node:timers/promises';
import type {CDPSession} from 'playwright';
import type {Stage} from '@/journeys/support/Stage';
import type {Visit} from '@/journeys/support/Visit';

const withFocusReports = '?ENABLE_FOCUS_REPORTER=true';

/** Runs in the page. With developer tools attached, as here, each line of the log would cost time. */
const silenceConsole = () => {
  for (const level of ['debug', 'info', 'log', 'warn', 'error'] as const) console[level] = () => {};
};

/** Runs in the page: the time, by the page's clock, of the first painted frame in which the selector matches. */
const whenPainted = (selector: string) =>
  new Promise<number>(resolve => {
    const look = () => {
      const isThere = [...document.querySelectorAll(selector)].some(element => element.checkVisibility());
      if (isThere) setTimeout(() => resolve(performance.now()));
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  });

/** Runs in the page: the time of the next stream's first frame that the viewer sees. */
const whenPictureComes = () =>
  new Promise<number>(resolve => {
    const onStream = ({target: video}: Event) => {
      if (!(video instanceof HTMLVideoElement)) return;
      // Parental control hides the picture until it has decided.
      const look = () =>
        video.style.visibility === 'hidden' ? requestAnimationFrame(look) : resolve(performance.now());
      video.requestVideoFrameCallback(look);
    };
    document.addEventListener('loadedmetadata', onStream, {capture: true, once: true});
  });

/** Runs in the page. */
const whenKeyComes = () =>
  new Promise<number>(resolve =>
    addEventListener('keydown', ({timeStamp}) => resolve(timeStamp), {capture: true, once: true}),
  );

declare global {
  var focusReports: number;
}

/** Runs in the page. Rows and grids move a focus of their own, which they tell only to test automation. */
const countFocusReports = () => {
  let testID: string | undefined;
  globalThis.focusReports = 0;
  Object.defineProperty(globalThis, 'focusedTestID', {
    get: () => testID,
    set: (next: string | undefined) => {
      testID = next;
      focusReports++;
    },
  });
};

/** Runs in the page: milliseconds from the next key to the end of the first frame with the focus elsewhere. */
const whenFocusMoves = () =>
  new Promise<number>(resolve => {
    const patience = 3000;
    const inGuide = () => document.querySelector('[data-testid=epg_tile_focused]');
    const getPlace = () => [focusReports, inGuide(), inGuide()?.textContent];
    const before = getPlace();
    const onKey = ({timeStamp}: Event) => {
      const look = () => {
        const elapsed = () => performance.now() - timeStamp;
        // Such a task is the first after the frame has been painted.
        if (getPlace().some((part, index) => part !== before[index]))
          void scheduler.postTask(() => resolve(elapsed()), {priority: 'user-blocking'});
        else if (elapsed() > patience) resolve(Infinity);
        else requestAnimationFrame(look);
      };
      requestAnimationFrame(look);
    };
    addEventListener('keydown', onKey, {capture: true, once: true});
  });

/** Runs in the page: a television asks for the profile at each start, and the first one is taken at once. */
const takeFirstProfile = () =>
  new MutationObserver((_, observer) => {
    if (!document.querySelector('[data-testid=modal_profile_select] :focus [data-testid^=button_anna]'))
      return;
    observer.disconnect();
    for (const type of ['keydown', 'keyup'])
      setTimeout(() =>
        document.activeElement?.dispatchEvent(new KeyboardEvent(type, {key: 'Enter', bubbles: true})),
      );
  }).observe(document, {subtree: true, childList: true, attributes: true});

/** Runs in the page: the time by which home has drawn its first row across the screen, and then obeyed a key. */
const whenHomeObeys = async () => {
  const frame = () => new Promise(requestAnimationFrame);
  const isDrawn = () => {
    const row = document.querySelector(
      '[data-testid=screen_home]:focus-within [data-testid=vertical_stack] [data-testid^=swimlane]',
    );
    // Placeholders stand beside the tiles for as long as any is missing in view.
    const slots = [...(row?.querySelector('[data-testid=tileparent_0]')?.parentElement?.children ?? [])];
    return slots.length > 0 && slots.every(slot => slot.matches('[data-testid^=tileparent]'));
  };
  // Asking in each frame would make the page draw frames that nobody needs: a sixth of a slow start.
  await new Promise<void>(resolve => {
    const look = () => {
      if (!isDrawn()) return;
      observer.disconnect();
      removeEventListener('focusin', look);
      resolve();
    };
    const observer = new MutationObserver(look);
    observer.observe(document, {subtree: true, childList: true});
    addEventListener('focusin', look);
    look();
  });
  const before = focusReports;
  for (const type of ['keydown', 'keyup'])
    document.activeElement?.dispatchEvent(new KeyboardEvent(type, {key: 'ArrowRight', bubbles: true}));
  do await frame();
  while (focusReports === before);
  return scheduler.postTask(() => performance.now(), {priority: 'user-blocking'});
};

/** Anna's television, with a stopwatch. */
export class Television {
  private constructor(
    readonly visit: Visit,
    readonly devTools: CDPSession,
  ) {}

  static async open(
    stage: Stage,
    settings: object = {},
    before?: (visit: Visit) => void,
  ): Promise<Television> {
    const visit = await stage.open({
      device: 'television',
      settings,
      link: withFocusReports,
      before: async opening => {
        before?.(opening);
        await opening.page.addInitScript(countFocusReports);
        await opening.page.addInitScript(silenceConsole);
      },
    });
    return new Television(visit, await visit.page.context().newCDPSession(visit.page));
  }

  slowDown = (rate: number) => this.devTools.send('Emulation.setCPUThrottlingRate', {rate});

  /** What is far away; the application's files stay in the browser's cache. */
  async delayAnswers(latency: number): Promise<void> {
    await this.devTools.send('Network.enable');
    const conditions = {offline: false, latency, downloadThroughput: -1, uploadThroughput: -1};
    await this.devTools.send('Network.emulateNetworkConditions', conditions);
  }

  /** The viewer looks at what has come. */
  rest = (milliseconds = 1500) => this.visit.page.waitForTimeout(milliseconds);

  whenPainted = (selector: string): Promise<number> => this.visit.page.evaluate(whenPainted, selector);

  /** From now on nobody has to choose a profile. */
  knowViewer = () => this.visit.page.addInitScript(takeFirstProfile);

  /** Loads the page anew: seconds until home is of use. */
  async restart(): Promise<number> {
    await this.visit.enter(withFocusReports);
    return (await this.visit.page.evaluate(whenHomeObeys)) / 1000;
  }

  /** Seconds from the key that `press` presses until the selector is painted; without one, until the next picture. */
  async time(press: () => Promise<unknown>, selector?: string): Promise<number> {
    const {page} = this.visit;
    const times = Promise.all([
      page.evaluate(whenKeyComes),
      selector ? this.whenPainted(selector) : page.evaluate(whenPictureComes),
    ]);
    // The page has begun to watch when it answers what was asked after that.
    await page.evaluate(() => {});
    await press();
    const [start, end] = await times;
    return (end - start) / 1000;
  }

  /** Milliseconds until the key's move of the focus is painted; endless for a key that moves nothing. */
  async timeKey(key: string): Promise<number> {
    const time = this.visit.page.evaluate(whenFocusMoves);
    await this.visit.page.evaluate(() => {});
    await this.visit.press(key);
    return time;
  }

  /** Thirty a second, whether the page keeps up or not. */
  async hold(keys: string[]): Promise<void> {
    const sent = [];
    for (const [index, key] of keys.entries()) {
      sent.push(this.visit.page.keyboard.down(key));
      if (keys[index + 1] !== key) sent.push(this.visit.page.keyboard.up(key));
      await pause(33);
    }
    await Promise.all(sent);
  }

  /** Megabytes, buffers included. */
  async measureHeap(): Promise<number> {
    await this.rest(3000);
    for (let round = 0; round < 3; round++) await this.devTools.send('HeapProfiler.collectGarbage');
    const {usedSize, backingStorageSize} = await this.devTools.send('Runtime.getHeapUsage');
    return (usedSize + backingStorageSize) / 2 ** 20;
  }
}
