/*
 * Takes a shopper from sign-up to a plan and checks what the way there costs. The tests share
 * reachPlans, which signs in, fills in address and PIN, chooses plan 32 and hands over a Shopper;
 * they differ in the device, the settings and what happens after the choice. From there they press
 * through the stages by label, and judge the outcome by the text on the page or by the list of
 * charges.
 */
import {expect, it} from 'vitest';
import {fill} from './support/forms';
import {latePaymentMethods} from './support/latePaymentMethods';
import {cards, Shopper} from './support/Shopper';
import type {Preparation} from './support/Stage';
import {useApplication} from './support/useApplication';

const application = useApplication();

async function reachPlans(preparation: Preparation): Promise<Shopper> {
  // The preparation is spread last, so a test could replace the brand as well as add its own
  // settings.
  const visit = await application.open({brand: 'demonstration', ...preparation});
  await visit.signIn('greta@kavrin.example', 'orchard');
  await fill(visit, {addressLine1: 'Mill Lane 1', postalCode: '12345', city: 'Ulm', countryCode: 'DE'});
  await visit.shown('button_next').click();
  await fill(visit, {pin: '0042'});
  await visit.shown('button_submit').click();
  const greta = new Shopper(visit);
  await greta.control('tile_plan_32').scrollIntoViewIfNeeded();
  await greta.use(greta.control('tile_plan_32'));
  return greta;
}

it('an Oxxo order of a sign-up outlives a reload, and gives way to the free plan', async () => {
  const greta = await reachPlans({device: 'tablet', settings: {paymentMethods: ['stripe', 'spinpro']}});
  await greta.press('Next', 'Payment method spinpro', 'Purchase');
  await greta.see('Your purchase is pending');
  await greta.control('image_pending').waitFor();
  await greta.visit.page.reload();
  // The reload leads back to the PIN form, so the PIN has to be entered again before the pending
  // order can be cancelled.
  await fill(greta.visit, {pin: '0042'});
  await greta.press('Submit');
  await greta.press('Cancel order', 'Cancel subscription');
  await greta.control('tile_plan_30').scrollIntoViewIfNeeded();
  await greta.use(greta.control('tile_plan_30'));
  await greta.press('Next', 'Stage result');
  await greta.see('Terms of use');
});

it('a sign-up goes on after the return from the bank, however late the payment methods are', async () => {
  const greta = await reachPlans({
    device: 'desktop',
    before: latePaymentMethods,
    settings: {paymentMethods: ['adyen'], adyenResult: 'RedirectShopper'},
  });
  await greta.press('Next');
  await greta.enterCard(cards.maestro);
  await greta.press('Purchase');
  await greta.use(greta.visit.page.getByRole('link', {name: 'Confirm'}));
  await greta.see('Your subscription summary');
  // The return from the bank must finish the payment once, not start a second one.
  expect(await greta.charges()).toHaveLength(1);
  // Back must not find the bank's answer again, and begin anew.
  const {page} = greta.visit;
  await page.mouse.click(5, 5);
  await page.evaluate(() => history.back());
  // The summary is already on the screen, so without this wait the next check would pass before a
  // wrong restart had time to show.
  await page.waitForTimeout(2000);
  await greta.see('Your subscription summary');
});

it('a gift code that could not be redeemed is still there on the way back', async () => {
  const greta = await reachPlans({device: 'desktop'});
  await greta.press('Redeem Code');
  await greta.type('input_voucher_code', 'GIFT3');
  await greta.press('Activate');
  const refusal = {status: 400, body: {errors: [{errorCode: 'VoucherNotAvailable'}]}};
  // This is set after Activate, so that the refusal meets the redeeming and not the entry of the
  // code.
  await greta.visit.control('POST', 'answers', {path: '*/redeem-voucher/*', method: 'POST', ...refusal});
  await greta.press('Next', 'Stage result', 'Next');
  await greta.see('Your subscription summary');
  expect(await greta.charges()).toEqual([]);
});
