/*
 * Follows customers whose subscription does not let them in at once from the sign-in to the
 * service: Clara, whose plan is suspended, and Ben, who has yet to choose one. Payment from two
 * tabs, by way of a bank and with a gift code each have a test, as has a television that can take
 * no payment. Settings given on opening and answers placed through `control` decide how the
 * operator behaves; `charges` tells what was paid.
 */
import {expect, it} from 'vitest';
import {expectFocus} from './support/forms';
import {latePaymentMethods} from './support/latePaymentMethods';
import {cards, Shopper} from './support/Shopper';
import {useApplication} from './support/useApplication';
import {Visit} from './support/Visit';

const application = useApplication();

it('an unpaid plan is paid, once, from two tabs, and opens the service in both', async () => {
  const clara = new Shopper(await application.open({device: 'desktop'}));
  await clara.visit.signIn('clara@kavrin.example', 'lighthouse');
  await clara.see('Your subscription was suspended.');
  const {page, url} = clara.visit;
  // A page of the same browser context shares the storage of the first, so Clara needs no second
  // sign-in here.
  const other = new Shopper(new Visit(await page.context().newPage(), url, 'desktop'));
  await other.visit.enter();
  await other.press('Continue');
  // Both tabs must offer the payment before either pays; otherwise this one could load after the
  // payment and would have nothing to notice.
  await other.button('Retry payment').waitFor();
  await clara.press('Continue');
  await clara.press('Retry payment');
  await clara.see('Payment complete');
  await clara.press('Start browsing');
  await clara.control('screen_home').waitFor();
  // Nothing is pressed in this tab meanwhile: it has to learn by itself that the plan is paid.
  await other.button('Retry payment').waitFor({state: 'hidden'});
  await other.press('Close');
  await other.control('screen_home').waitFor();
  expect(await clara.charges()).toHaveLength(1);
});

it('a first plan is bought by way of the bank, whose page leads back here, however late the payment methods are', async () => {
  const settings = {paymentMethods: ['adyen'], adyenResult: 'RedirectShopper'};
  // `as const` keeps brand and device as literals; in an object declared apart from the call they
  // would widen to `string`.
  const preparation = {
    brand: 'demonstration',
    device: 'phone',
    settings,
    before: latePaymentMethods,
  } as const;
  const ben = new Shopper(await application.open(preparation));
  await ben.visit.signIn('ben@kavrin.example', 'paperboat');
  await ben.press('Continue');
  await ben.see('Choose your plan');
  await ben.press('Confirm');
  await ben.enterCard(cards.good);
  await ben.press('Confirm');
  // A link, unlike the buttons before it: it stands on the page of the bank and leads back to the
  // application.
  await ben.use(ben.visit.page.getByRole('link', {name: 'Confirm'}));
  await ben.see('has been granted');
  await ben.press('Ok');
  await ben.see('Terms of use');
  expect(await ben.charges()).toEqual([15.99]);
});

it('a gift that is refused speaks of no payment, and a failed check of one that was redeemed says so', async () => {
  const ben = new Shopper(await application.open({device: 'desktop'}));
  // Stops at the last press, as the outcome differs: the first run is refused, the second goes
  // through.
  const redeem = async () => {
    await ben.press('Redeem Code');
    await ben.type('input_voucher_code', 'GIFT3');
    await ben.press('Activate');
    await ben.see('Gift code activated');
    await ben.press('Confirm');
  };
  await ben.visit.signIn('ben@kavrin.example', 'paperboat');
  await ben.press('Continue');
  const refusal = {status: 400, body: {errors: [{errorCode: 'VoucherNotAvailable'}]}};
  // Refuses only the redeeming itself. The activation before it still succeeds, so the error comes
  // after `Confirm`.
  await ben.visit.control('POST', 'answers', {path: '*/redeem-voucher/*', method: 'POST', ...refusal});
  await redeem();
  await ben.see('An error has occurred');
  expect(
    await ben.visit.page
      .getByText(/payment/i)
      .filter({visible: true})
      .count(),
  ).toBe(0);
  await ben.press('Try again');
  await redeem();
  await ben.see('You have successfully selected your subscription plan');
  // The gift is redeemed by now. What fails is the query of the subscriptions after `Start
  // browsing`, and the second press gets through.
  await ben.visit.control('POST', 'answers', {path: '*/user/subscriptions', status: 500});
  await ben.press('Start browsing');
  await ben.see('An error has occurred');
  await ben.press('Ok', 'Start browsing');
  await ben.see('Terms of use');
});

it('a television without a payment method can only check again, and Back signs out', async () => {
  const visit = await application.open({device: 'television', settings: {paymentMethods: []}});
  const clara = new Shopper(visit);
  await visit.signIn('clara@kavrin.example', 'lighthouse');
  await clara.see('Please visit our website');
  await expectFocus(visit, 'button_continue');
  await visit.press('Enter');
  await clara.see('still inactive');
  await clara.press('Ok');
  // Once the message is closed the focus has to be back on the button, or the keys of a television
  // would lead nowhere.
  await expectFocus(visit, 'button_continue');
  await visit.press('Escape');
  await visit.shown('screen_credentials').waitFor();
});
