/*
 * Drives the settings of a running application: a changed e-mail address, payment cards, a deleted
 * account, another back office and an overridden setting. Each test opens a visit of its own from
 * the shared `application`; three of them do so by way of `open`, which signs Anna in and goes
 * straight to one part of the settings. Codes that are sent by mail come back to the test through
 * `readCode`.
 */
import {expect, it} from 'vitest';
import {Shopper} from './support/Shopper';
import {useApplication} from './support/useApplication';
import type {Visit} from './support/Visit';

const application = useApplication();

/**
 * Gives the code of the last message in the list, and an empty text while there is none, so that a
 * poll on the length can go on until the letter is there.
 */
const readCode = async (visit: Visit) =>
  (await visit.control<{code: string}[]>('GET', 'messages')).at(-1)?.code ?? '';

async function open(subRoute: string) {
  const visit = await application.open({device: 'desktop', brand: 'demonstration'});
  await visit.signInAsAnna();
  await visit.goTo(`/settings?subRoute=${subRoute}`);
  return {visit, anna: new Shopper(visit)};
}

it('the pencil of a desktop leads to a changed e-mail address', async () => {
  const {visit, anna} = await open('settingsPersonalData');
  await anna.use(anna.control('input_email_adress_icon'));
  await expect.poll(() => readCode(visit)).toHaveLength(6);
  await anna.type('input_verification_code', await readCode(visit));
  await anna.press('Continue');
  await anna.type('input_new_email', 'ania@kavrin.example');
  await anna.press('Save');
  await anna.see('EMAIL SENT');
});

it('a card is added and another removed, and Back leads to the subscriptions', async () => {
  const {visit, anna} = await open('settingsSubscriptions');
  await anna.press('Manage payment methods', 'Add a payment method');
  await anna.enterCard('5555555555554444');
  await anna.press('Add your card');
  await anna.control('tile_card_4444').waitFor();
  await anna.press('Delete');
  await anna.use(anna.control('tile_card_1881').getByTestId('card_checkbox'));
  // It pays for her plan.
  expect(await anna.control('tile_card_4242').getByTestId('card_checkbox').count()).toBe(0);
  await anna.press('Delete', 'Ok');
  // The card that stays is looked for as well: a hidden 1881 alone would also fit a list that
  // shows nothing.
  await anna.control('tile_card_4242').waitFor();
  await anna.control('tile_card_1881').waitFor({state: 'hidden'});
  await visit.press('Escape');
  await anna.button('Manage payment methods').waitFor();
});

it('an account is deleted with the mailed code, and is gone', async () => {
  const visit = await application.open({device: 'phone', brand: 'demonstration'});
  const ben = new Shopper(visit);
  await visit.signIn('ben@kavrin.example', 'paperboat');
  // Ben's sign-in ends on this route, from which the menu still leads to the settings.
  await visit.reach('renewSubscription');
  await visit.openMenuItem('Settings');
  await ben.use(ben.control('list_item_my_account'));
  await ben.use(ben.control('list_item_personal_data'));
  await ben.press('Delete account');
  await expect.poll(() => readCode(visit)).toHaveLength(6);
  // As copied from the letter.
  await ben.type('input_verification_code', (await readCode(visit)).replace(/^.../, ' $& '));
  await ben.press('Continue');
  await ben.see('Your account has been deleted');
  await ben.press('Close');
  // The credentials that worked at the start must now be refused; the pattern leaves the wording
  // of the refusal open.
  await visit.signIn('ben@kavrin.example', 'paperboat');
  await ben.see(/invalid|incorrect|wrong/i);
});

it('another back office is in use after the sign-out that its choice brings', async () => {
  const visit = await application.open({brand: 'demonstration', settings: {backOfficeSelection: true}});
  await visit.signInAsAnna();
  await visit.goTo('/settings?subRoute=settingsBackOffice');
  await new Shopper(visit).press('Change Backoffice', 'Staging');
  await visit.reach('loginScreen');
  // Asked of the middleware in the page, since the login screen alone would prove only the
  // sign-out.
  expect(await visit.page.evaluate(() => mw.bo.getBackOfficeCode())).toBe('Staging');
});

it('an overridden setting holds after the reload, until it is restored', async () => {
  const {visit, anna} = await open('settingsAppVersion');
  // Needed once before the change and once after the reload, which closes the opened list: PIN and
  // search are then due again.
  const findEntry = async () => {
    await anna.press('Show');
    // Read from the configuration that the page runs with, so that the test keeps no copy of the
    // PIN.
    await visit.enterPin(await visit.page.evaluate(() => mw.configuration.diagnosticsOptionsPin));
    await anna.press('Show');
    await anna.type('input_config_search', 'helpurl');
  };
  await anna.use(anna.control('toggle'));
  await findEntry();
  await anna.press('Edit');
  await anna.type('input_config_entry', 'https://other.example');
  await anna.press('Ok', 'Reload app');
  await visit.chooseProfile('Anna');
  await findEntry();
  await anna.see('Override value: https://other.example');
  await anna.press('Restore');
  await anna.see('restoring original value');
});
