/*
 * Follows customers through registration, changed credentials, deletion and paying for plans, by
 * sending requests to a running operator and reading back what it then reports. One operator
 * serves all tests, but each test gets a new `Viewer` on a run of its own, so accounts, letters,
 * settings and clock start afresh. The viewer holds the signed-in session, and signing in again
 * replaces the customer for the calls after it. Through `control` the tests read the letters sent
 * and change settings such as the clock or the outcome of a payment, which spares them real
 * waiting and real payment providers.
 */
import {afterAll, beforeAll, beforeEach, describe, expect, it} from 'vitest';
import {startOperator, type Operator} from './startOperator.ts';
import {Viewer} from './Viewer.ts';

describe('the life of a customer', () => {
  let operator: Operator;
  let viewer: Viewer;
  let runs = 0;

  beforeAll(async () => {
    operator = await startOperator({port: 0});
  });
  afterAll(() => operator.close());
  beforeEach(() => {
    // The counter gives `customer-0`, `customer-1` and so on. Tests depend on this separation: one
    // changes Ben's password to "newspaper", and later ones still sign him in with "paperboat".
    viewer = new Viewer(operator.runUrl(`customer-${runs++}`));
  });

  /** The newest letter with that subject. */
  const letter = async (subject: string) => {
    const {body} = await viewer.control('messages', 'GET');
    // Searching from the end picks the latest when a subject occurs more than once, as the
    // messages are listed in the order they were sent. With no such letter the result is
    // `undefined`, and callers that destructure it fail at once.
    return body.findLast((message: {subject: string}) => message.subject === subject);
  };

  const hanna = {
    email: 'hanna@kavrin.example',
    password: 'windmill',
    consents: {'zelvo-eula': 'accept'},
    flexible: true,
  };

  it.each([
    ['de', 'Nutzungsbedingungen'],
    ['en', 'Terms of use'],
  ])('reads the terms in his language before he is one: %s', async (language, title) => {
    // No one has signed in yet, so the language can come only from this header.
    const {body} = await viewer.send('/bo/cms/kavrin/consent', {headers: {'X-LANGUAGE': language}});
    expect(body['zelvo-eula'].title).toBe(title);
  });

  it('begins with a registration that a letter confirms', async () => {
    // Without this setting the account wouldn't have to wait for its letter, and the refused
    // sign-in below wouldn't occur.
    await viewer.control('settings', 'PATCH', {autoActivation: false});
    // The changes are spread last, so each call states only how it departs from Hanna's valid
    // registration.
    const register = (changes: object) => viewer.post('accounts', 'accounts', {...hanna, ...changes});
    // Both faults must be reported in one answer, the taken address first and the missing consent
    // second, so that a form can mark all its fields at once.
    expect(await register({email: 'anna@kavrin.example', consents: {}})).toMatchObject({
      status: 422,
      body: {
        errors: [
          {field: 'email', errorCode: 'ActiveAccountWithEmailExists'},
          {field: 'zelvo-eula', errorCode: 'NotEmpty'},
        ],
      },
    });
    expect((await register({})).status).toBe(200);
    expect((await viewer.signIn(hanna.email, hanna.password)).body).toEqual({error: 'AccountNotActivated'});

    const {accountId, code} = await letter('activation');
    // The three calls depend on their order: a wrong key leaves the code usable, the right one
    // confirms, and the same key again is told that the account is already confirmed.
    const confirm = (key: string) => viewer.bo('accounts', `accounts/${accountId}/confirm/${key}`);
    expect((await confirm('wrong')).body.errors).toEqual([{errorCode: 'ConfirmationCodeInvalid'}]);
    expect((await confirm(code)).status).toBe(200);
    expect((await confirm(code)).body.errors).toEqual([{errorCode: 'AccountAlreadyConfirmed'}]);

    await viewer.signIn(hanna.email, hanna.password);
    // Reads `viewer.accessToken` at each call, so it has to follow a successful sign-in.
    // Confirming the letter alone leaves the status at INCOMPLETE; only the separate completion
    // call changes it.
    const status = async () => {
      const headers = {Authorization: `Bearer ${viewer.accessToken}`};
      return (await viewer.send('/sso/userinfo', {method: 'POST', headers})).body.registrationStatus;
    };
    expect(await status()).toBe('INCOMPLETE');
    await viewer.post('accounts', 'accounts/registration-complete');
    expect(await status()).toBe('COMPLETE');
  });

  it('goes on with a new password and a new e-mail address', async () => {
    await viewer.post('accounts', 'accounts/forgot-password', {emailOrUsername: 'ben@kavrin.example'});
    const {code: token} = await letter('password');
    const setPassword = () =>
      viewer.post('accounts', `accounts/forgot-password/${token}`, {password: 'newspaper'});
    // The array's elements are evaluated from left to right, so the second call begins after the
    // first has ended. It gets 401 because the token from the letter works once.
    expect([(await setPassword()).status, (await setPassword()).status]).toEqual([200, 401]);
    expect((await viewer.signIn('ben@kavrin.example', 'newspaper')).status).toBe(200);

    await viewer.post('accounts', 'accounts/email/request-change');
    const {code} = await letter('email change');
    const verify = (given: string) => viewer.post('accounts', 'accounts/email/verify-code', {code: given});
    // A wrong code doesn't spoil the right one, which is accepted afterwards and is sent once more
    // along with the new address.
    expect((await verify('0')).body.errors).toEqual([{errorCode: 'VerificationCodeInvalid'}]);
    expect((await verify(code)).status).toBe(200);
    await viewer.post('accounts', 'accounts/email/verify-new', {email: 'benjamin@kavrin.example', code});
    // The letter about the new address carries a second code, and that one goes in as `token`; the
    // code from the first letter only proves the old address.
    await viewer.post('accounts', 'accounts/email/change', {token: (await letter('new email')).code});
    expect((await viewer.signIn('benjamin@kavrin.example', 'newspaper')).status).toBe(200);
  });

  it('ends when nothing is subscribed any more', async () => {
    await viewer.signIn('anna@kavrin.example', 'sunflower');
    // Anna still has a running subscription, so the request itself is refused with 409 before any
    // code is sent.
    expect(await viewer.post('accounts', 'accounts/request-delete')).toMatchObject({
      status: 409,
      body: {errors: [{errorCode: 'SubscriptionNotCancelled'}]},
    });
    await viewer.signIn('ben@kavrin.example', 'paperboat');
    await viewer.post('accounts', 'accounts/request-delete');
    const remove = (code: string) => viewer.post('accounts', 'accounts/delete', {code});
    // The wrong code must not use up the request, because the right one from the letter is tried
    // next.
    expect((await remove('0')).body).toEqual({
      message: 'Wrong code',
      errors: [{errorCode: 'VerificationCodeInvalid'}],
    });
    expect((await remove((await letter('deletion')).code)).status).toBe(200);
    expect((await viewer.signIn('ben@kavrin.example', 'paperboat')).status).toBe(401);
  });

  describe('paying for a plan', () => {
    const price = {amount: 7.99, currency: 'EUR'};

    // Pays in two steps, as the shop requires: an order for product 31 first, then a payment that
    // refers to that order. `details` is spread last and can replace any field, even
    // `referenceId`. The whole answer is returned, so callers can read the state of the payment.
    const start = async (paymentMethodId: string, details: object = {}) => {
      const {body: order} = await viewer.post('shop', 'order/public', {
        productId: 31,
        offeredPrice: price.amount,
        currency: price.currency,
        paymentMethodId,
      });
      return viewer.post('payments', 'payments/public/subscription/start', {
        ...price,
        paymentMethodId,
        productId: '31',
        referenceType: 'ORDER',
        referenceId: String(order.id),
        ...details,
      });
    };

    // Reduces each subscription to a pair: its own status and the status of its payment. An empty
    // list means there is no payment information at all.
    const information = async () =>
      (await viewer.bo('payments', 'payments/public/subscription/information')).body.map(
        ({status, extraParameters}: {status: string; extraParameters: {paymentStatus: string}}) => [
          status,
          extraParameters.paymentStatus,
        ],
      );

    const addMethod = async (method: object) => {
      const path = 'payments/public/customer-payment-methods';
      return (await viewer.post('payments', path, method)).body.customerPaymentMethod.id;
    };
    // A card takes two steps: the viewer first turns the number into an external id, and only that
    // id is registered with the operator as a payment method.
    const addCard = async (number: string) =>
      addMethod({paymentSystem: 'stripe', type: 'card', externalId: await viewer.addCard(number)});
    const addAdyenMethod = (type: string) => addMethod({paymentSystem: 'adyen', type, externalData: {}});

    const payments = async () => (await viewer.bo('payments', 'payments/public/subscription/payments')).body;
    const subscriptions = async () =>
      (await viewer.bo('shop', 'subscriptions/public/user/subscriptions')).body.map(
        ({status, productId}: {status: string; productId: number}) => [status, productId],
      );
    // The offset counts from the real time and replaces the one before, so `later(22)` followed by
    // `later(24)` stands at day 24, not 46. Signing in again gives a token issued under the new
    // time.
    const later = async (days: number) => {
      await viewer.control('settings', 'PATCH', {clockOffset: days * 86_400_000});
      await viewer.signIn('ben@kavrin.example', 'paperboat');
    };

    // Outer hooks run before inner ones, so the viewer is already new here. Tests about other
    // customers simply sign in over Ben.
    beforeEach(() => viewer.signIn('ben@kavrin.example', 'paperboat'));

    it('waits for the money from the counter', async () => {
      expect((await start('spinpro')).body.status).toBe('CREATION_INCOMPLETE');
      const [payment] = await payments();
      expect(payment).toMatchObject({paymentMethodId: 'spinpro', status: 'IN_PROGRESS'});
      // The reference from the open payment is what ties the cash to it; once it is paid, the
      // subscription starts without another call from the customer.
      await viewer.payAtCounter(payment.pgwAdditionalData.reference);
      expect(await information()).toEqual([['STARTED', 'succeeded']]);
    });

    it('waits for the money of a bank slip', async () => {
      const {body: started} = await start('adyen', {
        customerPaymentMethodId: await addAdyenMethod('boleto_bancario'),
      });
      const {reference, downloadUrl} = started.subscription.action;
      // The payment must repeat the reference and the link that the start gave, so that a customer
      // who left the page can still find the slip.
      expect(await payments()).toMatchObject([
        {status: 'PENDING_AUTHORIZATION', pgwAdditionalData: {reference, paymentLink: downloadUrl}},
      ]);
      expect(await (await fetch(downloadUrl)).text()).toContain(reference);
      await viewer.payAtCounter(reference);
      expect(await subscriptions()).toEqual([['active', 31]]);
    });

    it('waits for the holder of the card, or for another card', async () => {
      // The first card leaves the payment waiting for its holder. Confirming with the second is
      // refused with 402 and moves it on to `requires_payment_method`, and changing to the third
      // settles it with no further confirmation.
      await start('stripe', {customerPaymentMethodId: await addCard('4000 0025 0000 3155')});
      expect(await information()).toEqual([['CREATION_INCOMPLETE', 'requires_action']]);
      const {body} = await viewer.bo('payments', 'payments/public/subscription/information');
      const [{userSubscriptionId, extraParameters}] = body;
      const refused = await viewer.addCard('4000 0000 0000 0002');
      expect((await viewer.confirmCard(extraParameters.clientSecret, refused)).status).toBe(402);
      expect(await information()).toEqual([['CREATION_INCOMPLETE', 'requires_payment_method']]);
      await viewer.post('payments', 'payments/public/subscription/change-customer-payment', {
        userSubscriptionId,
        customerPaymentMethodId: await addCard('4242 4242 4242 4242'),
      });
      expect(await information()).toEqual([['STARTED', 'succeeded']]);
    });

    it('gives nothing for a refused payment, and takes the next one for the same order', async () => {
      const customerPaymentMethodId = await addAdyenMethod('card');
      // The setting decides how the payments after it turn out, so it is changed between the two
      // attempts rather than the method or the card.
      await viewer.control('settings', 'PATCH', {adyenResult: 'Refused'});
      const {body: refused} = await start('adyen', {customerPaymentMethodId});
      expect(refused).toMatchObject({status: 'ERROR', subscription: {resultCode: 'Refused'}});
      expect(await subscriptions()).toEqual([]);
      await viewer.control('settings', 'PATCH', {adyenResult: 'Authorised'});
      // `start` places a new order here as well, but the `referenceId` in `details` takes its
      // place, so the payment goes to the order that was refused before.
      await start('adyen', {customerPaymentMethodId, referenceId: refused.referenceId});
      expect(await subscriptions()).toEqual([['active', 31]]);
    });

    it('brings back a plan that was not paid in time', async () => {
      await viewer.signIn('clara@kavrin.example', 'lighthouse');
      expect(await information()).toEqual([['UNPAID', 'requires_action']]);
      const {body} = await viewer.bo('payments', 'payments/public/subscription/information');
      // Confirming needs the card's external id, while the subscription only names the payment
      // method, so the method is looked up first.
      const {body: card} = await viewer.bo(
        'payments',
        `payments/public/customer-payment-methods/${body[0].customerPaymentMethodId}`,
      );
      await viewer.confirmCard(body[0].extraParameters.clientSecret, card.externalId);
      expect(await information()).toEqual([['STARTED', 'succeeded']]);
      // A single payment with success shows that the open one was settled and no second one was
      // added beside it.
      expect(await payments()).toMatchObject([{status: 'SUCCESS'}]);
    });

    it('is left to those whose card cannot be charged', async () => {
      const {body: started} = await start('adyen', {
        customerPaymentMethodId: await addAdyenMethod('maestro'),
      });
      const preview = `userSubscriptionId=${started.userSubscriptionId}&productId=32`;
      const {body: proration} = await viewer.bo(
        'payments',
        `payments/public/subscription/proration-preview?${preview}`,
      );
      // The upgrade hands back the token from the preview, which ties it to the amount the
      // customer was shown.
      await viewer.post('shop', 'subscriptions/public/user/upgrade', {
        productId: '32',
        userSubscriptionId: started.userSubscriptionId,
        offeredPrice: 11.99,
        currency: 'EUR',
        immediateUpgrade: true,
        prorationPreviewToken: proration.prorationPreviewToken,
      });
      // Index 1 is the second payment: the first belongs to the start of the plan, this one to the
      // change. Its amount is the prorated one from the preview, not the full 11.99.
      expect((await payments())[1]).toMatchObject({
        status: 'PENDING',
        immediateUpgrade: true,
        amount: proration.prorationAmount,
        paymentMethodId: 'adyen',
      });

      await later(22);
      // On day 22 there are still only the two payments; by day 24 a third has appeared, the bill
      // for the next period at the full 11.99.
      expect((await payments()).length).toBe(2);
      await later(24);
      const [, , bill] = await payments();
      expect(bill).toMatchObject({status: 'PENDING', amount: 11.99});
      expect(await subscriptions()).toEqual([['active', 32]]);
      // The bill stays open while time passes: the plan is in its grace period on day 31 and
      // suspended on day 34. Paying that same bill then makes it active again, so suspension isn't
      // final.
      await later(31);
      expect(await subscriptions()).toEqual([['grace_period', 32]]);
      await later(34);
      expect(await subscriptions()).toEqual([['suspended', 32]]);
      await viewer.post('payments', `payments/public/subscription/pay-for-billing/${bill.id}`, {
        externalData: {},
      });
      expect(await subscriptions()).toEqual([['active', 32]]);
    });

    it('ends the free plan, and begins with the free days of a voucher', async () => {
      const free = {productId: 30, offeredPrice: 0, currency: 'EUR', paymentMethodId: 'stripe'};
      // An order at a price of 0 is enough to make the plan active. No payment is started, which
      // is why the payment information stays empty.
      await viewer.post('shop', 'order/public', free);
      expect(await subscriptions()).toEqual([['active', 30]]);
      expect(await information()).toEqual([]);
      await start('stripe', {
        customerPaymentMethodId: await addCard('4242 4242 4242 4242'),
        code: 'MONTHFREE',
      });
      // Starting the paid plan cancels the free one, which stays in the list ahead of it. The
      // voucher's free days therefore belong to the second entry.
      expect(await subscriptions()).toEqual([
        ['cancelled', 30],
        ['active', 31],
      ]);
      const {body} = await viewer.bo('shop', 'subscriptions/public/user/subscriptions');
      expect(body[1].trialNow).toBe(true);
    });

    it('sends the shopper away to confirm, and takes him back', async () => {
      const customerPaymentMethodId = await addAdyenMethod('maestro');
      await viewer.control('settings', 'PATCH', {adyenResult: 'RedirectShopper'});
      const {body: started} = await start('adyen', {
        customerPaymentMethodId,
        extraParameters: {returnUrl: 'http://app.example/#/products'},
      });
      expect(started.subscription).toMatchObject({resultCode: 'RedirectShopper', action: {type: 'redirect'}});
      // The result is added after the fragment of the return address, so `#/products` becomes
      // `#/products?redirectResult=confirmed` and reaches the client's own router.
      expect(await (await fetch(started.subscription.action.url)).text()).toContain(
        'href="http://app.example/#/products?redirectResult=confirmed"',
      );
      // Coming back isn't enough: the client must pass on the result it found in the address,
      // along with the order it belongs to.
      const confirmation = {
        referenceId: started.referenceId,
        referenceType: 'ORDER',
        details: {redirectResult: 'confirmed'},
      };
      await viewer.post('payments', 'payments/public/adyen/confirm-payment', confirmation);
      expect(await information()).toEqual([['STARTED', 'succeeded']]);
    });

    it('renews by the clock, until it is cancelled', async () => {
      await viewer.signIn('anna@kavrin.example', 'sunflower');
      const own = async () => (await viewer.bo('shop', 'subscriptions/public/user/subscriptions')).body[0];
      // The end is noted before the clock moves. It falls within the next 12 days, and the renewed
      // period must begin at exactly that moment, without a gap or an overlap.
      const {endTime, id} = await own();
      await viewer.control('settings', 'PATCH', {clockOffset: 12 * 86_400_000});
      await viewer.refresh();
      const renewed = await own();
      expect([renewed.status, renewed.startTime]).toEqual(['active', endTime]);
      // Revoking stops the next renewal but doesn't end the period under way, so the plan is still
      // active on day 29 and cancelled only by day 41.
      await viewer.bo('shop', `subscriptions/public/user/revoke/${id}`, 'PATCH');
      await viewer.control('settings', 'PATCH', {clockOffset: 29 * 86_400_000});
      await viewer.refresh();
      expect((await own()).status).toBe('active');
      // The two settings differ in unit: the offset is in milliseconds, at 86,400,000 a day, and
      // the lifetime in seconds, at 86,400 a day.
      await viewer.control('settings', 'PATCH', {
        clockOffset: 41 * 86_400_000,
        refreshTokenLifetime: 90 * 86_400,
      });
      await viewer.signIn('anna@kavrin.example', 'sunflower');
      expect((await own()).status).toBe('cancelled');
    });

    it('stores a card on the pages of another house', async () => {
      // The prefix travels as base64, which can contain `+`, `/` and `=`, so it is also
      // percent-encoded when it goes into the query.
      const prefix = Buffer.from('http://app.example').toString('base64');
      const {body} = await viewer.bo(
        'payments',
        `payments/public/hyp/add-payment-method-url?lang=en&returnUrlPrefix=${encodeURIComponent(prefix)}`,
      );
      // Finds the link for saving the card in the page's HTML. The default keeps `address` a
      // string when nothing matches, and the fetch below then fails.
      const [, address = ''] =
        /href="([^"]*save-card[^"]*)"/.exec(await (await fetch(body.url)).text()) ?? [];
      // Ampersands are written as `&#38;` in the HTML and must be turned back before the address
      // is used. The redirect isn't followed, because the test wants its `location` header, and
      // the page it leads to isn't served here.
      const {headers} = await fetch(address.replaceAll('&#38;', '&'), {redirect: 'manual'});
      // The cards are listed only after the link has been opened, since opening it is what stores
      // the card whose id the redirect must carry.
      const {body: cards} = await viewer.bo(
        'payments',
        'payments/public/customer-payment-methods?paymentSystem=hyp',
      );
      expect(headers.get('location')).toBe(
        `http://app.example/success?customerPaymentMethodId=${cards[0].id}`,
      );
    });
  });
});
