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
    viewer = new Viewer(operator.runUrl(`customer-${runs++}`));
  });

  /** The newest letter with that subject. */
  const letter = async (subject: string) => {
    const {body} = await viewer.control('messages', 'GET');
    return body.findLast((message: {subject: string}) => message.subject === subject);
  };

  const hanna = {
    email: 'hanna@kavrin.example',
    password: 'windmill',
    consents: {'zelvo-eula': 'accept'},
    flexible: true,
  };

  it('begins with a registration that a letter confirms', async () => {
    await viewer.control('settings', 'PATCH', {autoActivation: false});
    const register = (changes: object) => viewer.post('accounts', 'accounts', {...hanna, ...changes});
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
    const confirm = (key: string) => viewer.bo('accounts', `accounts/${accountId}/confirm/${key}`);
    expect((await confirm('wrong')).body.errors).toEqual([{errorCode: 'ConfirmationCodeInvalid'}]);
    expect((await confirm(code)).status).toBe(200);
    expect((await confirm(code)).body.errors).toEqual([{errorCode: 'AccountAlreadyConfirmed'}]);

    await viewer.signIn(hanna.email, hanna.password);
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
    expect([(await setPassword()).status, (await setPassword()).status]).toEqual([200, 401]);
    expect((await viewer.signIn('ben@kavrin.example', 'newspaper')).status).toBe(200);

    await viewer.post('accounts', 'accounts/email/request-change');
    const {code} = await letter('email change');
    const verify = (given: string) => viewer.post('accounts', 'accounts/email/verify-code', {code: given});
    expect((await verify('0')).body.errors).toEqual([{errorCode: 'VerificationCodeInvalid'}]);
    expect((await verify(code)).status).toBe(200);
    await viewer.post('accounts', 'accounts/email/verify-new', {email: 'benjamin@kavrin.example', code});
    await viewer.post('accounts', 'accounts/email/change', {token: (await letter('new email')).code});
    expect((await viewer.signIn('benjamin@kavrin.example', 'newspaper')).status).toBe(200);
  });

  it('ends when nothing is subscribed any more', async () => {
    await viewer.signIn('anna@kavrin.example', 'sunflower');
    expect(await viewer.post('accounts', 'accounts/request-delete')).toMatchObject({
      status: 409,
      body: {errors: [{errorCode: 'SubscriptionNotCancelled'}]},
    });
    await viewer.signIn('ben@kavrin.example', 'paperboat');
    await viewer.post('accounts', 'accounts/request-delete');
    const remove = (code: string) => viewer.post('accounts', 'accounts/delete', {code});
    expect((await remove('0')).body).toEqual({
      message: 'Wrong code',
      errors: [{errorCode: 'VerificationCodeInvalid'}],
    });
    expect((await remove((await letter('deletion')).code)).status).toBe(200);
    expect((await viewer.signIn('ben@kavrin.example', 'paperboat')).status).toBe(401);
  });

  describe('paying for a plan', () => {
    const price = {amount: 7.99, currency: 'EUR'};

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

    const information = async () =>
      (await viewer.bo('payments', 'payments/public/subscription/information')).body.map(
        ({status, extraParameters}: {status: string; extraParameters: {paymentStatus: string}}) => [
          status,
          extraParameters.paymentStatus,
        ],
      );

    beforeEach(() => viewer.signIn('ben@kavrin.example', 'paperboat'));

    it('waits for the money from the counter', async () => {
      expect((await start('spinpro')).body.status).toBe('CREATION_INCOMPLETE');
      const {body: payments} = await viewer.bo('payments', 'payments/public/subscription/payments');
      expect(payments[0]).toMatchObject({paymentMethodId: 'spinpro', status: 'IN_PROGRESS'});
      const body = JSON.stringify({reference: payments[0].pgwAdditionalData.reference});
      await viewer.send('/bank/pay-at-counter', {
        method: 'POST',
        headers: {'Content-Type': 'application/json'},
        body,
      });
      expect(await information()).toEqual([['STARTED', 'succeeded']]);
    });

    it('waits for the holder of the card', async () => {
      const externalId = await viewer.addCard('4000 0025 0000 3155');
      const card = {paymentSystem: 'stripe', type: 'card', externalId};
      const {body: added} = await viewer.post('payments', 'payments/public/customer-payment-methods', card);
      await start('stripe', {customerPaymentMethodId: added.customerPaymentMethod.id});
      expect(await information()).toEqual([['CREATION_INCOMPLETE', 'requires_action']]);
      const {body} = await viewer.bo('payments', 'payments/public/subscription/information');
      await viewer.confirmCard(body[0].extraParameters.clientSecret, externalId);
      expect(await information()).toEqual([['STARTED', 'succeeded']]);
    });

    it('sends the shopper away to confirm, and takes him back', async () => {
      const method = {
        paymentSystem: 'adyen',
        type: 'maestro',
        externalData: {paymentMethod: {type: 'scheme'}},
      };
      const {body: added} = await viewer.post('payments', 'payments/public/customer-payment-methods', method);
      await viewer.control('settings', 'PATCH', {adyenResult: 'RedirectShopper'});
      const {body: started} = await start('adyen', {
        customerPaymentMethodId: added.customerPaymentMethod.id,
        extraParameters: {returnUrl: 'http://app.example/#/products'},
      });
      expect(started.subscription).toMatchObject({resultCode: 'RedirectShopper', action: {type: 'redirect'}});
      expect(await (await fetch(started.subscription.action.url)).text()).toContain(
        'href="http://app.example/#/products?redirectResult=confirmed"',
      );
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
      const {endTime, id} = await own();
      await viewer.control('settings', 'PATCH', {clockOffset: 12 * 86_400_000});
      await viewer.refresh();
      const renewed = await own();
      expect([renewed.status, renewed.startTime]).toEqual(['active', endTime]);
      await viewer.bo('shop', `subscriptions/public/user/revoke/${id}`, 'PATCH');
      await viewer.control('settings', 'PATCH', {clockOffset: 29 * 86_400_000});
      await viewer.refresh();
      expect((await own()).status).toBe('active');
      await viewer.control('settings', 'PATCH', {
        clockOffset: 41 * 86_400_000,
        refreshTokenLifetime: 90 * 86_400,
      });
      await viewer.signIn('anna@kavrin.example', 'sunflower');
      expect((await own()).status).toBe('cancelled');
    });

    it('stores a card on the pages of another house', async () => {
      const prefix = Buffer.from('http://app.example').toString('base64');
      const {body} = await viewer.bo(
        'payments',
        `payments/public/hyp/add-payment-method-url?lang=en&returnUrlPrefix=${encodeURIComponent(prefix)}`,
      );
      const [, address = ''] =
        /href="([^"]*save-card[^"]*)"/.exec(await (await fetch(body.url)).text()) ?? [];
      const {headers} = await fetch(address.replaceAll('&#38;', '&'), {redirect: 'manual'});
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
