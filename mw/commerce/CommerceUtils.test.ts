/*
 * Checks the commerce helpers through their common entry point, from rounding and durations to
 * plans, payment methods and vouchers. The calculations are driven by tables of input and expected
 * output. The voucher tests need more: they install a substitute mw whose payment, catalog and
 * subscription calls answer from the variables vouchers and current. These are reset before each
 * voucher test, and a test may reassign them or install another product before it applies a code.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {ProductType} from '@/foundation/domain';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {OfferObject} from '@/mw/model/commerce/OfferObject';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {PaymentSystem} from '@/mw/model/commerce/PaymentSystem';
import {ProductObject} from '@/mw/model/commerce/ProductObject';
import {AdyenCardBrand, AdyenPaymentMethodType} from '@/mw/payment/adyenTypes';
import {PaymentMethodId, createPaymentMethod} from '@/mw/payment/PaymentMethod';
import {afterPeriod} from '@/operator/accounts/billing';
import {installMw} from '@/testing/installMw';
import * as utils from './CommerceUtils';

const {Stripe, Adyen, Hyp, SpinPro, Voucher} = PaymentMethodId;
/**
 * An offer made without a paymentMethodId is expected to be payable by each method it is tried
 * with, which the plan and reference tests below rely on.
 */
const offer = (price: number, currency = 'EUR', paymentMethodId?: PaymentMethodId) =>
  new OfferObject({price, currency, paymentMethodId});
/**
 * The fields are assigned onto a real ProductObject, so its own methods stay available to the code
 * under test.
 */
const plan = (id: string, ...offers: OfferObject[]) =>
  Object.assign(new ProductObject(id), {
    name: `Plan ${id}`,
    type: ProductType.Subscription,
    offers,
    billingPeriod: 'P1M',
  });

describe('discounts count whole cents', () => {
  // Halves move away from zero on both sides. Math.round alone would turn -12.5 cents into -12,
  // and -0.125 would become -0.12.
  it.each([
    [0.125, 0.13],
    [-0.125, -0.13],
    [0.005, 0.01],
    [-0.005, -0.01],
    [10, 10],
  ])('%d is rounded to %d', (amount, rounded) => expect(utils.roundAmount(amount)).toBe(rounded));

  // A discount above the price stops at 0 and the rest is reported as a negative lostAmount: 9.99
  // - 15 = -5.01. The last row guards against floating point, where 0.3 - 0.1 is
  // 0.19999999999999998.
  it.each([
    [9.99, 5, 4.99, 0],
    [9.99, 15, 0, -5.01],
    [0.3, 0.1, 0.2, 0],
  ])('%d less %d is %d, lost %d', (price, discount, amountAfterDiscount, lostAmount) =>
    expect(utils.calculateFinalAmountWithAmountDiscount(price, discount)).toEqual({
      amountAfterDiscount,
      lostAmount,
    }),
  );

  // A percentage loses nothing, even at 100. The row with 0.29 matters because 0.29 * 100 is
  // 28.999999999999996, so cutting off decimals instead of rounding would drop a cent.
  it.each([
    [8.2, 50, 4.1],
    [9.99, 20, 7.99],
    [9.99, 100, 0],
    [3, 33.3, 2],
    [0.29, 0, 0.29],
  ])('%d less %d percent is %d', (price, percentage, amountAfterDiscount) =>
    expect(utils.calculateFinalAmountWithPercentageDiscount(price, percentage)).toEqual({
      amountAfterDiscount,
      lostAmount: 0,
    }),
  );
});

describe('durations', () => {
  const {Days, Weeks, Months, Years} = utils.DurationUnit;
  // "PM" keeps its unit because Number of an empty string is 0. "P1Y2M" falls back to 0 days
  // because "1Y2", the text between the P and the last letter, is not a number.
  it.each([
    ['P1M', 1, Months],
    ['P12W', 12, Weeks],
    ['P1Y', 1, Years],
    ['PM', 0, Months],
    ['PT1H', 0, Days],
    ['1M', 0, Days],
    ['P', 0, Days],
    ['P1X', 0, Days],
    ['P1Y2M', 0, Days],
    ['', 0, Days],
  ])('%j is %d %s', (text, count, unit) => expect(utils.parseDuration(text)).toEqual({count, unit}));

  // A discount that does not recur covers one billing even if it carries a count of 3. A recurring
  // one without a count has no end, and an unreadable period adds no time, so the start date comes
  // back.
  it.each([
    [{recurring: true, discountedBillings: 3}, 'P1M', '2025-05-15T10:00:00.000Z'],
    [{recurring: false, discountedBillings: 3}, 'P1M', '2025-03-15T10:00:00.000Z'],
    [{recurring: true}, 'P1M', undefined],
    [{recurring: false}, 'unknown', '2025-02-15T10:00:00.000Z'],
  ])(
    'the discount %j over billings of %s ends at %s, also when summer time begins',
    (voucher, billingPeriod, end) => {
      // Warsaw moves its clocks forward between the start and the first two end dates. Adding
      // months in local time would keep 11:00 on the clock, which is 09:00 UTC in summer, and the
      // expected 10:00 UTC would fail.
      vi.stubEnv('TZ', 'Europe/Warsaw');
      const date = new Date('2025-02-15T10:00:00Z');
      const endDate = utils.getVoucherDiscountEndDate({voucher, billingPeriod, date});
      // The zone is restored before the assertion, so a failed expectation does not leave it set
      // for later tests.
      vi.unstubAllEnvs();
      expect(endDate?.toISOString()).toBe(end);
    },
  );

  // A month from 31 January ends on 28 February, the last day there is. "P1Y6M" is added part by
  // part: 15 February 2025 becomes 15 February 2026, then 15 August 2026.
  it.each([
    ['2025-01-15T10:00:00.000Z', 'P1M', '2025-02-15T10:00:00.000Z'],
    ['2025-07-31T10:00:00.000Z', 'P1M', '2025-08-31T10:00:00.000Z'],
    ['2025-01-31T10:00:00.000Z', 'P1M', '2025-02-28T10:00:00.000Z'],
    ['2024-03-01T10:00:00.000Z', 'P1Y', '2025-03-01T10:00:00.000Z'],
    ['2025-02-15T10:00:00.000Z', 'P30D', '2025-03-17T10:00:00.000Z'],
    ['2025-02-15T10:00:00.000Z', 'P1Y6M', '2026-08-15T10:00:00.000Z'],
  ])('what begins at %s and is billed by %s ends at %s, here and at the operator', (start, period, end) => {
    expect(utils.getBillingPeriodEndTime(start, period).toISOString()).toBe(end);
    // The operator's calculation takes milliseconds and must agree with the application's. Both
    // sides are parsed again, so only the instant is compared and not the format of the text.
    expect(Date.parse(afterPeriod(Date.parse(start), period))).toBe(Date.parse(end));
  });
});

describe('plans', () => {
  it('keep the offers that can be paid: primary ones first, then by price within a currency', () => {
    const mixed = plan(
      'a',
      offer(5, 'EUR', SpinPro),
      offer(10, 'EUR', Stripe),
      offer(7, 'USD'),
      offer(8, 'EUR', Stripe),
      offer(1, 'EUR', Adyen),
    );
    const plans = [mixed, plan('b', offer(1, 'EUR', Adyen))];
    // Without payment methods no plan is left. This call must not touch the offers of the plans,
    // since the next one still has to find them.
    expect(utils.getSupportedSubscriptionPlans(plans, [])).toEqual([]);
    // Plan b drops out because its single offer needs Adyen, which is not among the methods given.
    expect(utils.getSupportedSubscriptionPlans(plans, [Stripe, SpinPro].map(createPaymentMethod))).toEqual([
      mixed,
    ]);
    // Reading mixed itself shows that the plan's own offers were filtered and sorted. The Adyen
    // offer is gone, 8 EUR precedes 10 EUR, and 5 EUR comes last although it is the cheapest in
    // euros, because SpinPro does not count as primary.
    expect(mixed.offers.map(({price, currency}) => `${price} ${currency}`)).toEqual([
      '8 EUR',
      '7 USD',
      '10 EUR',
      '5 EUR',
    ]);
    expect(utils.getUserSubscriptionOffer(mixed, 'USD')?.price).toBe(7);
    // There is no fallback to another currency when none of the offers has the one asked for.
    expect(utils.getUserSubscriptionOffer(mixed, 'GBP')).toBeUndefined();
  });
});

describe('payment methods', () => {
  // Of Stripe and Adyen, the one listed first wins and the other is dropped. SpinPro stays only
  // beside Stripe, is moved behind it, and gives nothing on its own.
  it.each([
    [[SpinPro, Adyen, Stripe], [Adyen]],
    [
      [SpinPro, Stripe, Adyen],
      [Stripe, SpinPro],
    ],
    [[SpinPro], []],
  ])('%j are reduced to %j', (ids, expected) =>
    expect(utils.filterSupportedPaymentMethods(ids.map(createPaymentMethod)).map(({id}) => id)).toEqual(
      expected,
    ),
  );

  const stored = {id: 1, paymentSystem: PaymentSystem.Adyen};
  // Stripe's external id is sent as payment_method, while for Adyen the external data is passed
  // on. Maestro also gets its type appended to returnUrl, after the query inside the hash; a
  // missing returnUrl becomes an empty string, and missing external data gives no parameters.
  it.each<[CustomerPaymentMethod, Record<string, unknown>]>([
    [
      {
        id: 1,
        type: PaymentMethodType.Card,
        paymentSystem: PaymentSystem.Stripe,
        externalId: 'pm_1',
        displayData: {brand: 'visa', expiryMonth: 1, expiryYear: 2030, lastFourDigits: '4242'},
      },
      {payment_method: 'pm_1'},
    ],
    [{...stored, type: PaymentMethodType.BoletoBancario, externalData: {name: 'A'}}, {name: 'A'}],
    [
      {...stored, type: PaymentMethodType.Maestro, externalData: {returnUrl: 'http://a/#/p?x=1', a: 1}},
      {returnUrl: 'http://a/#/p?x=1&paymentMethodType=maestro', a: 1},
    ],
    [
      {...stored, type: PaymentMethodType.Maestro, externalData: {a: 1}},
      {returnUrl: '', a: 1},
    ],
    [{...stored, type: PaymentMethodType.Maestro, externalId: 'm'}, {}],
    [{...stored, type: PaymentMethodType.Oxxo}, {}],
  ])('%j starts a subscription with %j', (method, parameters) =>
    expect(utils.prepareSubscriptionStartExtraParameters(method)).toEqual(parameters),
  );

  it('of Adyen are narrowed, or the lack of them is told', () => {
    const maestro = AdyenCardBrand.Maestro;
    const {Card, PayPal, ApplePay} = AdyenPaymentMethodType;
    const cards = {type: Card, brands: ['visa', maestro], name: 'Cards'};
    // The card survives with its brands cut down to the allowed one, while its other fields stay
    // as they were.
    expect(utils.filterPaymentMethodsByCardBrand([cards, {type: PayPal}], maestro)).toEqual([
      {...cards, brands: [maestro]},
    ]);
    // Stored cards differ from the other filters here: no match gives an empty list, not an error.
    expect(
      utils.filterStoredPaymentMethodsByCardBrand([{id: '1', type: Card, brand: 'visa'}], maestro),
    ).toEqual([]);
    expect(() => utils.filterPaymentMethodsByCardBrand([{type: PayPal}], maestro)).toThrow(
      'No cards found for allowed brand maestro',
    );
    expect(() => utils.filterPaymentMethodsByTypes([cards], [PayPal, ApplePay])).toThrow(
      "Allowed payment method types 'paypal,applepay' not found",
    );
    expect(() => utils.filterStoredPaymentMethodsById([], '7')).toThrow(
      "Allowed stored payment method with id '7' not found",
    );
    expect(() => utils.mapAdyenPaymentMethodType(ApplePay)).toThrow(
      expect.objectContaining({type: ErrorType.NotSupported}),
    );
  });
});

describe('vouchers', () => {
  // Shared by both discount vouchers: they fit products 1 and 2, paid by Stripe only, although the
  // installed mw also offers Hyp.
  const discount = {
    code: 'SAVE',
    productIds: ['1', '2'],
    paymentMethodsIds: [Stripe],
    recurring: false,
    freeTrialDays: 0,
  };
  const fiveEuros = new utils.AmountDiscountVoucher({...discount, discountValue: 5, discountCurrency: 'EUR'});
  const half = new utils.PercentageDiscountVoucher({...discount, discountValue: 50});
  const gift = new utils.GiftVoucher({code: 'GIFT', productId: '1', discountedBillings: 2});

  let vouchers: Record<string, utils.Voucher>;
  let current: object[];
  // The parent is what lets the product pass as a subscription plan; a test below installs one
  // without it to provoke the refusal. The stubs read vouchers and current when they are called,
  // so both can be reassigned after installing.
  const install = (product: object = {...plan('1'), parent: {id: 'main'}}, offers = [offer(10)]) =>
    installMw({
      payment: {
        paymentMethods: [Stripe, Hyp].map(createPaymentMethod),
        paymentMethod: createPaymentMethod(Stripe),
        // An unknown code throws, so a test that must not ask for a voucher fails if it does.
        getVoucher: async (code: string) => {
          const voucher = vouchers[code];
          if (!voucher) throw new TypeError('asked for no voucher');
          return voucher;
        },
      },
      catalog: {getProductById: async () => product},
      subscriptions: {
        getSubscriptionPlanById: async () => plan('1', ...offers),
        getUserSubscriptions: async () => current,
      },
    } as Parameters<typeof installMw>[0]);
  beforeEach(() => {
    vouchers = {SAVE: fiveEuros, HALF: half, GIFT: gift};
    current = [];
    install();
  });

  it('apply to each price that they fit', async () => {
    // For SAVE only 9.99 EUR remains, giving 4.99: the first offer is free, the third is in
    // another currency, the fourth needs Hyp, and plan 3 is not among the voucher's products.
    const product = plan('1', offer(0), offer(9.99), offer(12, 'USD'), offer(4, 'EUR', Hyp));
    const {vouchers: amounts} = await utils.applyDiscountVoucherCode('SAVE', [product, plan('3', offer(1))]);
    expect(amounts.map(({details}) => details.amount)).toEqual([4.99]);
    const {vouchers: percentages} = await utils.applyDiscountVoucherCode('HALF', [product]);
    // A percentage has no currency of its own, so the USD price is reduced too. Half of 9.99 is
    // 4.995 and is expected as 4.99, so the half cent goes to the customer.
    expect(percentages.map(({details, reference}) => [details.amount, reference.currency])).toEqual([
      [4.99, 'EUR'],
      [6, 'USD'],
    ]);
    // The two paid offers without a method count once for Stripe and once for Hyp, and the Hyp
    // offer counts once: 2 + 2 + 1 = 5. The free offer adds nothing.
    expect(utils.getVoucherReferences(product, [Stripe, Hyp])).toHaveLength(5);

    expect(utils.findProductVoucherInfo(amounts, '1', 'EUR')).toBe(amounts[0]);
    expect(utils.findProductVoucherInfo(amounts, '1', 'USD')).toBeUndefined();
    // The voucher was applied to the price paid by Stripe, so asking for Hyp finds nothing.
    expect(utils.findProductVoucherInfo(amounts, '1', 'EUR', Hyp)).toBeUndefined();
    expect(utils.findProductVoucherInfo(percentages, '1', 'USD')).toBe(percentages[1]);
    expect(utils.filterProductVouchersInfo([...amounts, ...percentages], '1', 'USD')).toEqual([
      percentages[1],
    ]);
  });

  it('are not asked for without products', async () => {
    // The code is not in vouchers and asking for it would throw, so the empty result shows that no
    // request was made.
    expect(await utils.applyDiscountVoucherCode('UNKNOWN', [])).toEqual({type: 'discount', vouchers: []});
  });

  it('give a plan, or more of it', async () => {
    const given = await utils.applyGiftVoucherCode('GIFT');
    expect(given).toMatchObject({type: 'gift', purchaseDetails: {product: {id: '1'}, offer: {price: 10}}});
    expect(utils.getGiftVoucherCode([given.voucher])).toBe('GIFT');
    // A code is returned for exactly one gift voucher; two leave it undefined, even when they are
    // the same.
    expect(utils.getGiftVoucherCode([given.voucher, given.voucher])).toBeUndefined();

    const subscription = {
      subscription: {id: 'main'},
      productId: '1',
      endTime: '2025-01-31T00:00:00Z',
      isActive: () => true,
    };
    // An active gift of the same plan can be extended, and its end date is handed back. An active
    // plan that was not a gift is refused.
    current = [{...subscription, isGift: () => true}];
    expect(await utils.applyGiftVoucherCode('GIFT')).toMatchObject({
      currentSubscriptionEndDate: new Date('2025-01-31T00:00:00Z'),
    });
    current = [{...subscription, isGift: () => false}];
    await expect(utils.applyGiftVoucherCode('GIFT')).rejects.toThrow(
      'User already has an active non-gift plan for subscription main',
    );
    // This subscription has no isGift, so the product has to be compared first; calling isGift on
    // it would throw a TypeError instead of giving the expected message.
    current = [{...subscription, productId: '2'}];
    await expect(utils.applyGiftVoucherCode('GIFT')).rejects.toThrow(
      'User already has an active different plan for subscription main',
    );
  });

  // The calls are wrapped in functions because the table is built before beforeEach has installed
  // mw.
  it.each([
    ['Only discount vouchers can be used', () => utils.applyDiscountVoucherCode('GIFT', [plan('1')])],
    ['Only gift vouchers can be used', () => utils.applyGiftVoucherCode('SAVE')],
    [
      'Discount voucher cannot be applied to any product',
      () => utils.applyVoucherCode('SAVE', [plan('1', offer(0))]),
    ],
    [
      'Gift voucher cannot be applied to any product',
      () => utils.applyVoucherCode('GIFT', [plan('2', offer(1))]),
    ],
    [
      'Product 1 is not a subscription plan',
      () => {
        // Replaces the product installed by beforeEach with one that has no parent.
        install(plan('1'));
        return utils.applyGiftVoucherCode('GIFT');
      },
    ],
  ])('are refused with "%s"', async (message, apply) => {
    await expect(apply()).rejects.toThrow(message);
    // The code is applied a second time to check the error class as well as its message.
    await expect(apply()).rejects.toBeInstanceOf(utils.InvalidVoucherCodeError);
  });
});

it('a voucher is no payment method of its own', () => {
  // It can still be created like the other methods, but is not offered as a primary one.
  expect(createPaymentMethod(Voucher)).toMatchObject({
    displayName: 'payments.method.voucher',
    primary: false,
  });
});
