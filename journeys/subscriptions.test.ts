/*
 * Plays a customer's purchases, plan changes and payments in a real browser against a local
 * operator. `open` starts a visit with an operator run of its own, signs in and leaves a Shopper
 * on the subscriptions screen. The tests then press and read through that Shopper, and use control
 * requests to make the operator lose or delay its answers. Most end by comparing the operator's
 * list of charges, because a screen that reports success cannot show that money was taken twice.
 */
import {describe, expect, it} from 'vitest';
import {latePaymentMethods} from './support/latePaymentMethods';
import {cards, Shopper} from './support/Shopper';
import {obeyPolicy} from './support/obeyPolicy';
import type {Preparation} from './support/Stage';
import {useApplication} from './support/useApplication';

const application = useApplication();
/**
 * The keys are the users that `open` accepts, and each is also the first part of the user's
 * sign-in address.
 */
const passwords = {anna: 'sunflower', hana: 'lantern'};
const welcome = (name: string) => `Your access to ${name} has been granted!`;

async function open(user: keyof typeof passwords, preparation: Preparation): Promise<Shopper> {
  // The brand stands first, so a preparation that names another one replaces it.
  const visit = await application.open({brand: 'demonstration', ...preparation});
  // This way also chooses a profile and waits for the home screen. `signIn` returns as soon as the
  // form is sent, so the other branch has to wait for home itself.
  if (user === 'anna') await visit.signInAsAnna();
  else {
    await visit.signIn(`${user}@kavrin.example`, passwords[user]);
    await visit.shown('screen_home').waitFor();
  }
  const shopper = new Shopper(visit);
  // Returns once the tile "main" is visible, so a test may press on tiles at once; a user without
  // that tile would time out here.
  await shopper.openSubscriptions();
  return shopper;
}

/**
 * Settings for the operator. With "RedirectShopper" the tests answer the bank through links, with
 * "IdentifyShopper" through buttons such as "Bank confirm".
 */
const throughAdyen = (adyenResult: string) => ({paymentMethods: ['adyen'], adyenResult});
/**
 * The bank's answers are links found by role and name, whereas `press` looks for test ids that
 * begin with "button_".
 */
const answerBank = (shopper: Shopper, answer: string) =>
  shopper.use(shopper.visit.page.getByRole('link', {name: answer}));

describe('by card', () => {
  it('a plan is bought once at the price of its voucher, whatever is pressed twice or lost', async () => {
    const anna = await open('anna', {device: 'desktop'});
    await anna.pressOnTile('cinema', 'Purchase');
    await anna.see('Choose your plan');
    await anna.press('Redeem Code');
    // The spaces around the code are deliberate: it has to be accepted all the same. The plan
    // costs 6.99 without a voucher, and a fifth less is 5.592, shown and charged as 5.59.
    await anna.type('input_voucher_code', ' WELCOME20 ');
    await anna.press('Activate');
    await anna.see('€5.59');
    await anna.press('Confirm', 'Next');
    await anna.control('tile_card_4242').waitFor();
    // Set up just before the purchase: the operator starts the subscription, but the application
    // never hears of it and must find out without paying again.
    await anna.cutAnswer('*/subscription/start');
    await anna.pressTwice('Purchase');
    await anna.see(welcome('Cinema Club'));
    await anna.press('Start browsing');
    await anna.tile('cinema').getByTestId('button_manage').waitFor();
    // A second start, from the double press or from a retry after the lost answer, would show here
    // as another 5.59.
    expect(await anna.charges()).toEqual([5.59]);
  });

  it("a payment left at the bank's question is finished after a reload", async () => {
    const anna = await open('anna', {device: 'phone'});
    await anna.pressOnTile('sport', 'Purchase');
    await anna.press('Confirm', 'Next', 'Add a payment method');
    await anna.enterCard(cards.challenged);
    await anna.press('Save card');
    // Saved cards are named by their last four digits, here those of `cards.challenged`.
    await anna.use(anna.control('tile_card_3155'));
    await anna.press('Purchase');
    // The reload must come after the bank has asked; earlier, there might be no payment yet to
    // finish.
    await anna.button('Bank confirm').waitFor();
    await anna.visit.page.reload();
    await anna.pressOnTile('sport', 'Finish payment');
    // Now the bank's own answer is lost after it has done its work, so success has to be learned
    // in another way.
    await anna.cutAnswer('/bank/confirm-card-payment');
    await anna.press('Bank confirm');
    await anna.see('Your subscription is active');
    expect(await anna.charges()).toEqual([9.99]);
  });

  it('an upgrade costs what was shown, once, and a downgrade waits', async () => {
    const anna = await open('anna', {device: 'desktop'});
    // Goes from the tile to the confirmation of the given plan and stops there, since the PIN and
    // what follows differ between upgrade and downgrade.
    const choose = async (plan: string) => {
      await anna.pressOnTile('main', 'Manage');
      await anna.press('Change plan');
      await anna.use(anna.control(`tile_plan_${plan}`));
      await anna.press('Next');
    };
    await choose('33');
    await anna.see('charged additionally €1.33');
    await anna.type('input_pin', '9999');
    await anna.press('Confirm');
    await anna.see('Wrong PIN');
    // `type` replaces what the field holds, so the wrong PIN need not be erased first.
    await anna.type('input_pin', '1234');
    await anna.cutAnswer('*/user/upgrade');
    await anna.pressTwice('Confirm');
    await anna.see('You have successfully changed your subscription plan.');
    await anna.press('Ok');
    await choose('31');
    await anna.type('input_pin', '1234');
    await anna.press('Confirm', 'Ok');
    await anna.pressOnTile('main', 'Manage');
    // A single pattern, so one text must name both the plan that ends and the one that follows it.
    await anna.see(/current Premium plan is going to expire soon.* new Start plan/);
    // Only the upgrade costs anything; the downgrade adds no charge on the day it is chosen.
    expect(await anna.charges()).toEqual([1.33]);
  });

  it('the card is changed, and the plan cancelled, restored and ended today', async () => {
    const anna = await open('anna', {device: 'tablet'});
    await anna.pressOnTile('main', 'Manage');
    await anna.press('Change payment method');
    await anna.use(anna.control('tile_card_1881'));
    await anna.press('Confirm', 'Yes');
    await anna.see('has been changed successfully');
    await anna.press('Ok', 'Cancel subscription');
    // Both ways to cancel must be on offer before the plain one is taken, which leaves a plan that
    // can be restored.
    await anna.control('button_cancel_today').waitFor();
    await anna.press('Cancel subscription', 'Ok');
    await anna.pressOnTile('main', 'Restore');
    await anna.type('input_pin', '1234');
    await anna.press('Confirm');
    await anna.see('successfully restored');
    await anna.press('Ok');
    await anna.pressOnTile('main', 'Manage');
    // The same text is pressed twice: first to open the choice, then to confirm it once "Cancel
    // today" is selected.
    await anna.press('Cancel subscription', 'Cancel today', 'Cancel subscription', 'Ok');
    // Asks the middleware in the page, repeatedly, as its list may change a moment after "Ok".
    // Zero means that the plan is gone, not merely due to expire.
    await expect
      .poll(() =>
        anna.visit.page.evaluate(async () => (await mw.subscriptions.getMainUserSubscriptions()).length),
      )
      .toBe(0);
  });

  it("the first card of a customer is entered on Hyp's own page, and pays", async () => {
    // To the browser the two host names are different origins, so the card page in the frame is
    // foreign to the application although one server sends both.
    const anna = await open('anna', {
      device: 'desktop',
      settings: {paymentMethods: ['hyp']},
      // The card house is the operator's server by its other name.
      before: visit => obeyPolicy(visit, new URL(visit.url).origin.replace('127.0.0.1', 'localhost')),
    });
    await anna.pressOnTile('sport', 'Purchase');
    await anna.press('Confirm');
    await anna.use(anna.visit.page.frameLocator('iframe').getByRole('link', {name: 'Save the card'}));
    await anna.see(welcome('Arena Pass'));
    // No "Purchase" was pressed: saving the card in the frame is what pays.
    expect(await anna.charges()).toEqual([9.99]);
  });
});

it('an Oxxo order is cancelled, and the next one paid at the counter', async () => {
  const anna = await open('anna', {device: 'desktop'});
  // Orders the plan and returns the reference under the barcode, leaving the receipt open.
  const order = async () => {
    await anna.pressOnTile('sport', 'Purchase');
    await anna.press('Confirm', 'Payment method spinpro', 'Purchase');
    return anna.control('barcode').innerText();
  };
  const cancelled = await order();
  // Listens before the press, as the download could otherwise begin unnoticed.
  const download = anna.visit.page.waitForEvent('download');
  await anna.press('Save the receipt');
  expect((await download).suggestedFilename()).toBe('oxxo-receipt.pdf');
  await anna.press('Close', 'Cancel order', 'Cancel subscription');
  const reference = await order();
  // Paying the cancelled reference must take no money; if it did, the charges below would hold two
  // amounts.
  await anna.payAtCounter(cancelled);
  await anna.payAtCounter(reference);
  await anna.press('Close');
  await anna.tile('sport').getByText('ACTIVE').waitFor();
  expect(await anna.charges()).toEqual([9.99]);
});

describe('through Adyen', () => {
  it('a bill and an upgrade are paid by way of the bank, and a reload repeats nothing', async () => {
    const hana = await open('hana', {device: 'phone', settings: throughAdyen('RedirectShopper')});
    // Ends with the answer given at the bank; the caller waits for the outcome.
    const payBill = async (answer: string) => {
      await hana.pressOnTile('main', 'Make a payment');
      await hana.press('Next', 'Pay');
      await answerBank(hana, answer);
    };
    await payBill('Refuse');
    await hana.see('Payment problem');
    await hana.press('Close');
    await payBill('Confirm');
    await hana.see('Your payment has been processed successfully');
    await hana.press('Close');

    await hana.pressOnTile('main', 'Manage');
    await hana.press('Change plan');
    // On the phone the plan is chosen by scrolling to it, without a tap.
    await hana.control('tile_plan_32').scrollIntoViewIfNeeded();
    await hana.see('You will now be charged');
    await hana.press('Next');
    await hana.type('input_pin', '0000');
    await hana.press('Confirm', 'Pay');
    await answerBank(hana, 'Confirm');
    await hana.see('You can now enjoy the content.');
    await hana.see('€0.67');
    await hana.visit.page.reload();
    await hana.tile('main').waitFor();
    // One each for the refused bill, the paid bill and the upgrade. A fourth would mean that the
    // reload had sent a confirmation again.
    expect(await hana.visit.requests('confirm-payment')).toHaveLength(3);
    expect(await hana.charges()).toEqual([7.99, 0.67]);
  });

  it('a bill whose confirmation takes long is not offered again', async () => {
    const hana = await open('hana', {device: 'phone', settings: throughAdyen('IdentifyShopper')});
    await hana.pressOnTile('main', 'Make a payment');
    await hana.press('Next', 'Pay');
    await hana.button('Bank confirm').waitFor();
    await hana.visit.control('POST', 'answers', {path: '*/confirm-payment', delay: 9000});
    // The client gives up after 3 seconds while the answer takes 9, so it cannot know whether the
    // bill was paid. The limit is lowered only now, to leave the earlier requests their usual
    // time.
    await hana.visit.page.evaluate(() => {
      Object.defineProperty(mw.configuration, 'httpRequestTimeout', {value: 3000, configurable: true});
    });
    await hana.press('Bank confirm');
    await hana.see('Your payment is being processed');
    await hana.press('Close');
    const processing = hana.tile('main').getByText('Processing...');
    await processing.waitFor();
    // Whether it is paid is known before the bills are read anew.
    await hana.visit.control('POST', 'answers', {
      path: '*/payments/public/subscription/payments',
      method: 'GET',
      delay: 1500,
      times: 99,
    });
    await processing.waitFor({state: 'hidden', timeout: 40_000});
    // `count` does not wait, so this looks at the moment "Processing..." disappears, while the
    // bills are still delayed by 1.5 seconds. A button offered from the old bills would be caught.
    expect(await hana.button('Make a payment').count()).toBe(0);
    expect(await hana.charges()).toEqual([7.99]);
  });

  it('a voucher outlives the way to the bank, also one that was refused there, however late the payment methods are', async () => {
    const settings = throughAdyen('RedirectShopper');
    const anna = await open('anna', {device: 'tablet', settings, before: latePaymentMethods});
    await anna.pressOnTile('cinema', 'Purchase');
    await anna.see('Choose your plan');
    await anna.press('Redeem Code');
    await anna.type('input_voucher_code', 'FIVEOFF');
    await anna.press('Activate');
    // 6.99 less 5 is 1.99; the same price must still stand after the refusal.
    await anna.see('€1.99');
    await anna.press('Confirm');
    await anna.enterCard(cards.good);
    await anna.press('Confirm');
    await answerBank(anna, 'Refuse');
    await anna.see('Payment problem');
    await anna.press('Ok');
    await anna.pressOnTile('cinema', 'Finish payment');
    await anna.see('Cinema Club · €1.99');
    await anna.enterCard(cards.good);
    await anna.press('Confirm');
    await answerBank(anna, 'Confirm');
    await anna.see(welcome('Cinema Club'));
    // Back at the bank's page, the same payment is confirmed a second time; it must be welcomed
    // again but charged once.
    await anna.visit.page.goBack();
    await answerBank(anna, 'Confirm');
    await anna.see(welcome('Cinema Club'));
    expect(await anna.charges()).toEqual([1.99]);
  });

  it('a challenge can be left and answered, and a bank slip is paid later', async () => {
    const anna = await open('anna', {device: 'desktop', settings: throughAdyen('IdentifyShopper')});
    await anna.pressOnTile('cinema', 'Purchase');
    await anna.press('Confirm');
    await anna.enterCard(cards.maestro);
    // Leaving the challenge returns to the form with the card still entered, so "Confirm" alone
    // asks the bank again.
    await anna.press('Confirm', 'Bank cancel', 'Confirm');
    await anna.button('Bank confirm').waitFor();
    // The key goes to whatever has the focus, so the bank's question must have put it on its
    // confirming button.
    await anna.visit.press('Enter');
    await anna.see(welcome('Cinema Club'));
    await anna.press('Start browsing');

    await anna.pressOnTile('sport', 'Purchase');
    await anna.press('Confirm', 'Adyen boletobancario');
    await anna.pressTwice('Confirm');
    await anna.press('Bank slip copy');
    await anna.see('Copied the number to the clipboard');
    const reference = await anna.button('Bank slip copy').innerText();
    // Listens before the press that opens the page for printing; closing that page below also
    // shows that it came.
    const slip = anna.visit.page.context().waitForEvent('page');
    await anna.press('Bank slip print');
    await (await slip).close();
    await anna.press('Bank slip close');
    await anna.tile('sport').getByText('Print bank slip').waitFor();
    // The button's text holds more than the number, and `payAtCounter` trims only the ends, so
    // everything but digits is removed here.
    await anna.payAtCounter(reference.replace(/\D/g, ''));
    expect(await anna.charges()).toEqual([6.99, 9.99]);
  });
});
