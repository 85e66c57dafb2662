// A stranger's hand on the remote control, a phone and a mouse, while the operator delays and fails some answers,
// the network goes for seconds, the tab is hidden and the page loaded again.
// A long run: STRANGER_STEPS=20000 STRANGER_SEED=7 npx vitest run --project journeys journeys/stranger
import {expect, it} from 'vitest';
import {dice} from '@/operator/catalogue/dice';
import {useApplication} from './support/useApplication';
import type {Visit} from './support/Visit';

const steps = Number(process.env['STRANGER_STEPS'] ?? 160);
const seed = process.env['STRANGER_SEED'] ?? '1';
const stepsBetweenChecks = 10;
const stepsInOneCorner = 80;

const application = useApplication();
type Dice = ReturnType<typeof dice>;

const keyWeights = {
  ArrowUp: 6,
  ArrowDown: 9,
  ArrowLeft: 5,
  ArrowRight: 9,
  Enter: 8,
  Escape: 3,
  ChannelUp: 1,
  ChannelDown: 1,
  Info: 1,
  1: 1,
  7: 1,
};
const keys = Object.entries(keyWeights).flatMap(([key, weight]) => Array.from({length: weight}, () => key));
/** Chance alone would hardly ever leave the first screen. */
const corners = [
  '/home',
  '/zapper',
  '/epg',
  '/vod',
  '/search',
  '/watchlist',
  '/settings',
  '/pvr',
  '/asset?id=movie-001',
  '/asset?id=series-01&type=Series',
  '/asset?id=movie-101',
  '/home/mediaPlayer?id=series-01-s1-e03&sourceType=Title&position=2640',
  '/home/continueWatching',
  '/home/channelDetail?mediaId=station-0001',
  '/home/vodCategory?menuSlug=sports-page',
  '/reel',
  '/settings/createProfileWizard',
];
const troubledPaths = [
  '/bo/catalogue-search/*',
  '/bo/playback/*',
  '/bo/vieweractivity/*',
  '/bo/shop/*',
  '/bo/mmapi/*',
  '/query*',
];
const troubles: object[] = [
  {delay: 1500},
  {delay: 400},
  {status: 500},
  {status: 404},
  {broken: true},
  {status: 200, body: {}},
];

type Act = (visit: Visit, throwing: Dice) => Promise<string>;

const pressAnyKey: Act = async (visit, throwing) => {
  const key = throwing.one(keys);
  await visit.press(key);
  return key;
};

const anywhere = ({page}: Visit, throwing: Dice): [number, number] => {
  const {width = 1, height = 1} = page.viewportSize() ?? {};
  return [throwing.whole(0, width - 1), throwing.whole(0, height - 1)];
};

const tapAnywhere: Act = async (visit, throwing) => {
  const [x, y] = anywhere(visit, throwing);
  await visit.page.touchscreen.tap(x, y);
  return `${x},${y}`;
};

const useMouse: Act = async (visit, throwing) => {
  if (throwing.chance(0.1)) return pressAnyKey(visit, throwing);
  const {mouse} = visit.page;
  const [x, y] = anywhere(visit, throwing);
  await mouse.move(x, y);
  if (throwing.chance(0.2)) {
    const distance = throwing.one([-800, 300, 800]);
    await mouse.wheel(0, distance);
    return `wheel ${distance}`;
  }
  await mouse.click(x, y);
  return `${x},${y}`;
};

/** Runs in the page; its first entry has another document before it. */
const travel = (steps: number) => {
  if (steps > 0 || navigation.canGoBack) history.go(steps);
};

/** What comes between a viewer and his television. */
const incidents: Record<string, (visit: Visit, act: () => Promise<unknown>) => Promise<unknown>> = {
  async offline(visit, act) {
    await visit.cutNetwork();
    for (let acts = 0; acts < 8; acts++) {
      await act();
      await visit.page.waitForTimeout(250);
    }
    await visit.restoreNetwork();
  },
  async hidden(visit, act) {
    await act();
    await visit.setHidden(true);
    await visit.page.waitForTimeout(1000);
    await visit.setHidden(false);
  },
  reload: visit => visit.page.reload(),
  back: visit => visit.page.evaluate(travel, -1),
  forward: visit => visit.page.evaluate(travel, 1),
};

/**
 * The application may just be loading its page anew. Where the network goes in that very moment, the browser shows a page of
 * its own in its place.
 */
const evenInReload = (visit: Visit, step: () => Promise<unknown>): Promise<unknown> =>
  step().catch(async (error: unknown) => {
    if (!/context was destroyed|Access is denied/.test(String(error))) throw error;
    await visit.page.reload();
    return step();
  });

/** Not while a television that has just started asks for the profile. */
const takesLinks = async ({device, page}: Visit) =>
  device !== 'television' || (await page.evaluate(() => 'followLink' in globalThis));

/** Runs in the page. */
const findFault = (needsFocus: boolean): string => {
  const isDrawn = (element: Element) =>
    element.checkVisibility({opacityProperty: true, visibilityProperty: true});
  if (![...document.querySelectorAll('[dir=auto], video, input')].some(isDrawn)) return 'a blank screen';
  const {activeElement} = document;
  const hasFocus = activeElement !== document.body && activeElement?.checkVisibility();
  return needsFocus && !hasFocus ? 'a lost focus' : '';
};

it.each([
  {device: 'television', backOffice: 'rest', act: pressAnyKey},
  {device: 'television', backOffice: 'query', act: pressAnyKey},
  {device: 'phone', backOffice: 'rest', act: tapAnywhere},
  {device: 'phone', backOffice: 'query', act: tapAnywhere},
  {device: 'desktop', backOffice: 'rest', act: useMouse},
  {device: 'desktop', backOffice: 'query', act: useMouse},
] as const)(
  'a $device on the $backOffice back office outlasts a stranger',
  async ({device, backOffice, act}) => {
    const throwing = dice(`${seed} ${device} ${backOffice}`);
    const visit = await application.open({device, settings: {backOffice}});
    visit.page.on('console', line => {
      if (line.text().includes('[ErrorBoundary]')) visit.uncaught.push(line.text());
    });
    // A link to a partner's page opens beside the application.
    visit.page.on('popup', popup => void popup.close());
    await visit.signInAsAnna();

    const done: string[] = [];
    const story = () => `seed ${seed}, step ${done.length}, after ${done.slice(-stepsInOneCorner).join(' ')}`;
    for (let step = 1; step <= steps; step++) {
      if (step % stepsInOneCorner === 0 && (await takesLinks(visit))) {
        const corner = throwing.one(corners);
        done.push(corner);
        await evenInReload(visit, () => visit.goTo(corner));
      }
      const actOnce = async () => done.push(await act(visit, throwing));
      await actOnce();
      await visit.page.waitForTimeout(throwing.one([0, 0, 0, 20, 60, 250]));
      if (step % stepsBetweenChecks !== 0) continue;
      if (throwing.chance(0.4)) {
        const incident = throwing.one(Object.keys(incidents));
        done.push(incident);
        await evenInReload(visit, async () => incidents[incident]?.(visit, actOnce));
      }
      await expect
        .poll(() => visit.page.evaluate(findFault, device === 'television'), {
          message: story(),
          timeout: 20_000,
        })
        .toBe('');
      expect(visit.uncaught, story()).toEqual([]);
      if (throwing.chance(0.3))
        await visit.control('POST', 'answers', {
          path: throwing.one(troubledPaths),
          ...throwing.one(troubles),
        });
      if (await visit.shown('screen_credentials').isVisible()) {
        await visit.control('POST', 'reset');
        await visit.control('PATCH', 'settings', {backOffice});
        await visit.enter();
        await visit.signInAsAnna();
      }
    }
  },
  120_000 + steps * 1000,
);
