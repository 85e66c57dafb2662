/*
 * Drives the VOD category hook through an empty screen, with the PIN prompt, the app state and the
 * CMS replaced by mocks. Each render adds the hook's result to a list, so a test can look at the
 * latest state or search through all of them. The app state is a plain object that causes no
 * render: a test changes it and then redraws.
 */
import {beforeEach, expect, it, onTestFinished, vi} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {showScreen} from '@/components/library/testing/showScreen';
import {createPromise} from '@/foundation/core/async';
import type {Component} from '@/mw/cms/model/Component';
import {Menu} from '@/mw/cms/model/Menu';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {useVodCategory, type Vod} from './useVodCategory';

/**
 * Vitest moves vi.mock above the imports, so what the factories use has to come from vi.hoisted to
 * exist by then.
 */
const {askForPin, appState, device} = vi.hoisted(() => ({
  askForPin: vi.fn(),
  appState: {current: 'active'},
  device: {isBrowser: true},
}));
vi.mock('@/components/kit/parentalControl', () => ({
  useUnlockModal: () => ({authorizeWithAdultProfile: askForPin, resetUnlockModal: () => {}}),
}));
vi.mock('@/foundation/hooks/useIsStackScreen', () => ({useIsStackScreen: () => true}));
vi.mock(import('@/foundation/hooks'), async original => ({
  ...(await original()),
  useAppState: () => (appState.current === 'active' ? 'active' : 'background'),
  // Only outside a browser does the background count as being put away, which is what the hidden
  // tab cases turn on.
  useIsPutAway: () => appState.current !== 'active' && !device.isBrowser,
}));

const getMenu = vi.fn<() => Promise<Menu>>();
const menu = (title: string, isAdult = false) => new Menu({title, slug: title, screen: 'vod', isAdult});

beforeEach(() => {
  appState.current = 'active';
  getMenu.mockReset();
  askForPin.mockReset();
  installMw({
    cms: {getMenu},
    configuration: {rearmDelay: 600},
    customer: {currentProfile: {isPCEnabled: false, protectAdultContent: true}},
  });
});

async function showCategory() {
  const states: Vod[] = [];
  function Screen() {
    states.push(useVodCategory('test'));
    return null;
  }
  const screen = await showScreen(<Screen />, {menuSlug: 'films'});
  // Gives the last state pushed. Without a start value reduce throws on an empty list, so one
  // render must have happened.
  const current = () => states.reduce((_, latest) => latest);
  current().refresh();
  const expectCategory = (label: string) => waitFor(() => expect(current().category?.label).toBe(label));
  return {...screen, states, current, expectCategory, redraw: () => screen.render(<Screen />)};
}

// The second refresh gets through because no category is set yet. The first answer then arrives
// last and must be dropped.
it('shows the answer to the newest load, whichever comes last', async () => {
  const late = createPromise<Menu>();
  getMenu.mockReturnValueOnce(late.promise).mockResolvedValueOnce(menu('Newer'));
  const {current, expectCategory, redraw} = await showCategory();
  current().refresh();
  await expectCategory('Newer');
  late.resolve(menu('Older'));
  await redraw();
  await expectCategory('Newer');
});

// The first load uses up the rejection, so the next one gets 'Films'. onBack gives true because
// the mocked screen lies on a stack.
it('can be left, or asked again, after a failed load', async () => {
  getMenu.mockRejectedValueOnce(new TypeError('down')).mockResolvedValueOnce(menu('Films'));
  const {current, expectCategory, goBack} = await showCategory();
  await waitFor(() => expect(current().hasFailed).toBe(true));
  expect(current().onBack()).toBe(true);
  expect(goBack).toHaveBeenCalledOnce();
  current().refresh();
  await expectCategory('Films');
});

// Nobody calls refresh a second time here, so 'Films' can only come from the scheduled reattempt.
it('asks again by itself', async () => {
  getMenu.mockRejectedValueOnce(new TypeError('down')).mockResolvedValueOnce(menu('Films'));
  const {expectCategory} = await showCategory();
  await expectCategory('Films');
});

// The title tells which load is on screen: 'After' means the content was cleared in the background
// and fetched anew, 'Before' that it was kept and the refresh on return did nothing.
it.each([
  {isBrowser: true, isAdult: false, found: 'Before'},
  // Its PIN may be forgotten by then.
  {isBrowser: true, isAdult: true, found: 'After'},
  {isBrowser: false, isAdult: false, found: 'After'},
])('is found as it was left only in a browser, whose tab was hidden: %o', async given => {
  device.isBrowser = given.isBrowser;
  // beforeEach does not reset this flag, so it is put back here, even when the test fails.
  onTestFinished(() => void (device.isBrowser = true));
  askForPin.mockResolvedValue(undefined);
  getMenu
    .mockResolvedValueOnce(menu('Before', given.isAdult))
    .mockResolvedValueOnce(menu('After', given.isAdult));
  const {current, expectCategory, redraw} = await showCategory();
  await expectCategory('Before');
  current().showMenuGrid(fake<Component>({}));
  await waitFor(() => expect(current().menuGrid).toBeDefined());
  const isKept = given.found === 'Before';
  appState.current = 'background';
  await redraw();
  await waitFor(() => expect(current().menuGrid !== undefined).toBe(isKept));
  appState.current = 'active';
  await redraw();
  await expectCategory(given.found);
  expect(current().menuGrid !== undefined).toBe(isKept);
});

it.each([
  {isPCEnabled: false, protectAdultContent: true},
  {isPCEnabled: true, showAdultContent: true},
  // Its menus leave the category out, but an address still leads there.
  {isPCEnabled: true, showAdultContent: false},
])('never shows an adult category whose PIN is refused, and goes back: %o', async currentProfile => {
  installMw({cms: {getMenu}, customer: {currentProfile}});
  getMenu.mockResolvedValue(menu('Adults', true));
  askForPin.mockRejectedValue(new TypeError('closed'));
  const {states, goBack} = await showCategory();
  await waitFor(() => expect(goBack).toHaveBeenCalledOnce());
  // Searches every render, not just the last, so showing the category for a single render would
  // fail too.
  expect(states.filter(({category}) => category)).toEqual([]);
});

it('forgets the PIN of an adult category as it does that of a film', async () => {
  getMenu.mockResolvedValue(menu('Adults', true));
  askForPin.mockResolvedValue(undefined);
  const {expectCategory, redraw} = await showCategory();
  await expectCategory('Adults');
  const now = vi.spyOn(Date, 'now');
  const comeBackAfter = async (minutes: number) => {
    appState.current = 'background';
    await redraw();
    // new Date() does not go through the mocked Date.now, so each span counts from the real time,
    // close to when the PIN was given. With a rearmDelay of 600 seconds, 5 minutes are within it
    // and 11 are past it.
    now.mockReturnValue(new Date().getTime() + minutes * 60_000);
    appState.current = 'active';
    await redraw();
    await expectCategory('Adults');
  };
  await comeBackAfter(5);
  expect(askForPin).toHaveBeenCalledTimes(1);
  await comeBackAfter(11);
  expect(askForPin).toHaveBeenCalledTimes(2);
  now.mockRestore();
});
