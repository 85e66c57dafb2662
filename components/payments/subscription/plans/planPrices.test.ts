/*
 * Pins down how plan prices are worded and worked out: what a tile shows with and without a
 * discount, how a voucher is put into a sentence, and which currencies a list of plans offers. The
 * expected values are finished texts, so translations, currency format and date format are tested
 * along with the arithmetic.
 */
import {beforeEach, expect, it} from 'vitest';
import {VoucherDiscountType} from '@/foundation/domain';
import {i18n} from '@/i18n';
import type {VoucherDetails} from '@/mw/bo-proxy/bo/BOAdapter';
import {OfferDiscountObject} from '@/mw/model/commerce/OfferDiscountObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {offer, paying, plan, voucherInfo} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {getDiscountVoucherDescription} from '../vouchers/voucherDescriptions';
import {getTilePriceInfo, type PlanPrice} from './getTilePriceInfo';
import {filterPlansByCurrency, getPlanCurrencies} from './planCurrencies';

/**
 * Months count from zero, so this is 15 January 2027; two monthly billings from here run till
 * 15.03.2027, as one row expects.
 */
const now = new Date(2027, 0, 15, 12);

// Stripe decides which currencies count as payable in the last test. The void keeps Vitest from
// taking a value returned by installMw for a cleanup function.
beforeEach(
  () => void installMw({payment: paying(PaymentMethodId.Stripe), configuration: {dateFormat: 'DD.MM.YYYY'}}),
);

it.each<[string, Partial<PlanPrice>, object]>([
  ['a free plan', {offer: offer(0)}, {formatted: 'Free', billingInfo: ''}],
  [
    'a plan that a voucher brings to nothing',
    {voucher: voucherInfo('a', {amount: 0})},
    {base: '€10.00', discounted: 0, formatted: '€0.00'},
  ],
  [
    'a gift',
    {voucher: voucherInfo('a', {discountType: VoucherDiscountType.Gift, amount: 0})},
    {discounted: undefined, formatted: '€0.00', formattedDiscount: undefined},
  ],
  [
    'two cheaper months',
    {voucher: voucherInfo('a', {recurring: true, discountedBillings: 2})},
    {billingInfo: '1 month till 15.03.2027', formattedDiscount: '-20%'},
  ],
  [
    'a voucher that only gives free days',
    {voucher: voucherInfo('a', {discountValue: 0, amount: 10})},
    {discounted: undefined, formatted: '€10.00', billingInfo: '1 month', formattedDiscount: undefined},
  ],
  [
    'a discount without end',
    {voucher: voucherInfo('a', {recurring: true}), discountedUntil: now},
    {billingInfo: '1 month', discountInfo: false},
  ],
  [
    "the offer's own discount",
    {discount: new OfferDiscountObject(7, 'EUR'), discountedUntil: now},
    {formatted: '€7.00', billingInfo: '1 month till 15.01.2027'},
  ],
  [
    'a voucher worth more than the plan',
    {
      voucher: voucherInfo('a', {
        discountType: VoucherDiscountType.Amount,
        discountValue: 12,
        currency: 'EUR',
        amount: 0,
        lostAmount: -2,
      }),
    },
    {lostAmountWarning: 'warning: loss of €2.00', formattedDiscount: '-€12.00'},
  ],
])('prices %s', (_name, price, info) => {
  // The row is spread last, so the free plan's offer replaces the one of 10. Fields that a row
  // does not name are not compared.
  expect(getTilePriceInfo({offer: offer(10), billingPeriod: 'P1M', ...price}, i18n.t, now)).toMatchObject(
    info,
  );
});

it.each<[Partial<VoucherDetails>, RegExp]>([
  [{}, /your first payment .* reduced to €8.00.* €10.00 applies/],
  [{recurring: true, discountedBillings: 3}, /€8.00 through 3 billing periods/],
  [{recurring: true}, /€8.00 instead of €10.00/],
])('describes the discount %o', (details, text) => {
  const {details: voucher, reference: voucherReference} = voucherInfo('a', details);
  expect(getDiscountVoucherDescription({voucher, voucherReference, t: i18n.t})).toMatch(text);
});

it('offers the currencies that can be paid, and a free plan in each', () => {
  const free = plan('free', 0, offer(0, {currency: 'PLN'}));
  const plans = [
    free,
    plan('a', 1, offer(5, {currency: 'USD'}), offer(5)),
    plan('b', 2, offer(9), offer(9, {currency: 'BRL', paymentMethodId: PaymentMethodId.Adyen})),
  ];
  // BRL is missing because plan b takes it through Adyen while Stripe is installed, and the free
  // plan's PLN does not count beside paid plans.
  expect(getPlanCurrencies(plans)).toEqual(['USD', 'EUR']);
  // The free plan stays although its offer is in PLN; plan b has no USD offer and drops out.
  expect(filterPlansByCurrency(plans, 'USD').map(({id}) => id)).toEqual(['free', 'a']);
  // With no paid plan in the list, the free plan's own currency is used.
  expect(getPlanCurrencies([free])).toEqual(['PLN']);
});
