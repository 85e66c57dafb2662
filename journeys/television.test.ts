/*
 * Works the television build by keys and follows the focus, which `visit.focused` gives as a test
 * ID. Each test opens its own visit on the stage that the file shares. The application answers a
 * key with some delay, so the tests poll for the focus or the channel before they send a key that
 * depends on it.
 */
import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';

const application = useApplication();

it('is worked by the keys of a remote control alone, from the sign-in to the next channel and back home', async () => {
  const visit = await application.open({device: 'television'});
  const {keyboard} = visit.page;
  const expectFocus = (testID: string) => expect.poll(visit.focused).toBe(testID);
  // Gives 0 or 1, as a page has one focused element at most; so it also serves as a yes or no
  // further down.
  const isInBar = () => visit.at('menubar').locator(':focus').count();
  await expectFocus('input_username');
  await visit.press('Enter');
  await keyboard.type('anna@kavrin.example');
  await visit.press('ArrowDown', 'Enter');
  await keyboard.type('sunflower');
  await visit.press('ArrowDown');
  await expectFocus('button_sign_in');
  await visit.press('Enter');
  await visit.chooseProfile('Anna');
  await visit.at('screen_home').locator(':focus').waitFor({state: 'attached'});

  await visit.press('Escape');
  await expectFocus('button_home');
  await visit.press('ArrowRight', 'Enter');
  await expect.poll(visit.playing).toBe('Kavrin One');
  await visit.frames(25);
  await expect.poll(isInBar).toBe(0);
  await visit.press('ChannelUp');
  await expect.poll(visit.playing).toBe('Kavrin Two');
  await visit.frames(25);

  // The first Back may only close what lies over the picture.
  await visit.press('Escape');
  await visit.frames(5);
  // Asked once, not polled: if the first Back has already led to the bar, a second would go on to
  // the home screen, and the check of the button below would fail.
  if (!(await isInBar())) await visit.press('Escape');
  await expectFocus('button_live_tv');
  await visit.press('Escape');
  await visit.shown('screen_home').waitFor();
  // Another title or none will do; only the channel that was left must be gone.
  await expect.poll(visit.playing).not.toBe('Kavrin Two');
  await expect.poll(visit.focused).toBeDefined();
});

it('opens a screen by its key, above which Back returns the focus to where it was', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna();
  const focus = visit.at('screen_home').locator(':focus');
  await focus.waitFor({state: 'attached'});
  // Read after the wait above, so that it names an element and the comparison at the end is not
  // between two undefined values.
  const before = await visit.focused();
  await visit.goTo('/home/mediaDetail?mediaId=movie-001&mediaType=Title');
  await visit.page
    .getByTestId(/^screen_.*detail/)
    .locator(':focus')
    .waitFor({state: 'attached'});
  await visit.press('Escape');
  await focus.waitFor({state: 'attached'});
  expect(await visit.focused()).toBe(before);

  await visit.press('Guide');
  await visit.shown('screen_epg').first().waitFor();
});

it('a page that is still loading takes no key for itself, nor does the menu bar above it', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna();
  const expectFocus = (testID: string) => expect.poll(visit.focused).toBe(testID);
  await visit
    .shown('screen_home')
    .getByTestId(/^swimlane_/)
    .first()
    .waitFor();
  await expectFocus('promotional_banner_strip');
  await visit.press('ArrowDown');
  await expectFocus('vertical_stack');
  // Set only when home has its focus, so that home itself loads undelayed. The high count keeps
  // the delay in force through both rounds of the loop.
  await visit.control('POST', 'answers', {path: '*', times: 10_000, delay: 300});
  const openFilm = async (...keys: string[]) => {
    await visit.press('Enter');
    // No focus means that the film's page has replaced home but has nothing to focus yet. The keys
    // have to fall into that gap.
    await expect.poll(visit.focused).toBeUndefined();
    await visit.press(...keys);
  };
  // First the page's code has yet to come, then only what it shows.
  for (const keys of [
    ['ArrowRight', 'ArrowRight'],
    ['ArrowUp', 'ArrowRight', 'Enter'],
  ]) {
    // If the page or the bar had used one of these keys, the focus would end up elsewhere than on
    // the button.
    await openFilm(...keys);
    await expectFocus('button_watch');
    await visit.press('Escape');
    await expectFocus('vertical_stack');
    // The same keys with Back behind them: it leads back to home even while the page loads.
    await openFilm(...keys, 'Escape');
    await expectFocus('vertical_stack');
  }

  // The bar that a page hides has no more say in it.
  await visit.press('Guide', 'ArrowRight', 'ArrowRight');
  await expectFocus('epg_grid');
});

it('a page that does not come offers another try, which has the focus', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna();
  // Fails only the script of the details screen, whatever follows the hyphen in its name; all
  // other requests go through.
  await visit.page.route(/MediaDetailsScreen-/, route => route.abort('internetdisconnected'));
  await visit.goTo('/home/mediaDetail?mediaId=movie-001&mediaType=Title');
  await expect.poll(visit.focused).toBe('button_try_again');
  await visit.press('Escape');
  await visit.at('screen_home').locator(':focus').waitFor({state: 'attached'});
});
