/*
 * Takes code, fonts or the whole network away at chosen moments and checks that the application
 * recovers once they are back. There are two ways to do so: routes in the browser, ended by
 * `comeBack`, and answers prepared on the server, ended by `publish`; each must be undone by its
 * own counterpart. Most tests lose something, wait until the loss has been noticed, restore it and
 * then hand a condition to `arrive`. The last two count page loads instead, because there a
 * restart would cost the viewer a film or a payment.
 */
import {describe, expect, it} from 'vitest';
import {arrive} from '@/journeys/support/arrive';
import {cards, Shopper} from '@/journeys/support/Shopper';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();

/** Nothing comes any more, not even the page. */
const goOffline = ({page}: Visit) => page.route('**/*', route => route.abort('internetdisconnected'));
/**
 * This removes every route of the page, those of `lose` as well as those of `goOffline`. A test
 * that still needs one of them has to set it again afterwards.
 */
const comeBack = ({page}: Visit) => page.unrouteAll();

/** As while a new version is being published. */
const lose = ({page}: Visit, code: RegExp, status = 502) =>
  page.route(code, route => route.fulfill({status, contentType: 'text/javascript'}));

/** As while files are being copied to a server that calls also a missing one good for ever. */
const miss = (visit: Visit, path: string, {status = 404, times = 1000} = {}) =>
  visit.control('POST', 'answers', {
    path,
    times,
    status,
    headers: {'Cache-Control': 'max-age=31536000, immutable', 'Content-Type': 'text/javascript'},
  });
/**
 * Deletes the prepared answers on the server, so the real files are served from then on. Whatever
 * the browser has kept of the earlier answers under their `immutable` header stays with it, which
 * is the harder part of the recovery.
 */
const publish = (visit: Visit) => visit.control('DELETE', 'answers');

const places = [
  ['TV Guide', 'screen_epg'],
  ['Live TV', 'screen_tv'],
  ['Films', 'screen_vod'],
  ['Watchlist', 'screen_watchlist'],
  ['Search', 'screen_search'],
  ['Settings', 'screen_settings'],
] as const;

describe.each(['desktop', 'television'] as const)('on a %s', device => {
  it.each(places)('%s opens that was first asked for without a network', async (title, testID) => {
    const visit = await application.open({device});
    await visit.signInAsAnna();
    await goOffline(visit);
    await visit.openMenuItem(title);
    const failure = visit.shown('page_failure').first();
    await failure.waitFor();
    await comeBack(visit);
    // The two devices recover differently here: the desktop presses "Try again" once, whereas the
    // television gets a function that opens the menu item anew, which `arrive` can use.
    if (device === 'desktop') await failure.getByText('Try again').click();
    const again = device === 'television' ? () => visit.openMenuItem(title) : undefined;
    await arrive(visit, () => visit.shown(testID).first().isVisible(), again);
  });

  it('a dialog opens whose code had not come', async () => {
    const visit = await application.open({device, configuration: {UI: {MainMenuSlug: 'full-menu'}}});
    await visit.signInAsAnna();
    await goOffline(visit);
    await visit.openMenuItem('Voucher');
    await comeBack(visit);
    await arrive(
      visit,
      () => visit.shown('input_voucher_code').isVisible(),
      () => visit.openMenuItem('Voucher'),
    );
  });

  it.each([/\/VODPlayer-/, /\/BrowserPlayer-/, /\/shaka-player/])(
    'a film plays that lacked %s',
    async code => {
      const visit = await application.open({device, before: visit => lose(visit, code)});
      // The wait begins before the sign-in. If it began afterwards, the response could already
      // have passed and the test would hang until its time ran out.
      const isLost = visit.page.waitForResponse(code);
      await visit.signInAsAnna();
      // It is fetched ahead.
      await isLost;
      await comeBack(visit);
      // Playback starts at position 60 of a known film. On a television the same function is also
      // handed to `arrive` as the way to ask again.
      const watch = () => visit.goTo('/home/mediaPlayer?id=movie-001&sourceType=Title&position=60');
      await watch();
      await arrive(visit, visit.isPlaying, device === 'television' ? watch : undefined);
    },
  );

  it.each([
    ['/assets/index-*', 404],
    ['/assets/restBackOffice-*', 502],
    ['/assets/OstrevaSSOAdapter-*', 502],
    // With the script that chooses among the builds, and alone what that one asks for ahead.
    ...(device === 'desktop'
      ? ([
          ['/assets/*', 404],
          ['/assets/signIn-*', 404],
        ] as const)
      : []),
  ] as const)('the start goes on that lacked %s', async (path, status) => {
    // The promise is created inside `before`, ahead of the loading, but is awaited only after
    // `open` has returned. Its condition is the status alone, so the first response with 404 or
    // 502, whichever the row names, settles it.
    let isLost: Promise<unknown> | undefined;
    const visit = await application.open({
      device,
      before: async visit => {
        await miss(visit, path, {status});
        isLost = visit.page.waitForResponse(response => response.status() === status);
      },
    });
    await isLost;
    // The files stay lost for another second after the first failed response, so that an immediate
    // second attempt fails too and the start has to go on trying.
    await visit.page.waitForTimeout(1000);
    await publish(visit);
    await visit.signInAsAnna();
  });
});

it('icons and letters are drawn whose fonts were not there', async () => {
  // With `times: 1` each of the two patterns spoils one answer, and the next request of that type
  // gets the real font.
  const before = (visit: Visit) =>
    Promise.all(['ttf', 'woff2'].map(type => miss(visit, `/assets/*.${type}`, {times: 1})));
  const visit = await application.open({before});
  await visit.signInAsAnna();
  const readStates = () =>
    visit.page.evaluate(() => [...new Set([...document.fonts].map(({status}) => status))].sort());
  // The expected result reads: two requests for a `.ttf` file, the failed one and its repetition,
  // and font states of just "loaded" and "unloaded". A font left in "error" or "loading" would add
  // an entry and fail the comparison.
  const look = async () => [(await visit.requests('.ttf')).length, ...(await readStates())];
  await expect.poll(look, {timeout: 20_000}).toEqual([2, 'loaded', 'unloaded']);
});

it('a screen opens whose files, and those that it shares, were not there', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  // The loss begins after the sign-in, so it strikes the files that the guide needs and has not
  // fetched yet, including those shared with other screens.
  await miss(visit, '/assets/*');
  await visit.openMenuItem('TV Guide');
  await visit.shown('page_failure').first().waitFor();
  await publish(visit);
  await arrive(visit, () => visit.shown('screen_epg').first().isVisible());
});

it('a phone opens its menu however soon the network has gone', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await goOffline(visit);
  await visit.openMenuItem('Kids');
  // A failure page counts as success here: it can appear only if the menu behind the tabs opened
  // and "Kids" could be chosen without the network.
  await visit.shown('page_failure').first().waitFor();
});

it('never takes a film away whose further code is lost, nor restarts for ever', async () => {
  const visit = await application.open();
  const {page} = visit;
  await visit.signInAsAnna();
  await visit.goTo('/home/mediaPlayer?id=movie-001&sourceType=Title&position=60');
  await expect.poll(visit.isPlaying, {timeout: 20_000}).toBe(true);
  // The listener is added once the film is moving, so the loads of the start are not counted and
  // any later one means that the page restarted.
  let loads = 0;
  page.on('load', () => loads++);
  await lose(visit, /\/assets\/.*\.js/);
  await visit.frames(200);
  expect(loads).toBe(0);

  await comeBack(visit);
  // `comeBack` has lifted the loss of all scripts, and now only the guide's code fails. The screen
  // must show its failure while the page itself stays.
  await lose(visit, /\/EpgScreen-/);
  await visit.goTo('/epg');
  await visit.shown('page_failure').first().waitFor();
  // A restart might follow the failure page with some delay, so the count is read again after five
  // seconds.
  await page.waitForTimeout(5000);
  expect(loads).toBe(0);
});

it('keeps the page while a payment is under way', async () => {
  const visit = await application.open({brand: 'demonstration'});
  const anna = new Shopper(visit);
  await visit.signInAsAnna();
  await visit.goTo('/asset?id=movie-010');
  const buy = visit.page.locator('[data-testid^=button_buy]').filter({visible: true}).last();
  await anna.use(buy);
  await anna.enterCard(cards.challenged);
  // The purchase button is used twice: first it leads to the card form, and with the card entered
  // it starts the payment. The bank's confirmation is then left unanswered, which keeps the
  // payment open for the rest of the test.
  await anna.use(buy);
  await anna.button('bank_confirm').waitFor();
  let loads = 0;
  visit.page.on('load', () => loads++);
  // A newer version is out, which is worth a restart at any other time.
  await lose(visit, /\/EpgScreen-/, 404);
  await visit.goTo('/epg');
  await visit.shown('page_failure').first().waitFor();
  await visit.page.waitForTimeout(3000);
  expect(loads).toBe(0);
});
