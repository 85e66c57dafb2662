/*
 * Checks when a content may be played, how a title chooses among its contents, and which product
 * is named as the one that allows it. The later tests cover products: where their entitlement
 * comes from and how missing dates are read. The clock is frozen, since access depends on dates
 * compared with the present, and the border cases use exactly that instant.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {EntitlementState, ProductType, TransactionType} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {ContentObject} from './ContentObject';
import {ContentTransactionType} from './ContentTransactionType';
import {ProductObject} from './ProductObject';
import {TitleObject} from './TitleObject';

const now = new Date('2026-07-09T12:00:00Z');
const hours = (count: number) => new Date(now.getTime() + count * 3_600_000);

beforeEach(() => void vi.useFakeTimers({now}));
afterEach(() => void vi.useRealTimers());

/**
 * The defaults make an allowed content: entitled, available since an hour ago and open for five
 * more. An override given as undefined is copied too, which is how the table removes a date.
 */
const content = (transactionType: ContentTransactionType, dates: Partial<ContentObject> = {}) =>
  Object.assign(new ContentObject('1', [], EntitlementState.Entitled, transactionType), {
    firstAvailability: hours(-1),
    lastAvailability: hours(5),
    entitlementEnd: hours(5),
    ...dates,
  });

const {Rented, Bought, Free, None} = ContentTransactionType;

// The rows break one condition at a time. A date equal to now fails on either side, so the borders
// themselves are outside the allowed time.
it.each([
  [{}, true],
  [{entitlementState: EntitlementState.NotEntitled}, false],
  [{entitlementEnd: undefined}, false],
  [{entitlementEnd: now}, false],
  [{firstAvailability: now}, false],
  [{firstAvailability: undefined}, false],
  [{lastAvailability: now}, false],
])('with %j it is allowed: %s', (changes, allowed) => {
  const rental = content(Rented, changes);
  expect(rental.isAllowed()).toBe(allowed);
  expect(rental.isRented()).toBe(allowed);
  expect(rental.isBought()).toBe(false);
  expect(rental.rentalEnd()).toEqual(allowed ? hours(5) : undefined);
});

it('a title plays its first allowed content and is rented as long as the longest of them', () => {
  const title = new TitleObject();
  // Its entitlement ended an hour ago, so the title passes over it although it comes first.
  const over = content(Rented, {entitlementEnd: hours(-1)});
  const short = content(Rented);
  title.contents = [
    over,
    short,
    content(Rented, {entitlementEnd: hours(9)}),
    content(Bought, {entitlementEnd: hours(99)}),
  ];
  expect(title.getPlayable()).toBe(short);
  // The bought content runs to 99 hours but has no rental end, so the longest rental, 9 hours,
  // decides.
  expect(title.rentalEnd()).toEqual(hours(9));
});

/**
 * The type doubles as the product's id.
 */
const product = (type: ProductType) => Object.assign(new ProductObject(type), {type});

it.each([
  [Free, ProductType.Free],
  [Bought, ProductType.TransactionBuy],
  [Rented, ProductType.Subscription],
  [None, undefined],
])('a content that is %s is allowed by the %s product', (transactionType, type) => {
  const {Unknown, Subscription, TransactionBuy, TransactionRent} = ProductType;
  const offered = content(transactionType);
  // Subscription and TransactionRent both count as rented, and the first in the list wins. Unknown
  // stands at the front to show that it matches nothing, not even a content of type None.
  offered.products = [Unknown, Subscription, TransactionBuy, ProductType.Free, TransactionRent].map(product);
  expect(offered.getAllowingProduct()?.type).toBe(type);
});

it('a product without a state of its own asks the entitled products', () => {
  // The map is keyed by product id, so only a product with id 1 finds an entry.
  const entitled = new Map([['1', {product: product(ProductType.Subscription)}]]);
  installMw({catalog: {entitledProducts: {products: entitled}}});
  const mine = new ProductObject('1');
  expect(mine.isAllowed()).toBe(true);
  expect(mine.transactionType).toBe(TransactionType.SVOD);
  // Once a product has a state of its own, that state wins over the entitled products.
  mine.entitlementState = EntitlementState.NotEntitled;
  expect(mine.isAllowed()).toBe(false);
  mine.entitlementState = EntitlementState.Entitled;
  expect(mine.isAllowed()).toBe(true);

  // No entry exists for this id: access is refused, and asking for the transaction type throws.
  const other = new ProductObject('2');
  expect(other.isAllowed()).toBe(false);
  expect(() => other.transactionType).toThrow(
    expect.objectContaining({type: ErrorType.NotSupported, message: 'unknown transaction type'}),
  );
});

it('without dates a product always grants and is never on sale', () => {
  const timed = new ProductObject('1');
  expect([timed.isInRelationWindow, timed.isInBuyWindow]).toEqual([true, false]);
  Object.assign(timed, {relationStart: hours(1), relationEnd: hours(2)});
  // The sale starts exactly now and already counts as open, while the relation window opens in an
  // hour.
  Object.assign(timed, {availabilityStart: now, availabilityEnd: hours(2)});
  expect([timed.isInRelationWindow, timed.isInBuyWindow]).toEqual([false, true]);
});
