import {expect, it} from 'vitest';
import {expectFocus, field, fill, readLink, walkTo} from './support/forms';
import {cards, Shopper} from './support/Shopper';
import {useApplication} from './support/useApplication';

const application = useApplication();
const withoutPlanCheck = {Subscriptions: {EnabledCheckSubscriptionState: false}};

const address = {addressLine1: 'Mill Lane 1', postalCode: '12345', city: 'Ulm', countryCode: 'DE'};
const passwords = {password: 'windmill', confirmPassword: 'windmill'};

it('registers a new customer, whose form lives through the login in its middle', async () => {
  const visit = await application.open({settings: {paymentMethods: ['stripe']}});
  await visit.shown('button_register').click();
  await fill(visit, {email: 'no address', password: 'short', confirmPassword: 'short'});
  await visit.shown('toggle').last().click();
  await visit.shown('button_next').click();
  await expect
    .poll(() => visit.shown('input_error_email').innerText())
    .toBe('Invalid format of e-mail address');
  await fill(visit, {email: 'hanna@kavrin.example', ...passwords});
  await visit.shown('button_next').click();

  await fill(visit, {firstName: 'Hanna', surname: 'Berg'});
  await visit.shown('screen_registration').getByTestId('button_back').click();
  expect(await field(visit, 'email').inputValue()).toBe('hanna@kavrin.example');
  await visit.shown('button_next').click();
  await visit.shown('button_submit').click();

  await fill(visit, address);
  await visit.shown('button_next').click();
  await fill(visit, {pin: '0042'});
  await visit.shown('button_submit').click();
  const hanna = new Shopper(visit);
  await hanna.use(hanna.control('tile_plan_32'));
  await hanna.press('Next');
  await hanna.enterCard(cards.good);
  await hanna.pressTwice('Purchase');
  await hanna.see('Your subscription summary');
  expect(await hanna.charges()).toHaveLength(1);
  await visit.shown('button_stage_result').click();
  await visit.shown('screen_home').waitFor();

  expect(await visit.requests('registration-complete')).toHaveLength(1);
  expect(JSON.stringify(await visit.requests('accounts'))).not.toContain('confirmPassword');
});

it('resumes an unfinished registration, and asks before Back signs out', async () => {
  const visit = await application.open({device: 'tablet', configuration: withoutPlanCheck});
  await visit.signIn('greta@kavrin.example', 'orchard');
  await visit.shown('input_addressLine1').waitFor();
  await field(visit, 'addressLine1').blur();
  await visit.press('Escape');
  await visit.shown('modal_logout').getByTestId('button_cancel').click();
  await fill(visit, address);
  await visit.shown('button_next').click();
  await fill(visit, {pin: '0042'});
  await visit.shown('button_submit').click();
  await visit.shown('tile_plan_30').click();
  await visit.shown('button_next').click();
  await visit.shown('button_stage_result').click();
  await visit.page.waitForFunction(() => mw.isInitialized);
});

it('opens the form of a link with its address filled in, but not again after signing out of it', async () => {
  const visit = await application.open({link: '/registration?email=hanna%40kavrin.example'});
  expect(await field(visit, 'email').inputValue()).toBe('hanna@kavrin.example');
  await visit.shown('button_cancel').click();
  await visit.signIn('greta@kavrin.example', 'orchard');
  await visit.shown('input_city').waitFor();
  await visit.shown('button_cancel').click();
  await visit.browseAsGuest();
});

it('reaches every control by arrows, and waits for the activation of the new account', async () => {
  const visit = await application.open({
    device: 'television',
    settings: {registrationSteps: 'create', autoActivation: false},
    configuration: withoutPlanCheck,
  });
  await expectFocus(visit, 'input_username');
  await walkTo(visit, 'ArrowDown', 'button_register');
  await visit.press('Enter');
  await expectFocus(visit, 'input_email');
  await fill(visit, {email: 'hanna@kavrin.example', ...passwords});
  await walkTo(visit, 'ArrowDown', 'button_cancel');
  await visit.press('ArrowUp');
  await walkTo(visit, 'ArrowLeft', 'button_link');
  await walkTo(visit, 'ArrowRight', 'toggle');
  await visit.press('Enter');
  await walkTo(visit, 'ArrowDown', 'button_next');
  await visit.press('Enter');
  await expectFocus(visit, 'input_firstName');
  await fill(visit, {firstName: 'Hanna', surname: 'Berg'});
  await visit.press('ArrowDown', 'Enter');

  await expectFocus(visit, 'button_stage_result');
  await visit.press('Escape', 'ArrowDown', 'Enter');
  await visit.page.getByText('The confirmation has been sent again').waitFor();
  await fetch(await readLink(visit));
  await visit.press('ArrowUp', 'Enter');
  await visit.shown('screen_home').waitFor();
});
