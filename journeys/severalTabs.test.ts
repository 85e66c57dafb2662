/*
 * Opens two tabs in one browser context, so that they share its cookies and storage, and checks
 * what passes from one to the other. On a desktop the login and the viewer are common to both,
 * while on a phone each tab keeps its own viewer. Changes made in the second tab through mw have
 * to show in the first when it moves to another screen. One test uses a single tab and changes the
 * back office by a link instead.
 */
import {expect, it} from 'vitest';
import {desktopBrowsers} from './support/browsers';
import type {Preparation} from './support/Stage';
import {useApplication} from './support/useApplication';
import {Visit} from './support/Visit';

const application = useApplication();

const viewer = (tab: Visit): Promise<string | undefined> =>
  tab.page.evaluate(() => mw.customer.currentProfile?.name);

async function openTwoTabs(preparation: Preparation = {}): Promise<[Visit, Visit]> {
  const first = await application.open(preparation);
  await first.signInAsAnna();
  // A second application.open would not do here: the new page must belong to the first one's
  // context to share its login. That is why the second tab just chooses a profile and does not
  // sign in.
  const second = new Visit(await first.page.context().newPage(), first.url, first.device);
  await second.enter();
  await second.chooseProfile('Anna');
  await second.shown('screen_home').waitFor();
  return [first, second];
}

it.each(desktopBrowsers)('has one customer in all tabs, also after a reload, in %s', async browserName => {
  const [first, second] = await openTwoTabs({browserName});
  await first.page.evaluate(() => mw.bo.logout());
  // Nothing is done in the second tab; the logout in the first must bring it here.
  await second.reach('loginScreen');

  await second.signIn('ivo@kavrin.example', 'marble');
  for (const tab of [first, second]) await expect.poll(() => viewer(tab), {timeout: 30_000}).toBe('Ivo');
  await first.enter();
  await expect.poll(() => viewer(first), {timeout: 30_000}).toBe('Ivo');
  expect(second.uncaught).toEqual([]);
});

it('keeps each tab of a phone with its own viewer through a reload', async () => {
  const first = await application.open({device: 'phone'});
  await first.signInAsAnna();
  const second = new Visit(await first.page.context().newPage(), first.url, first.device);
  await second.enter();
  await second.shown('screen_home').waitFor();
  await second.page.evaluate(() => {
    const marek = mw.customer.profiles.find(({name}) => name === 'Marek');
    return mw.customer.setProfile(marek, '1234');
  });
  // The first tab is reloaded after the second has changed its viewer, so a choice stored for both
  // would show up here as the wrong name.
  await first.page.reload();
  await first.shown('screen_home').waitFor({timeout: 30_000});
  expect([await viewer(first), await viewer(second)]).toEqual(['Anna', 'Marek']);
});

it('shows in one tab what has been put aside and begun in another', async () => {
  const [first, second] = await openTwoTabs();
  // Moves the first tab off Home, so that the later visits to Watchlist and Home open those
  // screens after the change.
  await first.openMenuItem('Search');
  await second.page.evaluate(async () => {
    const film = await mw.catalog.getTitleById('movie-006');
    await mw.customer.getProfile().addToWatchList(film);
    // The bookmark is what should bring the film into the swimlane for continuing; the watchlist
    // entry above serves the other check.
    await mw.customer.getProfile().setBookmark(film, 1500);
  });
  await first.openMenuItem('Watchlist');
  await first.shown('list_item_films').click();
  await first.shown('screen_watchlist').getByTestId('tile_beyond_karahan').waitFor();
  await first.openMenuItem('Home');
  await first.shown('swimlane_continue_watching').getByTestId('tile_beyond_karahan').waitFor();
});

it('leaves a login where it is when a link leads to another back office', async () => {
  const visit = await application.open({brand: 'demonstration', settings: {backOfficeSelection: true}});
  await visit.signInAsAnna();
  await visit.enter('/home?BO_CODE=Staging');
  await visit.reach('loginScreen');
  expect(await visit.page.evaluate(() => mw.bo.getBackOfficeCode())).toBe('Staging');
  // Entering without the link's code leads back to 'Prod', where choosing a profile is enough: the
  // earlier login has survived the visit to the other back office.
  await visit.enter();
  await visit.chooseProfile('Anna');
  await visit.shown('screen_home').waitFor();
  expect(await visit.page.evaluate(() => mw.bo.getBackOfficeCode())).toBe('Prod');
});

it('knows on the return to Home what has become a favourite elsewhere, and what has been locked', async () => {
  const [first, second] = await openTwoTabs({settings: {backOffice: 'query'}});
  await first.openMenuItem('Search');
  await second.page.evaluate(async () => {
    await mw.customer.getProfile().addChannelToFavorites('station-0005');
    await mw.customer.getProfile().setIsPCEnabled(true);
  });
  await first.openMenuItem('Home');
  // Reads the first tab's own profile, and is true only when both changes have arrived there.
  const isKnown = () =>
    first.page.evaluate(() => {
      const profile = mw.customer.getProfile();
      return profile.isFavoriteChannel('station-0005') && profile.isPCEnabled;
    });
  await expect.poll(isKnown, {timeout: 20_000}).toBe(true);
});
