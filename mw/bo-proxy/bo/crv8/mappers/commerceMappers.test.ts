import {beforeEach, describe, expect, it, vi} from 'vitest';
import {encode} from '@/foundation/core/encoding';
import {ErrorType} from '@/foundation/core/errors';
import {OrderStatus, ProductType, UserSubscriptionStatus} from '@/foundation/domain';
import {AmountDiscountVoucher, GiftVoucher, PercentageDiscountVoucher} from '@/mw/commerce/Voucher';
import {AdyenPaymentConfirmationRequiredError, AdyenResponseError} from '@/mw/payment/adyenTypes';
import {getPendingPayment} from '@/mw/subscriptions/subscriptionRules';
import {installMw} from '@/testing/installMw';
import {BillingPaymentMapper} from './BillingPaymentMapper';
import {CustomerPaymentMethodMapper} from './CustomerPaymentMethodMapper';
import {OrderMapper} from './OrderMapper';
import {PaymentMapper} from './PaymentMapper';
import {PaymentMethodMapper} from './PaymentMethodMapper';
import {ProductMapper} from './ProductMapper';
import {SubscriptionMapper} from './SubscriptionMapper';
import {fixEmptyPgwAdditionalData, SubscriptionPaymentMapper} from './SubscriptionPaymentMapper';
import {UserSubscriptionMapper} from './UserSubscriptionMapper';
import {VoucherDetailsMapper} from './VoucherDetailsMapper';
import {VoucherMapper} from './VoucherMapper';

const badResponse = (message: string) => expect.objectContaining({type: ErrorType.BOBadResponse, message});
const token = (payload: object) => `head.${encode(JSON.stringify(payload))}.signature`;

beforeEach(() => void installMw({configuration: {enabledRichPlansFirst: false}}));

describe('products', () => {
  const twoDays = 2 * 86_400_000;

  it.each([
    [{}, ProductType.Free, 0],
    [{vodDeliverable: {est: true, duration: 'P2D'}}, ProductType.TransactionBuy, 0],
    [{vodDeliverable: {est: false, duration: 'P2D'}}, ProductType.TransactionRent, twoDays],
    [{vodDeliverable: {est: false, duration: twoDays}}, ProductType.TransactionRent, twoDays],
    [{vodDeliverable: {duration: 'P2D'}}, ProductType.Free, twoDays],
    [{subscription: {subscriptionId: 1}, vodDeliverable: {est: true}}, ProductType.Subscription, 0],
  ])('%j is %s for %d ms', (json, type, duration) => {
    const product = ProductMapper.productFromJson({id: 12, ...json});
    expect(product).toMatchObject({
      id: '12',
      type,
      duration,
      isAvailableToBuy: duration === 0,
      isAvailableToRent: duration !== 0,
    });
  });

  it('offer each price with the refund that fits it', () => {
    const price = (amount: number, paymentMethod?: string, currency = 'EUR') => ({
      amount,
      paymentMethod,
      currency,
    });
    const {offers} = ProductMapper.productFromJson({
      prices: [price(5, 'stripe'), price(6), {currency: 'EUR'}],
      price: price(7, 'hyp'),
      discountedPrice: {amount: 4, currency: 'EUR', lostAmount: -1},
      parkingLot: [
        {unit: 'P1D', prices: [price(9, undefined, 'PLN'), price(1, 'stripe')]},
        {unit: 'P1M', prices: [price(2)]},
      ],
    });
    expect(offers.map(offer => [offer.price, offer.returnPolicy?.period, offer.discount?.price])).toEqual([
      [5, 'P1D', undefined],
      [6, 'P1D', undefined],
      [7, undefined, 4],
    ]);
    expect(ProductMapper.createOffer(price(7), price(7))?.discount).toBeUndefined();
  });

  it('take the prices of one asset', () => {
    const products = ProductMapper.productsFromJson([{id: 12, vodDeliverable: {}}, {id: 13}]);
    const assetPrices = [
      {productId: 12, amount: 3.99, currency: 'EUR', dimensions: [{name: 'paymentMethod', term: 'stripe'}]},
      {productId: 31, amount: 1, currency: 'EUR'},
    ];
    const offered = ProductMapper.productsWithOffersFromJson(assetPrices, products);
    expect(offered.map(({id, offers}) => [id, offers.length, offers[0]?.paymentMethodId])).toEqual([
      ['12', 1, 'stripe'],
    ]);
  });
});

it.each([
  ['PENDING_PAYMENT', OrderStatus.Unpaid],
  ['PENDING_DELIVERY', OrderStatus.Pending],
  ['DELIVERED', OrderStatus.Success],
  ['NEW_STATUS', OrderStatus.Failed],
])('an order that is %s reads %s', (orderStatus, status) => {
  const item = OrderMapper.orderListItemFromJson({id: 5, amount: 3.99, orderStatus, assetUid: 'm1'});
  expect(item).toMatchObject({id: '5', price: 3.99, status, mediaId: 'm1', order: {id: '5'}});
});

it('an order without an amount is not free', () => {
  expect(OrderMapper.orderFromJson({id: 5}).price).toBeNaN();
});

it('a payment carries what its method needs', () => {
  const payment = {id: 8, referenceId: 5, creationDate: '2026-07-09T12:00:00Z', endDate: ''};
  const stripe = {paymentMethodId: 'stripe', stripePaymentClientSecret: 's'};
  expect(PaymentMapper.paymentFromJson({...payment, ...stripe})).toMatchObject({
    orderId: '5',
    endDate: undefined,
    customProperties: {stripe: {clientSecret: 's', publicApiKey: ''}},
  });
  const adyenResponse = {resultCode: 'Authorised'};
  const adyen = PaymentMapper.paymentFromJson({...payment, paymentMethodId: 'adyen', adyenResponse});
  expect(adyen.customProperties).toEqual({adyen: {response: adyenResponse}});
});

it('only payment methods of the back office itself are offered', () => {
  const methods = PaymentMethodMapper.paymentMethodsFromJson([{id: 'adyen'}, {id: 'paypal'}, {id: 'stripe'}]);
  expect(methods.map(({id}) => id)).toEqual(['adyen', 'stripe']);
});

describe('subscriptions', () => {
  const product = (id: string, level?: number) => ({id, subscription: {subscriptionId: 'main', level}});

  it.each([
    [false, ['none', '1', '2']],
    [true, ['2', '1', 'none']],
  ])('with the richest first (%s) the plans come as %j', (enabledRichPlansFirst, order) => {
    installMw({configuration: {enabledRichPlansFirst}});
    const plan = SubscriptionMapper.subscriptionFromJson({
      id: 1,
      products: [product('2', 2), product('none'), product('1', 1)],
    });
    expect(plan.products.map(({id}) => id)).toEqual(order);
    expect(plan).toMatchObject({id: '1', trialPeriod: 0, mainSubscription: false});
  });

  it.each([
    ['spinpro', 'CANCELED', UserSubscriptionStatus.Cancelled],
    ['spinpro', 'PENDING_PAYMENT', UserSubscriptionStatus.Suspended],
    ['stripe', 'CANCELED', UserSubscriptionStatus.Suspended],
  ])('suspended, with a %s order that is %s, reads %s', (paymentMethodId, orderStatus, status) => {
    const json = {id: 'us1', status: 'suspended', order: {paymentMethodId, orderStatus}};
    expect(UserSubscriptionMapper.subscriptionFromJson(json).status).toBe(status);
  });

  it('find the reference with which an Oxxo subscription is still to be paid', () => {
    const infos = UserSubscriptionMapper.subscriptionPaymentInfoFromJsonArray([
      {userSubscriptionId: 'us1', customerPaymentMethodType: 'oxxo', status: 'CREATION_INCOMPLETE'},
    ]);
    const payments = SubscriptionPaymentMapper.subscriptionPaymentsFromJson([
      {
        paymentMethodId: 'spinpro',
        status: 'IN_PROGRESS',
        creationDate: '2026-03-01T12:00:00Z',
        pgwAdditionalData: {reference: '123'},
        userSubscription: {id: 'us1', customerPaymentMethod: {id: 1, type: 'oxxo'}},
      },
    ]);
    const [first, second] = UserSubscriptionMapper.subscriptionFromJsonArray(
      [{id: 'us1'}, {id: 'us2'}],
      infos,
      payments,
    );
    expect(first?.paymentInfo?.oxxoPaymentInfo).toEqual({
      reference: '123',
      expirationDate: new Date('2026-03-08T12:00:00Z'),
    });
    expect(second?.paymentInfo).toBeUndefined();
  });

  it('cannot start before the shopper has confirmed the payment', () => {
    const start = (subscription?: object) =>
      SubscriptionPaymentMapper.startSubscriptionPaymentFromJson({
        userSubscriptionId: 'us1',
        status: 'STARTED',
        referenceId: 5,
        subscription,
      });
    const started = {userSubscriptionId: 'us1', subscriptionStatus: 'STARTED'};
    expect(start()).toEqual(started);
    expect(start({resultCode: 'Authorised'})).toEqual(started);
    expect(() => start({resultCode: 'RedirectShopper'})).toThrow(AdyenPaymentConfirmationRequiredError);
    expect(() => start({resultCode: 'RedirectShopper'})).toThrow(expect.objectContaining({orderId: '5'}));

    const slip = {reference: 'r', downloadUrl: 'd'};
    const action = {paymentMethodType: 'boletobancario', ...slip};
    expect(start({resultCode: 'PresentToShopper', action})).toEqual({...started, bankSlipInfo: slip});
    expect(() => start({resultCode: 'PresentToShopper', action: {...action, reference: ''}})).toThrow(
      badResponse('Missing reference or downloadUrl in Adyen action'),
    );
    const adyenResponse = {resultCode: 'PresentToShopper', action};
    const billing = BillingPaymentMapper.billingPaymentFromJson({
      payment: {id: 8},
      extraParameters: {adyenResponse},
    });
    expect(billing).toMatchObject({payment: {id: '8'}, adyenResponse, bankSlipInfo: slip});
  });

  it('fetch the bank slips that the list of payments leaves out', async () => {
    const payment = (id: number, status: string, pgwAdditionalData?: object) => ({
      id,
      status,
      pgwAdditionalData,
      userSubscription: {customerPaymentMethod: {type: 'boleto_bancario', externalData: {}}},
    });
    const data = {resultCode: 'PresentToShopper', reference: 'r', paymentLink: 'l'};
    const sendRequest = vi.fn(() => Promise.resolve({pgwAdditionalData: data}));
    const list = [
      payment(1, 'SUCCESS'),
      payment(2, 'PENDING_AUTHORIZATION'),
      payment(3, 'PENDING_AUTHORIZATION', data),
    ];
    const completed = await fixEmptyPgwAdditionalData({sendRequest}, list);
    expect(sendRequest).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({query: 'payments/public/2'}),
    );
    const mapped = SubscriptionPaymentMapper.subscriptionPaymentsFromJson(completed);
    expect(mapped.map(({id, bankSlipInfo}) => [id, bankSlipInfo?.downloadUrl])).toEqual([
      ['1', undefined],
      ['2', 'l'],
      ['3', 'l'],
    ]);
    expect(() =>
      SubscriptionPaymentMapper.subscriptionPaymentsFromJson([
        payment(1, 'PENDING_AUTHORIZATION', {...data, paymentLink: ''}),
      ]),
    ).toThrow(badResponse('Incomplete information about bank slip'));
  });

  it('offer no bill of a period that something has paid, however little of that can be read', () => {
    const period = {periodStart: '2026-03-01T12:00:00Z', periodEnd: '2026-04-01T12:00:00Z'};
    const bill = {
      id: 9,
      status: 'PENDING',
      ...period,
      userSubscription: {customerPaymentMethod: {type: 'maestro', externalId: 'm1'}},
    };
    const slip = {type: 'boleto_bancario'};
    for (const paid of [
      {pgwAdditionalData: {resultCode: 'PresentToShopper'}, userSubscription: {customerPaymentMethod: slip}},
      {userSubscription: {customerPaymentMethod: {type: 'cheque'}}},
      {userSubscription: {customerPaymentMethod: {type: 'card'}}},
      {},
    ]) {
      const read = (status: string) =>
        getPendingPayment(
          SubscriptionPaymentMapper.subscriptionPaymentsFromJson([{id: 1, status, ...period, ...paid}, bill]),
        );
      expect(read('SUCCESS')).toBeUndefined();
      expect(read('CANCELLED')).toMatchObject({
        id: '9',
        userSubscription: {customerPaymentMethod: {type: 'maestro', externalId: 'm1'}},
      });
    }
  });

  it('preview a change and a cancellation from what the tokens hold', () => {
    const proration = token({expiryDate: 'soon', targetBillingPeriodEnd: 'then'});
    expect(
      SubscriptionMapper.prorationFromJson({prorationAmount: 2, prorationPreviewToken: proration}),
    ).toMatchObject({
      prorationAmount: 2,
      prorationPreviewToken: proration,
      prorationBillingPeriod: {expiryDate: 'soon', targetBillingPeriodEnd: 'then'},
    });
    expect(SubscriptionMapper.prorationFromJson({prorationAmount: 2})).toEqual({prorationAmount: 2});
    expect(
      SubscriptionMapper.unsubscribePreviewFromJson({
        unsubscribePreviewToken: token({amountToRefund: 3, productId: 4}),
      }),
    ).toMatchObject({amountToRefund: 3, productId: '4'});
    expect(() => SubscriptionMapper.unsubscribePreviewFromJson({unsubscribePreviewToken: 'a.b'})).toThrow(
      expect.objectContaining({type: ErrorType.ParsingError}),
    );
  });
});

describe("the customer's payment methods", () => {
  const {customerPaymentMethodFromJson, customerPaymentMethodFromAddResponse} = CustomerPaymentMethodMapper;
  const card = {
    id: 42,
    type: 'card',
    paymentSystem: 'stripe',
    displayData: {type: 'card', brand: 'visa', lastFourDigits: '4242', expiryMonth: '12', expiryYear: '2030'},
  };

  it('are read by their type', () => {
    expect(customerPaymentMethodFromJson(card)).toMatchObject({
      id: 42,
      externalId: '',
      displayData: {expiryMonth: 12, expiryYear: 2030},
    });
    expect(customerPaymentMethodFromJson({id: 1, type: 'cheque'})).toBeUndefined();
  });

  it.each([
    [{...card, displayData: undefined}, 'Missing display data for card'],
    [{...card, displayData: {type: 'paypal'}}, 'Incorrect type of display data for card'],
    [{type: 'boleto_bancario'}, 'Missing external data for Boleto Bancario'],
    [{type: 'paypal'}, 'Missing external id for PayPal'],
    [
      {type: 'paypal', externalId: 'x', displayData: {type: 'card'}},
      'Missing or incorrect type of display data for PayPal',
    ],
  ])('%j is refused', (json, message) => {
    expect(() => customerPaymentMethodFromJson(json)).toThrow(badResponse(message));
  });

  it('just added, may wait for the bank or for the shopper', () => {
    const maestro = {id: 1, type: 'maestro', paymentSystem: 'adyen', externalId: null};
    const externalData = {paymentMethod: {}};
    const adyenResponse = {resultCode: 'RedirectShopper'};
    expect(customerPaymentMethodFromAddResponse({customerPaymentMethod: maestro}, externalData)).toEqual({
      id: 1,
      type: 'maestro',
      paymentSystem: 'adyen',
      externalData,
    });
    expect(() => customerPaymentMethodFromAddResponse({customerPaymentMethod: maestro}, {})).toThrow(
      expect.objectContaining({type: ErrorType.InvalidParameter}),
    );
    expect(
      customerPaymentMethodFromAddResponse({customerPaymentMethod: card, extraParameters: {adyenResponse}}),
    ).toMatchObject({id: 42});
    expect(() => customerPaymentMethodFromAddResponse({extraParameters: {adyenResponse}})).toThrow(
      AdyenResponseError,
    );
    expect(() => customerPaymentMethodFromAddResponse({})).toThrow(
      badResponse('No required extra parameters in response'),
    );
  });

  it.each([
    ['https://bo.example/methods/42', 42],
    [undefined, 'Missing Location header in response'],
    ['https://bo.example/methods/', 'Location header does not contain customer payment method id'],
    ['https://bo.example/methods/abc', 'Customer payment method id is not a number'],
  ])('the address %s gives %s', (address, expected) => {
    const response = {headers: new Headers(address ? {Location: address} : {})};
    const read = () => CustomerPaymentMethodMapper.customerPaymentMethodIdFromResponse(response);
    if (typeof expected === 'number') expect(read()).toBe(expected);
    else expect(read).toThrow(badResponse(expected));
  });
});

describe('vouchers', () => {
  const discount = {productIds: [31], paymentMethodIds: ['stripe'], discountValue: 20};

  it('are read by their kind', () => {
    const percentage = VoucherMapper.voucherFromJson('V', {...discount, discountType: 'percentage'});
    expect(percentage).toBeInstanceOf(PercentageDiscountVoucher);
    expect(percentage).toMatchObject({code: 'V', productIds: ['31'], recurring: false, freeTrialDays: 0});
    const amount = VoucherMapper.voucherFromJson('V', {
      ...discount,
      discountType: 'amount',
      discountCurrency: 'EUR',
    });
    expect(amount).toBeInstanceOf(AmountDiscountVoucher);
    const gift = VoucherMapper.voucherFromJson('V', {
      discountType: 'product_gift_code',
      productIds: [77],
      discountedBillings: 3,
    });
    expect(gift).toBeInstanceOf(GiftVoucher);
    expect(gift).toMatchObject({productId: '77', discountedBillings: 3});
  });

  it.each([
    [{discountType: 'amount'}, 'Missing currency for amount discount type'],
    [
      {discountType: 'product_gift_code', productIds: [1, 2], discountedBillings: 1},
      'One product ID was expected for gift voucher',
    ],
    [
      {discountType: 'product_gift_code', productIds: [1]},
      'Discounted billings must be greater than or equal 1 for gift voucher',
    ],
    [{discountType: 'other'}, 'Unsupported discount type other'],
  ])('%j is refused', (json, message) => {
    expect(() => VoucherMapper.voucherFromJson('V', json)).toThrow(badResponse(message));
  });

  it('a gift has no price to preview', () => {
    const details = {amount: 4, discountValue: 20};
    expect(
      VoucherDetailsMapper.voucherDetailsFromJson({...details, discountType: 'percentage'}),
    ).toMatchObject(details);
    expect(() => VoucherDetailsMapper.voucherDetailsFromJson({discountType: 'product_gift_code'})).toThrow(
      badResponse('Unsupported discount type product_gift_code'),
    );
  });
});
