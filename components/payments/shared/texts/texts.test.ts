/*
 * Checks the payment texts against the real translations, together with the choice of the best
 * offer and the wording of durations. Most cases are tables of input and expected text, so a
 * change of a translation can break them as well as a change of code. Stripe is installed as the
 * payment method in use before each test, which decides which offers can be paid.
 */
import {beforeEach, expect, it} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {i18n} from '@/i18n';
import {InvalidVoucherCodeError} from '@/mw/commerce/vouchers';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {offer, owned, paying} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {getBestOffer, getBestOfferInCurrency, getBestOffersForEachCurrency} from './bestOffers';
import {formatRentalDuration, formatSubscriptionDuration} from './durations';
import {formatCurrency} from './formatCurrency';
import {getStripeErrorMessage, isStripeErrorCausedByUserInput} from './paymentErrors';
import {getBillingPeriodDescription} from './subscriptionTexts';
import {getVoucherApplicationErrorMessage} from './voucherTexts';

const {t} = i18n;
const hour = 3_600_000;

// Vitest treats a function returned from this hook as a clean-up, so void drops whatever installMw
// returns.
beforeEach(() => void installMw({payment: paying(PaymentMethodId.Stripe)}));

// The rows cover the edges: yen have no decimals, an amount that rounds to zero loses its minus
// sign, and a currency code that is not three letters long is written as it stands before the
// plain number.
it.each([
  [1234.5, 'EUR', '€1,234.50'],
  [500, 'JPY', '¥500'],
  [-0.001, 'EUR', '€0.00'],
  [-2, 'USD', '-$2.00'],
  [9.5, 'EURO', 'EURO 9.5'],
])('writes %d %s as %s', (amount, currency, text) => expect(formatCurrency(amount, currency)).toBe(text));

it('breaks ties of offers differently, and passes over what cannot be paid', () => {
  const [first, second, dollars, free] = [
    offer(5),
    offer(5),
    offer(4, {currency: 'USD'}),
    offer(0, {currency: 'PLN'}),
  ];
  // At 1 this would beat the offers of 5, but it belongs to Adyen while Stripe is in use.
  const unpayable = offer(1, {paymentMethodId: PaymentMethodId.Adyen});
  // Of two equal prices the later offer wins here, whereas the choice per currency below keeps the
  // earlier one.
  expect(getBestOffer([first, unpayable, second])).toBe(second);
  const [euro, dollar] = getBestOffersForEachCurrency([first, dollars, second, unpayable]);
  expect(euro).toBe(first);
  expect(dollar).toBe(dollars);
  // The free offer wins although it is in PLN and EUR was asked for.
  expect(getBestOfferInCurrency([first, dollars, free], 'EUR')).toBe(free);
  expect(getBestOffer([unpayable])).toBeUndefined();
});

// Durations are cut, not rounded to the nearest: a minute short of 24 hours reads as 23 hours, and
// half a minute as 0 minutes.
it.each([
  [24 * hour, '1 day'],
  [24 * hour - 60_000, '23 hours'],
  [30_000, '0 minutes'],
])('rounds a rental of %d ms down', (period, text) =>
  expect(formatRentalDuration(period, t)).toBe(`Rental expires in ${text}`),
);

// Twelve months are not turned into a year, and a text that is no ISO 8601 duration reads as 0
// days instead of throwing.
it.each([
  ['P1M', '1 month'],
  ['P12M', '12 months'],
  ['monthly', '0 days'],
])('reads the billing period %s', (period, text) => expect(formatSubscriptionDuration(period, t)).toBe(text));

// The flag at the end of each row says whether the customer's input is to blame. The two rows with
// incomplete_zip differ only in the field that holds it, and both the text and the flag change
// with that.
it.each([
  [
    {type: 'api_error', code: 'expired_card'},
    /^Payment service is not available at the moment. Please try again later\.$/,
    false,
  ],
  [{code: 'card_declined', declineCode: 'insufficient_funds'}, /insufficient funds/, false],
  [{code: 'card_declined', declineCode: 'incorrect_cvc'}, /security code/, true],
  [{code: 'card_declined', declineCode: 'incomplete_zip'}, /try again later$/, false],
  [{code: 'incomplete_zip'}, /incomplete or incorrectly formatted/, true],
  [{code: 'unheard_of'}, /try again later$/, false],
  [{type: 'card_error', message: 'No'}, /type: card_error, code: , message: No/, false],
])('words the Stripe error %o', (error, text, isInput) => {
  expect(getStripeErrorMessage(t, error)).toMatch(text);
  expect(isStripeErrorCausedByUserInput(error)).toBe(isInput);
});

// The last row is a plain string, which shows that any thrown value gets a text.
it.each([
  [new InvalidVoucherCodeError(), 'The voucher code is not valid.'],
  [new Error(ErrorType.VoucherNotFound), 'The voucher code is not valid.'],
  [new Error(ErrorType.VoucherCampaignNotActive), 'This voucher is currently not active.'],
  ['no error at all', 'An unexpected error occurred, please try again later.'],
])('words the voucher error %s', (error, text) =>
  expect(getVoucherApplicationErrorMessage(error, t)).toBe(text),
);

it('tells no period of a plan without an end', () => {
  const formatDate = (date: string) => new Date(date).toDateString();
  const describe = (endTime: string) =>
    getBillingPeriodDescription({userSubscription: owned({endTime}), formatDate, t});
  expect(describe('2027-01-31')).toContain('Jan 31 2027');
  expect(describe('')).toBeUndefined();
});
