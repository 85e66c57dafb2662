/*
 * Acts as a customer who goes through the orders in the settings: paying again, cancelling,
 * walking out of a payment, paging and filtering. Most tests start in openOrders, which signs in
 * and waits for the list; the one about an unreadable list signs in by itself, as its list has to
 * fail first. Work on the page then goes through a Shopper built around the visit. Failures are
 * laid down on the server with a POST to answers and lifted with a DELETE, so their place between
 * the steps decides which request meets them.
 */
import {describe, expect, it} from 'vitest';
import {cards, Shopper} from './support/Shopper';
import {useApplication} from './support/useApplication';
import {Visit} from './support/Visit';

const application = useApplication();

/**
 * The test id is matched by its beginning, and the last visible match is taken. The locator is
 * looked up anew at each use, so the same call serves to open the card form and later to submit
 * it.
 */
const offerButton = ({visit}: Shopper, verb: 'rent' | 'buy') =>
  visit.page.locator(`[data-testid^=button_${verb}]`).filter({visible: true}).last();

describe('the orders', () => {
  // Home has to stand before the address changes, and row 899 is the sign that the list has
  // loaded. So each test that starts here can count on 899 being on the first page.
  async function openOrders(device: 'desktop' | 'television' | 'phone'): Promise<Shopper> {
    const visit = await application.open({brand: 'demonstration', device});
    await visit.signIn('ivo@kavrin.example', 'marble');
    await visit.shown('screen_home').waitFor();
    await visit.goTo(device === 'phone' ? '/settings/settingsOrders' : '/settings?subRoute=settingsOrders');
    await visit.shown('table_row_899').waitFor();
    return new Shopper(visit);
  }

  it('one is paid again after a declined card, another is cancelled', async () => {
    const ivo = await openOrders('desktop');
    // The details button has the same test id in each row, so it is looked for inside the row of
    // the order.
    const openOrder = (id: number) => ivo.use(ivo.control(`table_row_${id}`).getByTestId('button_details'));
    await openOrder(899);
    await ivo.press('Pay order');
    await ivo.enterCard('4000000000000002');
    await ivo.use(offerButton(ivo, 'rent'));
    // Waiting for a word character makes sure that there is a message, since an empty error
    // element would match the test id as well.
    await ivo.control('text_card_error').filter({hasText: /\w/}).waitFor();
    await ivo.control('input_card_number').fill(cards.good);
    await ivo.use(offerButton(ivo, 'rent'));
    await ivo.see('Congratulations');
    await ivo.press('Close');
    await ivo.see('Success');
    // The form was submitted twice, but the declined attempt must not leave a charge.
    expect(await ivo.charges()).toHaveLength(1);

    await ivo.use(ivo.control('button_back'));
    await openOrder(898);
    await ivo.press('Cancel order', 'Confirm');
    await ivo.see('Your order has been canceled.');
    await ivo.press('Ok');
    await ivo.control('table_row_898').getByText('Canceled').waitFor();
  });

  it('one is cancelled by who leaves its payment, and can be paid as long as that fails', async () => {
    const ivo = await openOrders('desktop');
    await ivo.use(ivo.control('table_row_899').getByTestId('button_details'));
    // The failures are set only once the card field is there, so that opening the form is not hit
    // by them. Escape then leaves the payment.
    const leavePayment = async (unreachable: string[]) => {
      await ivo.press('Pay order');
      await ivo.control('input_card_number').waitFor();
      for (const path of unreachable)
        await ivo.visit.control('POST', 'answers', {path, status: 500, times: 99});
      await ivo.visit.press('Escape');
      await ivo.control('input_card_number').waitFor({state: 'hidden'});
    };
    const film = '/asset/movie-002';
    // Listening starts before the payment is left and is awaited afterwards; begun later, it could
    // miss the failed answer.
    const failure = ivo.visit.page.waitForResponse(answer => !answer.ok() && answer.url().includes(film));
    await leavePayment(['*/order/public/cancel/899', '*/order/public/899', `*${film}`]);
    await failure;
    // From here on the server answers again, so the second leaving can cancel the order that the
    // first one could not.
    await ivo.visit.control('DELETE', 'answers');
    await ivo.button('Pay order').waitFor();
    await leavePayment([]);
    await ivo.see('Canceled');
    // count() does not wait, so the text before it has to prove that the page is up to date.
    expect(await ivo.button('Pay order').count()).toBe(0);
  });

  it('one cannot be paid again once its film has been rented anew', async () => {
    const ivo = await openOrders('desktop');
    const {page, url} = ivo.visit;
    // A page in the same browser context shares the stored sign-in, which is why this tab enters
    // without signing in.
    const other = new Shopper(new Visit(await page.context().newPage(), url, 'desktop'));
    await other.visit.enter('/settings?subRoute=settingsOrders');
    await other.use(other.control('table_row_899').getByTestId('button_details'));
    await other.press('Pay order');
    // The card is filled in but not submitted: this form stays open while the first tab rents the
    // same film.
    await other.enterCard(cards.good);
    await ivo.visit.goTo('/asset?id=movie-002');
    await ivo.use(offerButton(ivo, 'rent'));
    await ivo.enterCard(cards.good);
    await ivo.use(offerButton(ivo, 'rent'));
    await ivo.see('Congratulations');
    await ivo.press('Close');
    await ivo.visit.goTo('/settings?subRoute=settingsOrders');
    await ivo.use(ivo.control('table_row_899').getByTestId('button_details'));
    await ivo.button('More info').waitFor();
    expect(await ivo.button('Pay order').count()).toBe(0);

    await other.use(offerButton(other, 'rent'));
    await other.see('The movie has already been acquired');
    await other.press('Close');
    await other.button('Pay order').waitFor({state: 'hidden'});
    // The one charge is that of the new rental; the late attempt in the other tab adds none.
    expect(await ivo.charges()).toHaveLength(1);
  });

  it('are asked for again by who could not read them', async () => {
    const visit = await application.open({device: 'phone'});
    await visit.signInAsAnna();
    await visit.control('POST', 'answers', {path: '*/order/public/for-account', status: 500, times: 9});
    await visit.goTo('/settings/settingsOrders');
    await visit.shown('page_failure').waitFor();
    // Without this the refusals left over from the nine would meet the second try as well.
    await visit.control('DELETE', 'answers');
    await visit.activate(visit.shown('button_try_again'));
    await visit.shown('table_row_503').waitFor();
  });

  it('keep their page and row while one is open on a television', async () => {
    const ivo = await openOrders('television');
    const {page} = ivo.visit;
    await ivo.use(ivo.control('button_page_2'));
    // Until the first page is gone, the row picked next could still be one of its rows.
    await ivo.control('table_row_899').waitFor({state: 'detached'});
    const row = (await page.locator('[data-testid^=table_row]').nth(2).getAttribute('data-testid')) ?? '';
    await ivo.use(ivo.control(row).getByTestId('button_details'));
    await ivo.see('Details for');
    await ivo.visit.press('Escape');
    // Focus has to be inside the very row that was opened, which shows that both the page and the
    // place in it were kept.
    await ivo.control(row).locator(':focus').waitFor();
  });

  it('are paged, filtered and opened on a phone', async () => {
    const ivo = await openOrders('phone');
    await ivo.use(ivo.control('button_page_increment'));
    await ivo.control('table_row_899').waitFor({state: 'detached'});
    await ivo.use(ivo.control('button_filter'));
    await ivo.press('Unpaid');
    // What was ordered comes by itself, also when it is refused at first.
    for (const path of ['*/products/*', '*/search/public/asset/*'])
      await ivo.visit.control('POST', 'answers', {path, status: 503});
    await ivo.use(ivo.control('table_row_898').getByText('898'));
    await ivo.control('order_details').getByText('Video name').waitFor();
    // A digit must follow the euro sign: "Price: €4" passes, while "Price: €" without an amount
    // does not.
    expect(await ivo.control('order_details').innerText()).toMatch(/Price:\s*€\d/);
  });
});
