import type {CDPSession} from 'playwright';
import type {Stage} from '@/journeys/support/Stage';
import type {Visit} from '@/journeys/support/Visit';

/** A tile of home's first row, once home has the focus. */
export const homeDrawn = '[data-testid=screen_home]:focus-within [data-testid^=swimlane] [data-testid^=tile]';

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
      before: opening => {
        before?.(opening);
        return opening.page.addInitScript(silenceConsole);
      },
    });
    return new Television(visit, await visit.page.context().newCDPSession(visit.page));
  }

  slowDown = (rate: number) => this.devTools.send('Emulation.setCPUThrottlingRate', {rate});

  /** The viewer looks at what has come. */
  rest = (milliseconds = 1500) => this.visit.page.waitForTimeout(milliseconds);

  whenPainted = (selector: string): Promise<number> => this.visit.page.evaluate(whenPainted, selector);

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

  /** Megabytes, buffers included. */
  async measureHeap(): Promise<number> {
    await this.rest(3000);
    for (let round = 0; round < 3; round++) await this.devTools.send('HeapProfiler.collectGarbage');
    const {usedSize, backingStorageSize} = await this.devTools.send('Runtime.getHeapUsage');
    return (usedSize + backingStorageSize) / 2 ** 20;
  }
}
