/*
 * Leads viewers through the catalogue and the search on several kinds of device: into a category
 * and back, through failed, empty and repeated searches, and past the PIN of an adult category.
 * Some tests hold back or refuse single requests, which stretches moments that otherwise pass too
 * quickly to be seen. What counts is then read from the page: what is shown, and where the focus
 * is.
 */
import {expect, it} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();
const patience = {timeout: 20_000};
/**
 * A string needs only to be a part of the focused test ID, while a pattern can tie itself to the
 * start, as `/^button_(watch|resume|buy|rent)/` does below.
 */
const expectFocus = (visit: Visit, testID: string | RegExp) =>
  expect.poll(visit.focused, patience).toMatch(testID);

it('opens a category on its grid, and goes back over its header', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna();
  await visit.openMenuItem('Films');
  await visit.shown('breadcrumb_button_drama').waitFor();
  const screen = visit.shown('screen_vod');
  await screen.getByTestId('button_more_info').first().waitFor();
  // The keys pressed next are meant for this screen, so the focus has to be within it first.
  await expect.poll(() => screen.locator(':focus').count(), patience).toBe(1);

  // While the category is on its way, its spinner keeps the focus on the screen.
  const {promise: released, resolve: release} = createPromise<void>();
  // The request for the category waits until `release` is called, which keeps the spinner there
  // long enough to be found.
  await visit.page.route(/menu\/films-drama/, route => released.then(() => route.continue()));
  await visit.press('ArrowDown', 'ArrowRight', 'Enter');
  await screen.locator(':focus').getByTestId('activity_indicator').waitFor();
  release();
  await expectFocus(visit, 'loader');

  // Back counts already while the code of the details is on its way.
  const code = createPromise<void>();
  await visit.page.route(/\/assets\/.*\.js$/, route => code.promise.then(() => route.continue()));
  await visit.press('Enter');
  // The category is gone although the details have no code yet; the next Escape falls into just
  // this gap.
  await visit.shown('screen_vod').waitFor({state: 'detached'});
  await visit.press('Escape');
  await expectFocus(visit, 'loader');
  // Let go only now that the focus is back on the grid, so it cannot have been the arrival of the
  // code that made Back work. The details opened next need it.
  code.resolve();

  await visit.press('ArrowRight', 'Enter');
  await expectFocus(visit, /^button_(watch|resume|buy|rent)/);
  await visit.press('Escape');
  await expectFocus(visit, 'loader');
  await visit.press('Escape');
  // From the grid, Back first takes the focus elsewhere on the way out, and only another press
  // reaches `vertical_stack`. The wait keeps the two presses apart.
  await expect.poll(visit.focused).not.toBe('loader');
  await visit.press('Escape');
  await expectFocus(visit, 'vertical_stack');
});

it('takes the first tap on a search tab, though the end of the typing moves the tabs', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await visit.openMenuItem('Search');
  await expectFocus(visit, 'input_search');
  await visit.page.keyboard.type('night');
  // Tapped while the field still has the focus, and not repeated: nothing below makes up for a
  // lost tap.
  await visit.shown('tab_bar_films').tap();
  await visit.shown('button_search_history_night').waitFor();
  await expect
    .poll(() => visit.shown('search_results').getByTestId('title').first().textContent(), patience)
    .toBe('Inside the Night Train');
});

/** The screen clears the field when it arrives, and then gives it the focus. */
async function typePhrase(visit: Visit, phrase: string) {
  await visit.shown('input_search').locator('input:focus').waitFor();
  await visit.page.keyboard.type(phrase);
}

it.each(['television', 'phone'] as const)(
  '%s: does not take a failed search for an empty one',
  async device => {
    const visit = await application.open({device});
    await visit.signInAsAnna();
    await visit.openMenuItem('Search');
    // The high count keeps the refusal in force through repeated attempts, until it is deleted
    // below.
    await visit.control('POST', 'answers', {path: '*/search*', status: 503, times: 100});
    await typePhrase(visit, 'night');
    const failure = visit.shown('page_failure');
    await failure.waitFor();
    // Looked at only once the failure is shown; a count of 0 before that would prove nothing.
    expect(await visit.at('search_no_results').count()).toBe(0);
    // Nothing is typed or pressed after this: the results have to come by themselves for the
    // phrase that is already there.
    await visit.control('DELETE', 'answers');
    await visit.shown('screen_search').getByText('Inside the Night Train').first().waitFor();
  },
);

it('says so when a link asks for all results of a search that has none', async () => {
  const visit = await application.open({device: 'desktop'});
  await visit.signInAsAnna();
  // The first phrase has no results in its source; the second would find a film, but its link
  // names no source. Both must end in the same message.
  for (const query of ['searchSource=vod&searchPhrase=qqqqq', 'searchPhrase=night']) {
    await visit.goTo(`/search/searchResultFull?${query}`);
    await visit.shown('screen_search_results').getByTestId('search_no_results').waitFor();
    // Leaves the results in between, so that the second message cannot be the first one still
    // standing.
    await visit.goTo('/home');
    await visit.shown('screen_home').waitFor();
  }
});

it.each(['television', 'desktop'] as const)(
  '%s: keeps a search for the return from a result, but not for the next visit',
  async device => {
    const visit = await application.open({device});
    const phrase = () => visit.shown('input_search').locator('input').inputValue();
    const result = visit.shown('screen_search').getByText('Inside the Night Train').first();
    await visit.signInAsAnna();
    await visit.openMenuItem('Search');
    await typePhrase(visit, 'night');
    await result.waitFor();
    // Goes to the details by their address instead of a press on the result; Back must then find
    // the search with its phrase.
    await visit.goTo('/search/mediaDetail?mediaId=movie-001&mediaType=Title');
    await visit.page.getByTestId(/^screen_.*detail/).waitFor();
    await visit.press('Escape');
    await result.waitFor();
    expect(await phrase()).toBe('night');

    await visit.openMenuItem('Home');
    await visit.shown('screen_home').waitFor();
    await visit.openMenuItem('Search');
    await visit.shown('input_search').locator('input:focus').waitFor();
    // By way of the menu the search begins empty, and the phrase typed next must stand alone, not
    // behind the old one.
    expect(await phrase()).toBe('');
    await visit.page.keyboard.type('cold');
    await expect.poll(phrase).toBe('cold');
  },
);

it('asks for the PIN of an adult category once, by a tile as by a link', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await visit.page.evaluate(() => mw.customer.currentProfile?.setIsPCEnabled(true));
  await visit.goTo('/home/vodCategory?menuSlug=films-horror');
  await visit.shown('modal_pinpad').waitFor();
  expect(
    await visit
      .shown('screen_vod')
      .getByTestId(/^tile_/)
      .count(),
  ).toBe(0);

  // Moves on with the first question unanswered, so that the tile cannot profit from a PIN that
  // was given before.
  await visit.goTo('/home/vodCategory?menuSlug=categories-page');
  await visit.shown('tile_thrills_after_midnight').tap();
  await visit.enterPin('1234');
  await visit.shown('screen_vod').getByText('Thrills after midnight').waitFor();
  // The PIN has been given once and the category is shown; a second question would be counted
  // here.
  expect(await visit.shown('modal_pinpad').count()).toBe(0);
});
