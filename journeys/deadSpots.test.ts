/*
 * Registers Hanna while requests are refused or the network is gone, and checks that she gets on
 * without starting over. `register` fills four pages in a fixed order and leaves each through a
 * press function: `persist` presses until the next page is there, `persistFromDeadSpot` makes its
 * first press without a network. Failures are placed with `refuse` before the requests that they
 * are meant for. The measure is how many errors she had to close on the way.
 */
import {expect, it} from 'vitest';
import {fill} from './support/forms';
import {cards, Shopper} from './support/Shopper';
import {useApplication} from './support/useApplication';
import type {Visit} from './support/Visit';

const application = useApplication();

const credentials = {email: 'hanna@kavrin.example', password: 'windmill', confirmPassword: 'windmill'};
const names = {firstName: 'Hanna', surname: 'Berg'};

/** All that a registration cannot do without. */
const requests = [
  ['GET', '/bo/accounts/*/registration-configuration'],
  ['GET', '/bo/cms/*/consent'],
  ['POST', '/bo/accounts/*/accounts/validate'],
  ['POST', '/bo/accounts/*/accounts'],
  ['POST', '/sso/token'],
  ['GET', '/bo/accounts/*/accounts'],
  ['PUT', '/bo/accounts/*/accounts'],
  ['GET', '/bo/shop/*/subscriptions/public/main'],
  ['GET', '/bo/shop/*/subscriptions/public/user/subscriptions'],
  ['POST', '/bo/accounts/*/accounts/registration-complete'],
] as const;

/**
 * `how` tells the kind of failure, such as `{status: 503}` or `{broken: true, times: 2}`; without
 * `times` one request is hit.
 */
const refuse = (visit: Visit, [method, path]: (typeof requests)[number], how: object) =>
  visit.control('POST', 'answers', {method, path, ...how});

/** Presses the button until the next page is there; answers with the errors that he has closed on the way. */
async function persist(visit: Visit, button: string, next: string): Promise<string[]> {
  const errors: string[] = [];
  // A button that is marked as disabled does not count, so it is left alone until it can be
  // pressed again.
  const free = visit.shown(button).and(visit.page.locator(':not([aria-disabled=true])'));
  const ok = visit.shown('button_ok');
  const goOn = async () => {
    if (await ok.isVisible()) {
      // The text has to be read before the click, which takes the dialog away.
      errors.push(
        await visit.page
          .getByTestId(/^modal/)
          .filter({visible: true})
          .last()
          .innerText(),
      );
      await ok.click();
      // Without this wait the next round could meet the same dialog while it closes, and count it
      // twice.
      await ok.waitFor({state: 'hidden'});
    }
    // Comes after the look for a dialog, so that an error lying over the next page is closed and
    // counted too.
    if (await visit.shown(next).isVisible()) return true;
    // Meanwhile the next page may have taken its place.
    if (await free.isVisible()) await free.click({timeout: 1000}).catch(() => {});
    return false;
  };
  // Rounds follow at 300 milliseconds until one finds the next page; after 30 seconds the test
  // fails.
  await expect.poll(goOn, {timeout: 30_000, interval: 300}).toBe(true);
  return errors;
}

/** As `persist`, from a dead spot of a second on. */
const persistFromDeadSpot: typeof persist = async (visit, button, next) => {
  await visit.cutNetwork();
  // This press falls into the dead spot. `persist` takes over once the network is back, and closes
  // whatever error it has brought.
  await visit.shown(button).click();
  await visit.page.waitForTimeout(1000);
  await visit.restoreNetwork();
  return persist(visit, button, next);
};

/** From the first page to the plans; answers with the errors of the first page. */
async function register(visit: Visit, press = persist): Promise<string[]> {
  await fill(visit, credentials);
  await visit.shown('toggle').last().click();
  const errors = await press(visit, 'button_next', 'input_firstName');
  await fill(visit, names);
  await press(visit, 'button_submit', 'input_city');
  await fill(visit, {addressLine1: 'Mill Lane 1', postalCode: '12345', city: 'Ulm', countryCode: 'DE'});
  await press(visit, 'button_next', 'input_pin');
  // Has to stay a text: as a number, this PIN would shrink to 42.
  await fill(visit, {pin: '0042'});
  await press(visit, 'button_submit', 'tile_plan_32');
  return errors;
}

it.each([
  ['each request is refused once', {status: 503}],
  ['each request is cut, also when it is sent again', {broken: true, times: 2}],
])('a registration goes on where %s', async (_, failure) => {
  const visit = await application.open({settings: {paymentMethods: ['stripe']}});
  // All failures are in place before the first press, so each waits for the first request of its
  // method and path. The accounts path is listed once each for GET, POST and PUT.
  for (const request of requests) await refuse(visit, request, failure);
  await persist(visit, 'button_register', 'input_email');
  // The first page may cost exactly one closed dialog, however many of the placed failures its
  // button meets.
  expect(await register(visit)).toHaveLength(1);

  const hanna = new Shopper(visit);
  await hanna.use(hanna.control('tile_plan_32'));
  await hanna.press('Next');
  await hanna.enterCard(cards.good);
  await hanna.press('Purchase');
  await hanna.see('Your subscription summary');
  // Splits off the first error: no second one may follow it, and the single charge shows that the
  // purchase was not made twice.
  const [error, ...others] = await persist(visit, 'button_stage_result', 'screen_home');
  expect([others, await hanna.charges()]).toEqual([[], [expect.any(Number)]]);
  expect(error).not.toContain('registration failed');
});

it('a registration keeps its page where the network is gone at each press', async () => {
  const visit = await application.open();
  await persist(visit, 'button_register', 'input_email');
  // Nobody writes faster than the rest of the form comes.
  await visit.page.waitForTimeout(3000);
  // Counted from after the opening. A page that loaded itself anew at one of the presses would
  // raise this above 0.
  let loads = 0;
  visit.page.on('load', () => loads++);
  await register(visit, persistFromDeadSpot);
  expect(loads).toBe(0);
});

it('who had only an account to make starts watching at the second press', async () => {
  const visit = await application.open({
    settings: {registrationSteps: 'create'},
    configuration: {Subscriptions: {EnabledCheckSubscriptionState: false}},
  });
  await visit.shown('button_register').click();
  await fill(visit, credentials);
  await visit.shown('toggle').last().click();
  await visit.shown('button_next').click();
  await fill(visit, names);
  await visit.shown('button_submit').click();
  // Refused once, so the first press on `button_stage_result` brings the one error that is
  // counted, and the second leads home.
  await refuse(visit, ['POST', '/bo/accounts/*/accounts/registration-complete'], {status: 503});
  expect(await persist(visit, 'button_stage_result', 'screen_home')).toHaveLength(1);
});
