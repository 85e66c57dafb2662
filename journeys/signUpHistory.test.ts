import {expect, it} from 'vitest';
import {devices} from './support/devices';
import {field, fill, readLink} from './support/forms';
import {cards, Shopper} from './support/Shopper';
import {useApplication} from './support/useApplication';
import {Visit} from './support/Visit';

const application = useApplication();
const email = 'hanna@kavrin.example';
const passwords = {password: 'windmill', confirmPassword: 'windmill'};
const address = {addressLine1: 'Mill Lane 1', postalCode: '12345', city: 'Ulm', countryCode: 'Germany'};

const withoutPlanCheck = {Subscriptions: {EnabledCheckSubscriptionState: false}};

const goBack = (visit: Visit) => visit.page.evaluate(() => history.back());

const fillFirstPages = async (visit: Visit) => {
  await visit.openSignInForm();
  await visit.shown('button_register').tap();
  await fill(visit, {email, ...passwords});
  await visit.shown('toggle').last().tap();
  await visit.shown('button_next').tap();
  await fill(visit, {firstName: 'Hanna', surname: 'Berg'});
};

/** To where the new customer is told of the letter that activates his account. */
const awaitLetter = async () => {
  const visit = await application.open({
    device: 'phone',
    settings: {registrationSteps: 'create', autoActivation: false},
    configuration: withoutPlanCheck,
  });
  await fillFirstPages(visit);
  await visit.shown('button_submit').tap();
  await visit.shown('button_stage_result').waitFor();
  return visit;
};

it("takes the browser's Back as a step back, and asks before it signs out", async () => {
  const visit = await application.open({device: 'phone'});
  await fillFirstPages(visit);
  await goBack(visit);
  expect(await field(visit, 'email').inputValue()).toBe(email);
  await visit.shown('button_link').first().tap();
  await visit.shown('modal').waitFor();
  await goBack(visit);
  await visit.shown('modal').waitFor({state: 'hidden'});
  expect(await field(visit, 'email').inputValue()).toBe(email);
  await visit.shown('button_next').tap();
  await visit.shown('button_submit').tap();

  await fill(visit, address);
  await visit.shown('button_next').tap();
  await fill(visit, {pin: '0042'});
  await goBack(visit);
  await expect.poll(() => field(visit, 'countryCode').inputValue()).toBe('DE');
  for (const state of ['visible', 'hidden', 'visible'] as const) {
    await goBack(visit);
    await visit.shown('modal_logout').waitFor({state});
  }
  await visit.shown('modal_logout').getByTestId('button_ok').tap();
  await visit.shown('screen_credentials').waitFor();
});

it('leaves the registration by Back from its first page', async () => {
  const visit = await application.open({device: 'phone'});
  await fillFirstPages(visit);
  await goBack(visit);
  await field(visit, 'email').waitFor();
  await goBack(visit);
  await visit.shown('screen_credentials').waitFor();
});

it('waits with the new customer for the letter that activates his account', async () => {
  const visit = await awaitLetter();
  await visit.shown('button_stage_result').tap();
  await visit.page.getByText('Your account has not been activated').waitFor();
  await fetch(await readLink(visit));
  await visit.shown('button_login').tap();
  await visit.shown('screen_home').waitFor();
});

it('still waits for that letter after the page was loaded anew, but keeps no password', async () => {
  const visit = await awaitLetter();
  await visit.page.reload();
  await visit.shown('button_stage_result').waitFor();
  await visit.page.getByText('Resend').tap();
  await visit.page.getByText('The confirmation has been sent again').waitFor();
  expect(
    await visit.page.evaluate(() => JSON.stringify([{...localStorage}, {...sessionStorage}])),
  ).not.toContain(passwords.password);
  await visit.shown('button_stage_result').tap();
  await visit.shown('screen_credentials').waitFor();
  expect(await field(visit, 'username').inputValue()).toBe(email);
  await visit.shown('button_register').tap();
  await field(visit, 'email').waitFor();
});

it('tells nobody of that letter once somebody has signed in', async () => {
  const visit = await awaitLetter();
  await visit.enter();
  await visit.signInAsAnna();
  await visit.page.evaluate(() => mw.bo.logout());
  await visit.openSignInForm();
  await visit.shown('button_register').tap();
  await field(visit, 'email').waitFor();
});

it.each(['phone', 'television'] as const)('leads a guest back to his film on a %s', async device => {
  const visit = await application.open({device});
  const details = visit.page.getByTestId(/screen_(new_)?media_details/).filter({visible: true});
  await visit.browseAsGuest();
  await visit.goTo('/asset?id=movie-001');
  await details.waitFor();
  await visit.activate(visit.page.getByText('Sign up / Sign in').filter({visible: true}).first());
  if (device === 'phone') {
    await visit.openSignInForm();
    await visit.shown('button_register').tap();
    await field(visit, 'email').waitFor();
    // He remembers that he has an account.
    await goBack(visit);
  }
  await visit.signIn('anna@kavrin.example', 'sunflower');
  await visit.chooseProfile('Anna');
  await details.waitFor();
});

it.each(['is looked at again', 'sells'])('finds what was bought on another device when it %s', async how => {
  const one = await application.open({
    device: 'tablet',
    settings: {paymentMethods: ['stripe']},
    configuration: withoutPlanCheck,
  });
  const context = await one.page.context().browser()?.newContext(devices.tablet.browser);
  if (!context) throw new TypeError('No browser');
  const other = new Visit(await context.newPage(), one.url, 'tablet');
  await other.enter();
  for (const visit of [one, other]) {
    await visit.signIn('greta@kavrin.example', 'orchard');
    if (visit === one) {
      await fill(visit, address);
      await visit.shown('button_next').tap();
    }
    await fill(visit, {pin: '0042'});
    await visit.shown('button_submit').tap();
  }
  await one.shown('tile_plan_30').tap();

  const greta = new Shopper(other);
  await greta.use(greta.control('tile_plan_32'));
  await greta.press('Next');
  await greta.enterCard(cards.good);
  await greta.press('Purchase');
  await greta.see('Your subscription summary');
  await context.close();

  if (how === 'sells') await one.shown('button_next').tap();
  else for (const isHidden of [true, false]) await one.setHidden(isHidden);
  await one.shown('button_stage_result').waitFor();
  const plans = await one.page.evaluate(
    async () => (await mw.subscriptions.getMainUserSubscriptions()).length,
  );
  expect(plans).toBe(1);
});
