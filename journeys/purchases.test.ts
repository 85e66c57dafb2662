/*
 * Buys and rents films under awkward timing: double presses, lost or late answers, reloads, second
 * tabs and clocks moved forward. A test usually opens a film with openFilm, pays with pay and ends
 * in expectPlayable, which ties the offer to watch to an exact number of charges. The group pays
 * by card, partly through Adyen, and the two tests after it put the film on the bill with a PIN.
 * Delays and cut answers have to be in place before the step that sends the request, so their
 * order within a test matters.
 */
import {describe, expect, it} from 'vitest';
import {desktopBrowsers} from './support/browsers';
import {cards, Shopper} from './support/Shopper';
import type {Preparation} from './support/Stage';
import {useApplication} from './support/useApplication';
import {Visit} from './support/Visit';

const application = useApplication();

/**
 * The preparation is spread last, so a test can replace the brand as well. The function does not
 * wait for the film page to load; the first use of a button does that.
 */
async function openFilm(preparation: Preparation, id = 'movie-010'): Promise<Shopper> {
  const visit = await application.open({brand: 'demonstration', ...preparation});
  await visit.signInAsAnna();
  await visit.goTo(`/asset?id=${id}`);
  return new Shopper(visit);
}

const offerButton = ({visit}: Shopper, verb: 'rent' | 'buy') =>
  visit.page.locator(`[data-testid^=button_${verb}]`).filter({visible: true}).last();

/** Another one, at the same film. */
async function openTab({visit: {page, url}}: Shopper): Promise<Shopper> {
  // The new page shares the sign-in of its context, so only the profile has to be chosen. Its
  // device is fixed as desktop, so the first shopper should be on one, too.
  const other = new Shopper(new Visit(await page.context().newPage(), url, 'desktop'));
  await other.visit.page.goto(page.url());
  await other.visit.chooseProfile('Anna');
  // As long as the film is on offer here, this tab has not heard of any purchase.
  await offerButton(other, 'buy').waitFor();
  return other;
}

/**
 * The first press opens the card form and the second submits it. Both use one locator, which finds
 * the last visible offer button at the time of each press.
 */
async function pay(shopper: Shopper, verb: 'rent' | 'buy') {
  await shopper.use(offerButton(shopper, verb));
  await shopper.enterCard(cards.good);
  await shopper.use(offerButton(shopper, verb));
}

/**
 * The charges are read once, without polling, so the Watch button has to come first as the sign
 * that the purchase is through.
 */
async function expectPlayable(shopper: Shopper, charges: number) {
  await shopper.button('Watch').waitFor();
  expect(await shopper.charges()).toHaveLength(charges);
}

describe('a film by card', () => {
  it.each(desktopBrowsers)('is rented once, in spite of a double press, in %s', async browserName => {
    const anna = await openFilm({browserName});
    await anna.use(offerButton(anna, 'rent'));
    await anna.enterCard('4000000000000002');
    await anna.use(offerButton(anna, 'rent'));
    await anna.control('text_card_error').filter({hasText: /\w/}).waitFor();
    await anna.visit.write(anna.control('input_card_number'), cards.good);
    // After the refusal the button has to be enabled again before it is pressed. Both clicks then
    // happen in one call inside the page, so no answer and no later task can come between them to
    // lock the button.
    await offerButton(anna, 'rent')
      .and(anna.visit.page.locator(':not([aria-disabled=true])'))
      .evaluate((button: HTMLElement) => [button.click(), button.click()]);
    await anna.see(/for a period of 2 days/);
    await anna.press('Close');
    // Three submissions, one refused and two at once, must come to a single charge.
    await expectPlayable(anna, 1);
    await anna.press('Watch');
    await anna.visit.playing();
  });

  it('is shown while its price hangs, though not to watch, and is sold when that comes', async () => {
    const visit = await application.open({brand: 'demonstration', device: 'phone'});
    await visit.signInAsAnna();
    const anna = new Shopper(visit);
    let answer = () => {};
    // The promise runs its function at once, so answer is the real release before any request is
    // held. Until it is called, each request for a price waits in the route below.
    const answered = new Promise<void>(resolve => (answer = resolve));
    await visit.page.route(/\/pricing\//, route => answered.then(() => route.continue()));
    await visit.goTo('/asset?id=movie-013');
    await anna.button('Watchlist').waitFor({timeout: 10_000});
    // The watchlist button proves that the page is up, so the missing buttons are not just late.
    await expect(visit.shown('button_watch').or(offerButton(anna, 'rent')).count()).resolves.toBe(0);
    answer();
    await pay(anna, 'rent');
    await anna.press('Close');
    await expectPlayable(anna, 1);
  });

  it('is in progress until the order settles', async () => {
    const anna = await openFilm({device: 'phone', settings: {settlementTime: 60_000}});
    await pay(anna, 'buy');
    await anna.see('Your transaction is in progress');
    await anna.press('Ok');
    // She is away when it settles: an open page would notice.
    const address = anna.visit.page.url();
    await anna.visit.page.goto('about:blank');
    // The order settles after 60 seconds, and the server's clock is moved by 61, one second past
    // that.
    await anna.visit.control('PATCH', 'settings', {clockOffset: 61_000});
    await anna.visit.page.goto(address);
    await expectPlayable(anna, 1);
  });

  it("is paid once when the bank's answer is lost and the page reloads before the back office knows", async () => {
    const anna = await openFilm({device: 'desktop'});
    const {page} = anna.visit;
    await anna.cutAnswer('/bank/confirm-card-payment');
    const isProcess = (url: URL) => url.pathname.includes('process');
    // The first request with "process" in its path is caught and never continued, so it does not
    // reach the back office. The promise settles when that request is made, and because of times
    // the next one, after the reload, goes through.
    const held = new Promise(resolve => void page.route(isProcess, resolve, {times: 1}));
    await pay(anna, 'buy');
    // Reloading earlier could interrupt the payment before it got this far, which would be another
    // case.
    await held;
    await page.reload();
    await anna.visit.chooseProfile('Anna');
    await anna.see('you have just purchased');
    await anna.press('Close');
    await expectPlayable(anna, 1);
  });

  it('is confirmed in one tab while another looks at the film, and both know when it is paid', async () => {
    const anna = await openFilm({device: 'desktop'});
    await anna.use(offerButton(anna, 'buy'));
    await anna.enterCard(cards.challenged);
    await anna.use(offerButton(anna, 'buy'));
    await anna.button('bank_confirm').waitFor();
    // Opened while the bank still waits for its confirmation; openTab itself checks that the film
    // is on offer there.
    const other = await openTab(anna);
    await anna.press('bank_confirm');
    await anna.see('you have just purchased');
    // The other tab is not reloaded: it has to learn of the purchase by itself.
    await expectPlayable(other, 1);
  });

  it('is there already for who has its form open while another tab buys it', async () => {
    const anna = await openFilm({device: 'desktop'});
    const other = await openTab(anna);
    await other.use(offerButton(other, 'buy'));
    // The form is filled in and left open, so that its submission comes only after the first tab
    // has paid.
    await other.enterCard(cards.good);
    await pay(anna, 'buy');
    await anna.see('you have just purchased');
    await other.use(offerButton(other, 'buy'));
    await other.see('The movie has already been acquired');
    await other.press('Ok');
    await expectPlayable(other, 1);
  });

  it('is delivered to who has left it while the bank was answering, and comes up on Home', async () => {
    const visit = await application.open({brand: 'demonstration', device: 'phone'});
    const hana = new Shopper(visit);
    await visit.signIn('hana@kavrin.example', 'lantern');
    const row = (title: string) => visit.page.getByText(title, {exact: true}).filter({visible: true});
    // Each try scrolls 600 pixels further and then counts the row, so polling this function moves
    // down Home until "Free to watch" comes up.
    const scrollOn = async () => {
      await visit.shown('swimlane_stack').evaluate(list => list.scrollBy(0, 600));
      return row('Free to watch').count();
    };
    /** The row would stand above that one. */
    const findNoneOnHome = async () => {
      await expect.poll(scrollOn, {timeout: 30_000, interval: 200}).toBe(1);
      // Also satisfied when the row was never there, as before the purchase.
      await row('Bought and rented').waitFor({state: 'detached'});
    };
    await findNoneOnHome();
    await visit.goTo('/asset?id=movie-010');
    // Five seconds are enough to leave the film while the confirmation is still under way.
    await visit.control('POST', 'answers', {path: '/bank/confirm-card-payment', delay: 5000});
    await pay(hana, 'buy');
    // The request to the bank shows that the payment has begun; leaving before that could stop it
    // altogether.
    await expect.poll(() => visit.requests('/bank/cards'), {timeout: 10_000}).toHaveLength(1);
    await visit.goTo('/home');
    await findNoneOnHome();
    // The row has to come by itself, on a Home that was opened before the purchase was known.
    await row('Bought and rented').waitFor();
    expect(await hana.charges()).toHaveLength(1);
  });

  it('through Adyen that takes longer than its request is not for sale meanwhile', async () => {
    const anna = await openFilm({device: 'tablet', settings: {paymentMethods: ['adyen']}});
    // The server takes six seconds over the payment, but the page is told below to give up after
    // three. It therefore has no answer while the charge is still coming, and must not offer the
    // film again.
    await anna.visit.control('POST', 'answers', {path: '*/payments/public', method: 'POST', delay: 6000});
    await anna.visit.page.evaluate(() => {
      Object.defineProperty(mw.configuration, 'httpRequestTimeout', {value: 3000, configurable: true});
    });
    await pay(anna, 'buy');
    await anna.see('Your transaction is in progress');
    await anna.press('Ok');
    await anna.button('Order in progress').waitFor();
    await expect.poll(() => anna.charges(), {timeout: 10_000}).toHaveLength(1);
    // The reload drops the shortened timeout along with all else the page had in memory, so the
    // order in progress must be known from elsewhere.
    await anna.visit.page.reload();
    await anna.see('Your transaction is in progress');
    expect(await offerButton(anna, 'buy').count()).toBe(0);
  });

  it('through Adyen that the bank never decides on is for sale again after a day, which is told once', async () => {
    const settings = {paymentMethods: ['adyen'], adyenResult: 'Pending'};
    const anna = await openFilm({device: 'phone', settings});
    const {page} = anna.visit;
    await pay(anna, 'buy');
    await anna.see('Your transaction is in progress');
    await anna.press('Ok');
    await anna.button('Order in progress').waitFor();
    // Adds 90,000,000 milliseconds, which is 25 hours and so just over a day. The original
    // function is kept first, or the new one would call itself without end. Only Date.now is
    // moved; new Date() and timers go on as before.
    await page.evaluate(() => {
      const {now} = Date;
      Date.now = () => now() + 90_000_000;
    });
    await offerButton(anna, 'buy').waitFor();
    const notice = page.getByText('Your transaction cannot be finished').filter({visible: true});
    const address = page.url();
    await anna.visit.goTo('/home');
    // Coming back to the film within the same page brings the notice; the moved clock is still in
    // force then.
    await anna.visit.goTo('/asset?id=movie-010');
    await notice.waitFor();
    await anna.press('Ok');
    // Leaving the application ends the changed clock, so the notice must stay away because it was
    // told and not because of the time.
    await page.goto('about:blank');
    await page.goto(address);
    await offerButton(anna, 'buy').waitFor();
    expect(await notice.count()).toBe(0);
  });

  it("through Adyen goes on after the bank's page, refused or confirmed", async () => {
    const settings = {paymentMethods: ['adyen'], adyenResult: 'RedirectShopper'};
    const anna = await openFilm({device: 'desktop', settings});
    // The bank's page replaces the application, which starts afresh on the way back and asks for
    // the profile again.
    const answerBank = async (name: string) => {
      await anna.use(anna.visit.page.getByRole('link', {name}));
      await anna.visit.chooseProfile('Anna');
    };
    await pay(anna, 'rent');
    await answerBank('Refuse');
    await anna.see('Generic error');
    await anna.press('Close');
    await pay(anna, 'buy');
    await answerBank('Confirm');
    await anna.see('you have just purchased');
    // The bank's result comes back in the address and must be gone from it once it has been used.
    expect(anna.visit.page.url()).not.toContain('redirectResult');
    await anna.press('Close');
    // The refused rental leaves no charge, so the purchase is the only one.
    await expectPlayable(anna, 1);
  });

  it('through Adyen is not paid again when the answer to the payment is lost', async () => {
    const anna = await openFilm({device: 'tablet', settings: {paymentMethods: ['adyen']}});
    await anna.visit.page.route(
      url => url.pathname.includes('payment'),
      async route => {
        // Requests without a reference go on as usual. One with it is carried out in full by fetch
        // and then aborted: the server has the payment, while the page sees only a failed request.
        // There is no limit on how often, so a repeat would lose its answer, too.
        if (!route.request().postData()?.includes('referenceId')) return route.fallback();
        await route.fetch();
        return route.abort();
      },
    );
    await anna.use(offerButton(anna, 'buy'));
    await anna.enterCard(cards.good);
    // A slip would be paid days later.
    expect(await anna.visit.page.getByText('Boleto').count()).toBe(0);
    await anna.use(offerButton(anna, 'buy'));
    await anna.see('Your transaction is in progress');
    await anna.press('Ok');
    await anna.button('Order in progress').waitFor();
    // Only later is it certain that no request for it is still under way.
    await anna.visit.page.evaluate(() => {
      // Moves the page's clock by 125 seconds, a little over two minutes; the film must then turn
      // out to be paid, still with one charge.
      const {now} = Date;
      Date.now = () => now() + 125_000;
    });
    await expectPlayable(anna, 1);
  });
});

it('a film on the bill is in progress while that takes longer than its request', async () => {
  const anna = await openFilm({device: 'desktop', settings: {backOffice: 'query'}}, 'movie-101');
  await anna.use(offerButton(anna, 'buy'));
  await anna.use(anna.visit.at('modal').getByTestId(/^button_buy/));
  // The query address serves other calls as well, so the delay is tied to the text of the
  // purchase. Nine seconds are well beyond the four that the page waits.
  const purchase = {path: '*/query/', contains: 'actionName="Purchase"', delay: 9000};
  await anna.visit.control('POST', 'answers', purchase);
  await anna.visit.page.evaluate(() => {
    Object.defineProperty(mw.configuration, 'httpRequestTimeout', {value: 4000, configurable: true});
  });
  // The PIN sends the purchase, so the delay and the short timeout had to be set before it.
  await anna.visit.enterPin('0000');
  await anna.see('Your payment is being processed');
  await anna.press('Ok');
  await anna.button('Order in progress').waitFor();
  expect(await offerButton(anna, 'buy').count()).toBe(0);
  // No reload here: the page has to find out by itself that the late purchase went through.
  await anna.button('Watch').waitFor();
});

it('the last of four rentals is put on the bill by remote control, and the film then bought to keep', async () => {
  const anna = await openFilm({device: 'television', settings: {backOffice: 'query'}}, 'movie-101');
  // Goes from the price to the closed message for either kind of purchase. The price is checked
  // before the PIN, so a wrong choice fails before anything is put on the bill.
  const confirm = async (verb: 'rent' | 'buy', price: string) => {
    await anna.see(`add ${price} to your fee`);
    await anna.use(offerButton(anna, verb));
    await anna.visit.enterPin('0000');
    await anna.see('Congratulations');
    await anna.press('Close');
  };
  await anna.use(offerButton(anna, 'rent'));
  await anna.use(anna.control('tile_product_16-movie-101'));
  await anna.visit.press('ArrowRight');
  // The price asked for next, €7.49, has to be that of the choice made last here.
  await anna.use(anna.control('tile_product_17-movie-101'));
  await anna.press('Ok');
  await confirm('rent', '€7.49');
  await anna.button('Watch').waitFor();
  // A rented film can be watched but must stay on offer to buy; that offer goes only once it is
  // bought.
  await anna.use(offerButton(anna, 'buy'));
  await confirm('buy', '€12.99');
  await offerButton(anna, 'buy').waitFor({state: 'hidden'});
});
