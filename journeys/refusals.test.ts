// Screens are opened while one of their requests is refused; nobody presses a key.
// Each request in turn: REFUSALS=all REFUSED_SCREENS=/home,/epg npx vitest run --project journeys journeys/refusals
// Only the pages of the settings: REFUSALS=all REFUSED_SCREENS= …, or some of them by REFUSED_PAGES=settingsOrders
import {expect, it} from 'vitest';
import {dice} from '@/operator/catalogue/dice';
import type {Device} from './support/devices';
import {useApplication} from './support/useApplication';
import type {Visit} from './support/Visit';

const amount = process.env['REFUSALS'] ?? '2';
const seed = process.env['REFUSALS_SEED'] ?? '1';
const screens = (process.env['REFUSED_SCREENS'] ?? '/home').split(',').filter(Boolean);
const pages = process.env['REFUSED_PAGES']?.split(',') ?? [
  'settingsPersonalData',
  'settingsOrders',
  'settingsSubscriptions',
  'paymentMethods',
  'settingsFeedback',
  'settingsConsentsOptional',
  'settingsConsentsMandatory',
];
const patience = 60_000;
/** No programme ends meanwhile, nor does its mark on a tile. */
const now = new Date('2027-01-13T15:05:00Z');
/** Read from other places, or only reported. */
const isService = (path: string) =>
  /^\/(bo|query)\//.test(path) && !/consent|concurrency|playback/.test(path);

const application = useApplication();

/** Without numbers, which are mostly times. */
const readTexts = (visit: Visit): Promise<string[]> =>
  visit.page.evaluate(() =>
    [...document.querySelectorAll<HTMLElement>('body *')]
      .filter(element => element.childElementCount === 0 && element.checkVisibility())
      .map(element => (element.textContent ?? '').trim())
      .filter(text => text.length > 2 && !/\d/.test(text)),
  );

const readPaths = async (visit: Visit): Promise<string[]> => {
  const requests = await visit.requests('');
  const paths = requests.map(({address}) => new URL(address, visit.url).pathname);
  return [...new Set(paths.map(path => path.replace(/^\/run\/[^/]+/, '')))];
};

/** What turns by itself is not all there at the same time. */
async function expectTexts(visit: Visit, texts: readonly string[], message: string): Promise<void> {
  const missing = new Set(texts);
  const look = async () => {
    for (const text of await readTexts(visit)) missing.delete(text);
    return [...missing];
  };
  await expect.poll(look, {message, timeout: patience, interval: 500}).toEqual([]);
}

/** Where the profile is asked for, the refusals begin with the answer: what comes before has journeys of its own. */
async function enter(visit: Visit, screen: string, prepare: () => Promise<unknown>): Promise<void> {
  const isTelevision = visit.device === 'television';
  if (!isTelevision) await prepare();
  await visit.enter(isTelevision ? '' : screen);
  if (!isTelevision) return;
  await visit.at('modal_profile_select').waitFor({timeout: 40_000});
  await prepare();
  await visit.chooseProfile('Anna');
  if (screen === '/home') return;
  await visit.shown('screen_home').waitFor({timeout: 40_000});
  await visit.goTo(screen);
}

it.each(
  screens.flatMap(screen => (['television', 'phone'] as Device[]).map(device => [screen, device] as const)),
)(
  '%s fills by itself on a %s, whichever request was refused',
  async (screen, device) => {
    const visit = await application.open({device, now});
    await visit.signInAsAnna();
    await enter(visit, screen, () => visit.control('DELETE', 'requests'));
    await visit.page.waitForTimeout(10_000);
    const texts = await readTexts(visit);
    const paths = await readPaths(visit);
    const services = paths.filter(isService);
    expect(texts.length).toBeGreaterThan(3);

    const chosen =
      amount === 'all' ? services : dice(`${seed} ${screen} ${device}`).some(services, Number(amount));
    for (const path of chosen) {
      await enter(visit, screen, async () => {
        await visit.control('DELETE', 'answers');
        await visit.control('POST', 'answers', {path, status: 503, times: 2});
      });
      await expectTexts(visit, texts, path);
    }
  },
  amount === 'all' ? 3_600_000 : 300_000,
);

it.each<Device>(amount === 'all' ? ['television', 'phone'] : ['television'])(
  'the pages of the settings fill by themselves on a %s',
  async device => {
    const visit = await application.open({brand: 'demonstration', device});
    await visit.signIn('ivo@kavrin.example', 'marble');
    await visit.shown('screen_home').waitFor({timeout: 30_000});
    const goTo = (page: string) =>
      visit.goTo(device === 'phone' ? `/settings/${page}` : `/settings?subRoute=${page}`);
    // Each page is opened afresh, from one that asks for nothing.
    const openAfter = async (page: string, prepare: () => Promise<unknown>) => {
      await goTo('settingsHelp');
      await visit.shown('screen_settings_help').waitFor({timeout: 20_000});
      await prepare();
      await goTo(page);
      await visit.shown('screen_settings_help').waitFor({state: 'detached', timeout: 20_000});
    };
    const chance = dice(`${seed} ${device}`);
    for (const page of amount === 'all' ? pages : chance.some(pages, Number(amount))) {
      await openAfter(page, () => visit.control('DELETE', 'requests'));
      await visit.page.waitForTimeout(4000);
      const texts = await readTexts(visit);
      const paths = (await readPaths(visit)).filter(path => /^\/(bo|query)\//.test(path));
      expect(paths, page).not.toEqual([]);
      for (const path of amount === 'all' ? paths : chance.some(paths, 1)) {
        await openAfter(page, () => visit.control('POST', 'answers', {path, status: 503, times: 2}));
        // The refusal must have been heard of: before it, much of a page is there already.
        await visit.page.waitForTimeout(1500);
        await expectTexts(visit, texts, `${page}: ${path}`);
        await visit.control('DELETE', 'answers');
      }
    }
  },
  amount === 'all' ? 3_600_000 : 120_000,
);
