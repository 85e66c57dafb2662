/*
 * Buys, changes and redeems subscriptions while the answer to the decisive request is late or
 * refused, and checks that nobody pays twice or is offered the same thing again. `outwait` makes
 * the page give up on a request that the server still completes, after which the tile shows
 * "Processing..." until the truth is known. Each of these tests prepares the delay just before the
 * step it is meant for, and most end by comparing the charges that were recorded.
 */
import type {Page} from 'playwright';
import {expect, it} from 'vitest';
import {cards, Shopper} from './support/Shopper';
import type {Preparation} from './support/Stage';
import {useApplication} from './support/useApplication';
import {Visit} from './support/Visit';

const application = useApplication();
const processing = 'Your payment is being processed';

async function openAsAnna(preparation: Preparation = {device: 'desktop'}): Promise<Shopper> {
  const anna = new Shopper(await application.open(preparation));
  await anna.visit.signInAsAnna();
  await anna.openSubscriptions();
  return anna;
}

/** The next request there is answered only after the page has given it up. */
async function outwait({visit}: Shopper, path: string): Promise<void> {
  // The server holds its answer for 9000 milliseconds while the page waits 4000. For about five
  // seconds the page has given up without knowing whether the payment went through.
  await visit.control('POST', 'answers', {path, delay: 9000});
  await visit.page.evaluate(() => {
    // The shorter limit lives in the running page alone, so a reload brings the configured one
    // back.
    Object.defineProperty(mw.configuration, 'httpRequestTimeout', {value: 4000, configurable: true});
  });
}

const buttonOnTile = (page: Page, tile: string, button: string) =>
  page.getByTestId(`tile_subscription_${tile}`).getByTestId(`button_${button}`).filter({visible: true});

it('an add-on whose payment takes long is sold on no screen and in no tab, until it is there', async () => {
  const anna = await openAsAnna();
  const {page} = anna.visit;
  // The second page belongs to the same browser context and so shares its storage. It needs no
  // sign-in, only the choice of a profile.
  const other = new Visit(await page.context().newPage(), anna.visit.url, 'desktop');
  const otherTab = other.page;
  await otherTab.goto(page.url());
  await other.chooseProfile('Anna');
  await buttonOnTile(otherTab, 'sport', 'purchase').waitFor();

  await outwait(anna, '*/subscription/start');
  await anna.pressOnTile('sport', 'Purchase');
  await anna.press('Confirm', 'Next');
  await anna.see('Arena Pass · €9.99');
  await anna.press('Purchase');
  await anna.see(processing);
  await anna.press('Start browsing');
  await anna.tile('sport').getByText('Processing...').waitFor();
  // The second tab took no part in the purchase, yet it must stop offering the add-on while the
  // payment is open.
  await buttonOnTile(otherTab, 'sport', 'processing...').waitFor();
  await Promise.all([page, otherTab].map(async tab => buttonOnTile(tab, 'sport', 'manage').waitFor()));
  // A repeated purchase would show as a second entry, so the list is compared as a whole and not
  // just searched for the amount.
  expect(await anna.charges()).toEqual([9.99]);
});

it('who cannot read what he has is sold nothing, and can try again', async () => {
  const anna = await openAsAnna({device: 'phone'});
  // Nine failures leave room for repeated attempts, and the reload makes the page read the
  // subscriptions again under these conditions.
  await anna.visit.control('POST', 'answers', {path: '*/subscription/information', status: 500, times: 9});
  await anna.visit.page.reload();
  await anna.button('Try again').waitFor();
  // Not knowing what the customer has must not be taken for having nothing, which would offer her
  // a plan that she may already own.
  expect(await anna.button('Purchase').count()).toBe(0);
  await anna.visit.control('DELETE', 'answers');
  await anna.press('Try again');
  await anna.tile('main').waitFor();
});

it('a first plan whose payment takes long lets its buyer in by itself, also after a reload, paid once', async () => {
  const ben = new Shopper(await application.open({device: 'desktop'}));
  await ben.visit.signIn('ben@kavrin.example', 'paperboat');
  await ben.press('Continue', 'Confirm', 'Next');
  await ben.see('Your order');
  await ben.enterCard(cards.good);
  await outwait(ben, '*/subscription/start');
  await ben.press('Purchase');
  await ben.see(processing);
  // The reload discards what the page remembered in its variables, and the notice still has to
  // come back. The buyer then gets in without pressing anything more.
  await ben.visit.page.reload();
  await ben.see(processing);
  await ben.see('Terms of use');
  expect(await ben.charges()).toHaveLength(1);
});

it('a payment that is finished with a card that does not pay is a problem, and nothing else', async () => {
  const anna = await openAsAnna({device: 'phone'});
  await anna.pressOnTile('sport', 'Purchase');
  await anna.press('Confirm', 'Next', 'Add a payment method');
  await anna.enterCard(cards.challenged);
  await anna.press('Save card');
  await anna.use(anna.control('tile_card_3155'));
  // The bank's refusal leaves a payment that was begun and not completed, so the tile offers to
  // finish it instead of a new purchase.
  await anna.press('Purchase', 'Bank refuse', 'Ok');
  await anna.pressOnTile('sport', 'Finish payment');
  await anna.press('Try again', 'Add a payment method');
  await anna.enterCard('4000000000000259');
  await anna.press('Save card');
  await anna.use(anna.control('tile_card_0259'));
  await anna.press('Purchase');
  await anna.see('Payment problem');
  // Two cards were tried and neither paid, so the list of charges must be empty.
  expect(await anna.charges()).toEqual([]);
});

it('a change of plan that takes long is not offered again', async () => {
  const anna = await openAsAnna();
  await anna.pressOnTile('main', 'Manage');
  await anna.press('Change plan');
  await anna.use(anna.control('tile_plan_33'));
  await anna.press('Next');
  await anna.type('input_pin', '1234');
  // The delay is set after the PIN has been typed, so that it meets the upgrade request sent by
  // "Confirm".
  await outwait(anna, '*/user/upgrade');
  await anna.press('Confirm');
  await anna.see(processing);
  await anna.press('Ok');
  await anna.tile('main').getByText('Processing...').waitFor();
  // "Manage" returns only when the change has been settled, so the charges are read after the
  // outcome is known.
  await buttonOnTile(anna.visit.page, 'main', 'manage').waitFor();
  expect(await anna.charges()).toEqual([1.33]);
});

it('a code that takes long is redeemed once, and the price is right afterwards', async () => {
  const anna = await openAsAnna({device: 'phone'});
  await anna.pressOnTile('main', 'Manage');
  await anna.see('Manage Your Plan');
  await anna.press('Redeem Code');
  await anna.type('input_voucher_code', 'WELCOME20');
  await anna.press('Add');
  await anna.button('Activate').waitFor();
  // The pattern is wide, so the delay waits until "Activate" is offered; set earlier, it could be
  // used up by a request made while the code was being added.
  await outwait(anna, '*/user/subscription/*');
  await anna.press('Activate');
  await anna.tile('main').getByText('Processing...').waitFor();
  await anna.pressOnTile('main', 'Manage');
  // The plan is opened again because the price must reflect the redeemed code, although the page
  // never received the answer to its activation.
  await anna.see('€9.59');
});
