/*
 * Checks where the focus and the scroll position of Home end up when a viewer moves on, comes
 * back, or has the page fail or arrive late. The tests steer the page's own request, by counting
 * it, refusing it or holding it back, and then read the focused element. The last two scroll
 * instead: one until the last row has loaded, one to compare a row's place before and after the
 * tab was hidden.
 */
import {expect, it} from 'vitest';
import {createPromise} from '@/foundation/core/async/createPromise';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();
const homePage = '*zelvo-home-page*';

const dynamicTitle = (visit: Visit) => visit.at('promotional_banner_title').last().textContent();
const tileOf = (visit: Visit, row: string, index: number) =>
  visit
    .at(`swimlane_${row}`)
    .getByTestId(`tileparent_${index}`)
    .getByTestId(/^tile_/)
    .first();
/**
 * Builds a tile's test id from a title, so "New Films" gives tile_new_films. A null title gives
 * tile_undefined.
 */
const toTileID = (title: string | null) => `tile_${title?.toLowerCase().replace(/\s+/g, '_')}`;

it('leads from the hero through the rows to a film, and back by the same way', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna();
  await expect.poll(visit.focused, {timeout: 20_000}).toBe('promotional_banner_strip');
  // Waits until the first row has tiles, then notes the id of the third film, index 2, which the
  // two ArrowRight presses below should reach.
  const film = await tileOf(visit, 'on_now', 0)
    .waitFor()
    .then(() => tileOf(visit, 'new_films', 2).getAttribute('data-testid'));

  await visit.press('ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowRight', 'ArrowRight');
  await expect.poll(async () => toTileID(await dynamicTitle(visit)), {timeout: 10_000}).toBe(film);
  // Noted before the film is opened: the same count after the return shows that Home was not asked
  // for again.
  const pageRequests = (await visit.requests('zelvo-home-page')).length;
  expect(pageRequests).toBeGreaterThan(0);

  await visit.press('Enter');
  await expect.poll(visit.focused, {timeout: 20_000}).toMatch(/^button_(watch|resume|buy|rent)/);
  await visit.press('Escape');
  await expect.poll(visit.focused, {timeout: 10_000}).toBe('vertical_stack');
  expect(toTileID(await dynamicTitle(visit))).toBe(film);
  expect(await visit.requests('zelvo-home-page')).toHaveLength(pageRequests);

  // The first Escape stays within the rows, the second goes up to the hero and the third to the
  // menu, so each press is checked before the next.
  for (const stage of ['vertical_stack', 'promotional_banner_strip', 'button_home']) {
    await visit.press('Escape');
    await expect.poll(visit.focused).toBe(stage);
  }
});

it('leaves the focus in the menu when the page fails, and asks again at the next visit', async () => {
  const visit = await application.open({device: 'television'});
  // With room for 100 refusals, repeated requests fail too, until the answers are deleted below.
  await visit.control('POST', 'answers', {path: homePage, status: 404, times: 100});
  await visit.signInAsAnna();
  await expect.poll(async () => (await visit.requests('zelvo-home-page')).length).toBeGreaterThan(0);
  await visit.shown('page_failure').waitFor();
  await expect.poll(visit.focused).toBe('button_home');

  await visit.control('DELETE', 'answers');
  await visit.openMenuItem('Films');
  // Home must have gone before it is opened again, or the check after it could find the old
  // screen.
  await visit.at('screen_home').waitFor({state: 'hidden'});
  await visit.openMenuItem('Home');
  await visit.at('promotional_banner_strip').waitFor();
  await expect.poll(visit.focused, {timeout: 20_000}).toBe('promotional_banner_strip');
});

it('leaves the focus in the menu when the viewer has gone there before the page came', async () => {
  const visit = await application.open({device: 'television'});
  const {promise: hasLeft, resolve: leave} = createPromise<void>();
  // Holds the page's request until leave() is called, which gives the viewer time to go to the
  // menu first.
  await visit.page.route(/zelvo-home-page/, route => hasLeft.then(() => route.continue()));
  await visit.signInAsAnna();
  await visit.shown('activity_indicator').waitFor();
  await visit.press('Escape');
  await expect.poll(visit.focused).toBe('button_home');
  leave();
  await visit.at('promotional_banner_strip').waitFor();
  await tileOf(visit, 'continue_watching', 0).waitFor();
  // Read once the rows are there, when a page that grabs the focus on arrival would have done so.
  expect(await visit.focused()).toBe('button_home');
});

it('loads the rows of a phone batch by batch, down to the last one', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await visit.at('promotional_banner_swimlane').waitFor();
  const lastRow = visit.page.getByText('Comedy and romance');
  // The last row must be absent at first, or finding it later would prove nothing about loading in
  // batches.
  expect(await lastRow.count()).toBe(0);
  const scrollOn = async () => {
    // Each round scrolls by 600 pixels, which gives the next batch a reason to load.
    await visit.at('swimlane_stack').evaluate(list => list.scrollBy(0, 600));
    return lastRow.count();
  };
  await expect.poll(scrollOn, {timeout: 30_000, interval: 200}).toBe(1);
});

it.each(['desktop', 'phone'] as const)('is found where a %s left it for another tab', async device => {
  const visit = await application.open({device});
  await visit.signInAsAnna();
  const row = visit.shown('screen_home').getByText('New films').first();
  // A row without a box gives NaN, which is not less than 400, so the scrolling goes on.
  const getTop = async () => Math.round((await row.boundingBox())?.y ?? Number.NaN);
  await row.waitFor({state: 'attached'});
  // Wheel events go to what is under the pointer, so it has to rest on the page.
  await visit.page.mouse.move(200, 400);
  const scrollOn = async () => {
    // The phone's list is scrolled directly, the desktop by the wheel.
    if (device === 'phone') await visit.at('swimlane_stack').evaluate(list => list.scrollBy(0, 100));
    else await visit.page.mouse.wheel(0, 100);
    return getTop();
  };
  await expect.poll(scrollOn, {timeout: 30_000, interval: 500}).toBeLessThan(400);
  // The first pause lets the scrolling come to rest before the place is noted; the later ones give
  // a jump time to show after hiding and showing.
  const pause = () => visit.page.waitForTimeout(1000);
  await pause();
  const top = await getTop();
  await visit.setHidden(true);
  await pause();
  await visit.setHidden(false);
  await pause();
  expect(await getTop()).toBe(top);
});
