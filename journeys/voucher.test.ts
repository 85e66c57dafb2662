/*
 * Redeems vouchers through the screens of a television and of a desktop browser, and checks what
 * the viewer is told after each answer. `Shopper` wraps a visit and does the typing, pressing and
 * reading.
 */
import {expect, it} from 'vitest';
import {walkTo} from '@/journeys/support/forms';
import {Shopper} from './support/Shopper';
import {useApplication} from './support/useApplication';

const application = useApplication();

it('a code opens its film, after a wrong one and a gift of the plan that is there', async () => {
  const visit = await application.open({
    device: 'television',
    configuration: {UI: {MainMenuSlug: 'full-menu'}},
  });
  const anna = new Shopper(visit);
  await visit.signInAsAnna();
  await visit.openMenuItem('Voucher');
  // Needs the input to be on screen, hence the `Try again` after each refusal.
  const redeem = async (code: string) => {
    await anna.type('input_voucher_code', code);
    await visit.page.keyboard.press('Enter');
    await anna.press('Activate');
  };
  await redeem('GIFT3');
  await anna.see('The product has already been acquired');
  await anna.press('Try again');
  await redeem('WRONG');
  await anna.see('Invalid coupon number');
  await anna.press('Try again');
  // The blanks around the code must do no harm: it is accepted all the same.
  await redeem(' FILMNIGHT ');
  await anna.see('Voucher Activated');
  // The film is loaded after the answer has been shown.
  await walkTo(visit, 'ArrowUp', 'tile_one_summer_in_lisbon');
  await visit.page.keyboard.press('Enter');
  await visit.shown('screen_new_media_details').getByText('One Summer in Lisbon').first().waitFor();
});

it('a gift whose code is refused is not called activated', async () => {
  const anna = new Shopper(await application.open({device: 'desktop'}));
  await anna.visit.signInAsAnna();
  await anna.openSubscriptions();
  await anna.press('Redeem Code');
  await anna.type('input_voucher_code', 'FILMCLUB');
  await anna.press('Add');
  await anna.see('Promo code activated');
  const refusal = {status: 400, body: {errors: [{errorCode: 'VoucherNotAvailable'}]}};
  // No `times` is given, and the test counts on a single refusal, as the second Purchase has to
  // succeed.
  await anna.visit.control('POST', 'answers', {path: '*/redeem-voucher/*', method: 'POST', ...refusal});
  await anna.press('Purchase');
  await anna.see('An unexpected error occurred');
  // Read once the error is shown, so that the earlier message has had its chance to go.
  expect(await anna.visit.page.getByText('Promo code activated').count()).toBe(0);
  // The code is not typed again: this try relies on what the screen has kept.
  await anna.press('Purchase');
  await anna.tile('cinema').getByText('Gift Code').waitFor();
});
