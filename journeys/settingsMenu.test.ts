/*
 * Goes through the settings as a list of rows with panes or pages behind them, by remote control,
 * mouse and touch. The tests follow the focus between list and pane, the PIN in front of the
 * protected screen, the feedback form and the dialogs that must go when their page is left. Most
 * start from openSettings, which signs in and waits for the list; feedback is judged by the
 * requests that were recorded, not just by the message on the screen.
 */
import {expect, it} from 'vitest';
import {expectFocus, walkTo} from '@/journeys/support/forms';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';
import {allFilms} from '@/operator/catalogue/catalogue';

const application = useApplication();

const row = (visit: Visit, name: string) => visit.shown(`list_item_${name}`);
/**
 * Takes the last match, as the same text may stand in more than one place in the dialogs.
 */
const button = (visit: Visit, name: RegExp) =>
  visit.page
    .getByTestId(/^modal/)
    .getByText(name)
    .last();
/**
 * Tells by the focused element whether the focus is in the list; with nothing focused the answer
 * is false.
 */
const isInList = ({page}: Visit) =>
  page.evaluate(() => Boolean(document.activeElement?.closest('[data-testid=main_screen]')));
/**
 * Picks out the requests whose body mentions feedbackKey and joins their feedback into one flat
 * list, so a test can compare the whole of what was sent.
 */
const sentFeedback = async (visit: Visit) =>
  (await visit.requests(''))
    .filter(({body}) => body?.includes('feedbackKey'))
    .flatMap(({body}) => JSON.parse(body).feedback);

async function openSettings(visit: Visit): Promise<void> {
  await visit.signInAsAnna();
  await visit.openMenuItem('Settings');
  await visit.shown('screen_settings').waitFor();
}

it('opens a row beside the list, enters it by Right and leaves it by Left and by Back', async () => {
  const visit = await application.open({device: 'television'});
  await openSettings(visit);
  await walkTo(visit, 'ArrowDown', 'list_item_feedback');
  await visit.press('Enter');
  await visit.shown('screen_settings_feedback').waitFor();
  await expectFocus(visit, 'list_item_feedback');

  for (const key of ['ArrowLeft', 'Escape']) {
    await visit.press('ArrowRight');
    // The focus must have left the list before the next key, or that key would be pressed on the
    // row itself and the test would prove nothing.
    await expect.poll(() => isInList(visit)).toBe(false);
    await visit.press(key);
    await expectFocus(visit, 'list_item_feedback');
  }

  await visit.activate(visit.shown('button_something_else'));
  await walkTo(visit, 'ArrowDown', 'button_send_feedback');
  await visit.press('Enter');
  await visit.page.getByText('Your feedback has been sent').waitFor();
  expect(await sentFeedback(visit)).toMatchObject([{feedbackKey: 'other'}]);
});

it('gives the focus back to the row when Right has come too early for a pane without a control', async () => {
  const visit = await application.open({device: 'television'});
  await openSettings(visit);
  await walkTo(visit, 'ArrowDown', 'list_item_language');
  await visit.press('Enter');
  await visit.shown('screen_settings_language').waitFor();
  await walkTo(visit, 'ArrowDown', 'list_item_customer');
  // The events are sent within a single call, so Right follows Enter before the pane can have
  // loaded anything. Separate presses would leave time in between. The focused element is read
  // again for each event, in case the one before has moved the focus.
  await visit.page.evaluate(() => {
    for (const key of ['Enter', 'ArrowRight'])
      for (const type of ['keydown', 'keyup'])
        document.activeElement?.dispatchEvent(
          new KeyboardEvent(type, {key, bubbles: true, cancelable: true}),
        );
  });
  // The order of these two counts: the focus first leaves the list and then returns. Waiting for
  // true alone would succeed before anything had happened.
  await expect.poll(() => isInList(visit)).toBe(false);
  await expect.poll(() => isInList(visit)).toBe(true);
  await expectFocus(visit, 'list_item_customer');
});

it('fills in the rows of the account that are known only after it has been opened', async () => {
  const visit = await application.open({device: 'phone'});
  // Answers about feedback are held back for 3 seconds, which leaves time to see the account
  // without that row.
  await visit.control('POST', 'answers', {path: '*feedback*', times: 9, delay: 3000});
  await openSettings(visit);
  await row(visit, 'my_account').tap();
  await row(visit, 'customer').waitFor();
  // isVisible looks once and does not wait, so the row must still be absent at this moment; the
  // next line then waits for it to appear.
  expect(await row(visit, 'feedback').isVisible()).toBe(false);
  await row(visit, 'feedback').waitFor();
});

it.each(['television', 'tablet'] as const)(
  '%s: a protected screen closes when the settings are left',
  async device => {
    const visit = await application.open({device});
    await openSettings(visit);
    await visit.activate(row(visit, 'parental_control'));
    await visit.enterPin('1234');
    await visit.shown('screen_settings_parental_control').waitFor();
    await visit.openMenuItem('Home');
    await visit.shown('screen_home').waitFor();
    await visit.openMenuItem('Settings');
    // Waits until the list is drawn; a count of 0 on a screen still empty would prove nothing.
    await row(visit, 'language').waitFor();
    expect(await visit.at('screen_settings_parental_control').count()).toBe(0);
  },
);

it('signs out only after the question is confirmed', async () => {
  const visit = await application.open({device: 'television'});
  await openSettings(visit);
  await walkTo(visit, 'ArrowDown', 'button_sign_out');
  await visit.press('Enter');
  await visit.activate(button(visit, /^cancel$/i));
  // Cancelling has to put the focus back on the row, as the next Enter relies on it to ask again.
  await expectFocus(visit, 'button_sign_out');
  await visit.press('Enter');
  await visit.activate(button(visit, /^ok$/i));
  await visit.reach('loginScreen');
});

it.each(['desktop', 'phone'] as const)(
  '%s: the PIN is asked once, and no link gets round it',
  async device => {
    const visit = await application.open({device});
    const protectedScreen = visit.page.getByTestId(/^screen_settings_parental/);
    await openSettings(visit);
    await visit.activate(row(visit, 'parental_control'));
    await visit.enterPin('1234');
    await protectedScreen.waitFor();
    expect(await visit.at('modal_pinpad').count()).toBe(0);

    // On a desktop another row replaces the protected screen, while a phone leaves it by going
    // back.
    if (device === 'desktop') await visit.activate(row(visit, 'language'));
    else await visit.page.goBack();
    await protectedScreen.waitFor({state: 'detached'});

    // Both links name the protected screen, one by a parameter and one by its path, and carry a
    // PIN along. The question must be asked all the same.
    await visit.goTo(
      device === 'desktop'
        ? '/settings?subRoute=settingsParentalControl&pin=1234&subRouteProps=1234'
        : '/settings/settingsParentalControl?pin=1234&subRoute=settingsHelp&redirectResult=1',
    );
    await visit.at('modal_pinpad').waitFor();
    expect(await protectedScreen.count()).toBe(0);
    await visit.activate(visit.at('modal_pinpad').getByTestId('button_cancel'));
    await visit.at('modal_pinpad').waitFor({state: 'detached'});
    // With the list back in view, the count below shows that cancelling did not let the screen
    // through.
    await row(visit, 'language').waitFor();
    expect(await protectedScreen.count()).toBe(0);
  },
);

it('keeps the text of a feedback that could not be sent, for a guest on a phone', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.browseAsGuest();
  await visit.openMenuItem('Settings');
  await row(visit, 'my_account').tap();
  await row(visit, 'feedback').tap();
  expect(await row(visit, 'user_consents').count()).toBe(0);
  await button(visit, /^Something else$/).tap();
  await visit.at('input_feedback_details').fill('Too quiet');

  // Only the request that carries the feedback gets a 400; the others go on as usual, so the rest
  // of the page keeps working.
  await visit.page.route('**/*', route =>
    route.request().postData()?.includes('feedbackKey') ? route.fulfill({status: 400}) : route.continue(),
  );
  await button(visit, /^submit$/i).tap();
  await button(visit, /^ok$/i).tap();
  // Has to come before the second attempt, which would otherwise be refused as well.
  await visit.page.unrouteAll();
  expect(await visit.at('input_feedback_details').inputValue()).toBe('Too quiet');

  await button(visit, /^submit$/i).tap();
  await visit.page.getByText('Your feedback has been sent').waitFor();
  // toMatchObject also compares the length of a list, so exactly one feedback is expected: the
  // refused attempt does not count.
  expect(await sentFeedback(visit)).toMatchObject([{feedbackKey: 'other', feedbackFreeText: 'Too quiet'}]);
});

it("takes every dialog away with its page, also by the browser's Back", async () => {
  const visit = await application.open({device: 'phone'});
  const dialog = visit.page.getByTestId(/^modal/).first();
  // Expects a dialog, goes back once and checks both the route reached and that the dialog has
  // gone.
  const leave = async (route: string) => {
    await dialog.waitFor();
    await visit.page.goBack();
    await expect.poll(visit.route).toBe(route);
    await dialog.waitFor({state: 'detached'});
  };
  await visit.signInAsAnna('Lena');
  await visit.openMenuItem('Settings');
  await row(visit, 'parental_control').tap();
  // A single Back takes the dialog and the settings together: the route is 'home', not 'settings'
  // with the dialog closed.
  await leave('home');

  await visit.openMenuItem('Settings');
  await row(visit, 'my_account').tap();
  await row(visit, 'feedback').tap();
  await leave('settings');

  await visit.openMenuItem('Home');
  await visit.goTo(`/asset?id=${allFilms().find(({title}) => title === 'Dead Signal')?.uid}`);
  await leave('home');
});
