/*
 * Builds a list of ready-made accounts whose dates are all counted from the `now` that the caller
 * passes in. Two factories supply complete default records, and one function per larger account
 * lays its own profiles, orders, subscriptions and payments over them; `demonstrationAccounts`
 * collects the results. Orders, subscriptions and payments refer to each other by plain ids and
 * subscriptions to cards likewise, so an id that changes in one place has to change in the others.
 * Each call makes new account objects, but the table of children's ratings is built once and
 * shared by the profiles that use it.
 */
import {productsOf} from '../catalogue/products.ts';
import {randomUUID} from 'node:crypto';
import {authorities} from '../catalogue/ratings.ts';
import {episodeUid, seriesUid} from '../catalogue/series.ts';
import {film} from '../catalogue/catalogue.ts';
import {day, programmesBetween} from '../catalogue/guide.ts';
import {isoTime} from '../catalogue/tools.ts';
import {consents} from '../cms/consents.ts';
import type {Order, OrderStatus, Account, Profile} from './Account.ts';

/**
 * `changes` is spread last and replaces whole fields: a caller that passes `attributes` gets
 * exactly those, not a merge with the defaults. The maps, sets and arrays are created anew in each
 * call, so two profiles never share their default favourites or progress. No profile is the main
 * one unless the caller says so.
 */
export const newProfile = (id: number, username: string, changes: Partial<Profile> = {}): Profile => ({
  id,
  username,
  main: false,
  avatarUri: null,
  avatarId: 'default',
  requiresPin: false,
  attributes: {},
  favourites: [],
  progress: new Map(),
  recentlyWatched: [],
  consents: new Map(),
  favouriteChannels: new Set(),
  viewedAt: new Map(),
  excluded: new Set(),
  ...changes,
});

/**
 * Works like `newProfile`, with later `changes` winning field by field. The username doubles as
 * the email address unless `changes` brings another. A plain account is activated and registered
 * but has no profile and no subscription, so callers add at least a main profile themselves.
 */
export const newAccount = (
  id: string,
  username: string,
  password: string,
  changes: Partial<Account> = {},
): Account => ({
  id,
  username,
  email: username,
  password,
  firstName: '',
  surname: '',
  pin: '0000',
  purchasePin: '0000',
  address: {},
  attributes: {},
  activated: true,
  registrationComplete: true,
  isSubscriber: true,
  groups: ['residential'],
  serialNumbers: [],
  signOnSteps: [],
  profiles: [],
  devices: [],
  removedDevices: 0,
  streams: new Map(),
  downloads: [],
  recordings: [],
  orders: [],
  payments: [],
  subscriptions: [],
  paymentMethods: [],
  ...changes,
});

/** The most restrictive children's rating of each authority. */
const childRatings = Object.fromEntries(
  authorities.map(({authority, ratings}) => [authority, ratings[authority === 'MPAA' ? 1 : 3]]),
);

/**
 * The id goes into the external id, which keeps two cards with the same last digits apart:
 * `card(42, '4242')` becomes `pm_4242_42`. The `as const` marks keep the literal types, which
 * would otherwise widen to `string`.
 */
const card = (id: number, lastFourDigits: string) => ({
  id,
  type: 'card' as const,
  paymentSystem: 'stripe' as const,
  externalId: `pm_${lastFourDigits}_${id}`,
  displayData: {type: 'card', brand: 'visa', lastFourDigits, expiryMonth: 12, expiryYear: 2031},
});

/** Decided long ago, so that nobody asks again. */
const accepted = (now: number): Profile['consents'] =>
  new Map(
    consents.map(({name, version}) => [name, {version, status: 'accept', date: isoTime(now - 90 * day)}]),
  );

/** Kavrin One, and Nonstop Comedy, which has no catch-up. */
const [mainStation, stationWithoutCatchUp] = [0, 112];

/** More films than a page holds, a programme to come, and one that is gone for good. */
const longWatchList = (now: number): Profile['favourites'] => {
  // Start and end are the same moment, so the range asked for is a single instant rather than a
  // stretch of the guide. The result is a list, which is why it is spread below instead of being
  // read as one programme.
  const programmeAt = (station: number, time: number) => programmesBetween(station, time, time, now);
  return [
    ...Array.from({length: 25}, (_, index) => ({mediaId: film(20 + index).uid, mediaType: 'movie'})),
    ...[...programmeAt(mainStation, now + day), ...programmeAt(stationWithoutCatchUp, now - day)].map(
      ({uid}) => ({mediaId: uid, mediaType: 'epg-event'}),
    ),
  ];
};

/**
 * The account with the most content: four profiles, two of them for children, two cards, a plan, a
 * bought film and a rented one.
 */
const family = (now: number): Account => {
  // Worked out once, because progress and the recently watched list of Anna must name the episode
  // by the same uid.
  const episode = episodeUid(seriesUid(0), 1, 2);
  // Turns a number of days back from `now` into a text date: `since(20)` is the moment twenty days
  // ago.
  const since = (days: number) => isoTime(now - days * day);
  // What the three orders have in common, spread into each of them. `as const` keeps the status a
  // literal, where a plain property would become a `string`.
  const ordered = {currency: 'EUR', paymentMethodId: 'stripe', orderStatus: 'DELIVERED' as const};
  // Order 501 pays for the plan and has no `assetUid`, so `ownedOrders` passes over it. Order 502
  // has no end and stays open for good, while 503 closes one day after `now`. Film titles are
  // looked up by index but the uids are written out, with `film(1)` beside `movie-002` and
  // `film(4)` beside `movie-005`, so change both together. Subscription `us-501` points to order
  // 501 and card 42; its current period runs from 20 days ago to 10 days ahead, and payment 601
  // covers the same 30 days.
  return newAccount('A1001', 'anna@kavrin.example', 'sunflower', {
    firstName: 'Anna',
    surname: 'Nowicki',
    pin: '1234',
    address: {city: 'Gdansk', countryCode: 'PL'},
    serialNumbers: ['KV-BOX-0001'],
    devices: [
      {uid: 'living-room-box', name: 'Living room'},
      {uid: 'annas-tablet', name: "Anna's tablet"},
    ],
    profiles: [
      newProfile(11, 'Anna', {
        main: true,
        avatarId: 'avatar-1',
        attributes: {UILanguage: 'en', YearOfBirth: 1984, ShowAdultContent: true, ProtectAdultContent: true},
        favourites: [
          {mediaId: seriesUid(1), mediaType: 'series'},
          {mediaId: 'movie-003', mediaType: 'movie'},
          {mediaId: 'movie-011', mediaType: 'movie'},
        ],
        progress: new Map([
          ['movie-001', 1800],
          [episode, 900],
          ['movie-015', 2700],
        ]),
        recentlyWatched: ['movie-001', episode, 'movie-015'],
        consents: accepted(now),
      }),
      newProfile(12, 'Marek', {
        avatarId: 'avatar-2',
        requiresPin: true,
        attributes: {UILanguage: 'en', YearOfBirth: 1981, ShowAdultContent: true},
        favourites: longWatchList(now),
      }),
      newProfile(13, 'Lena', {
        avatarId: 'avatar-3',
        attributes: {UILanguage: 'en', YearOfBirth: 2011, IsChildProfile: true, PCRatings: childRatings},
      }),
      newProfile(14, 'Tomek', {
        avatarId: 'avatar-4',
        attributes: {
          UILanguage: 'en',
          YearOfBirth: 2018,
          IsChildProfile: true,
          BlockUnratedEvents: true,
          BlockUnratedMovies: true,
          PCRatings: childRatings,
        },
      }),
    ],
    paymentMethods: [card(42, '4242'), card(43, '1881')],
    orders: [
      {
        id: 501,
        productId: 32,
        productName: 'Family',
        amount: 11.99,
        creationDate: since(80),
        userSubscriptionId: 'us-501',
        ...ordered,
      },
      {
        id: 502,
        productId: 14,
        productName: film(1).title,
        amount: 7.99,
        creationDate: since(20),
        availableFrom: since(20),
        assetUid: 'movie-002',
        ...ordered,
      },
      {
        id: 503,
        productId: 12,
        productName: film(4).title,
        amount: 2.99,
        creationDate: since(1),
        availableFrom: since(1),
        availableTo: isoTime(now + day),
        assetUid: 'movie-005',
        ...ordered,
      },
    ],
    subscriptions: [
      {
        id: 'us-501',
        status: 'active',
        productId: 32,
        orderId: 501,
        startTime: since(20),
        endTime: isoTime(now + 10 * day),
        revoked: false,
        trialNow: false,
        customerPaymentMethodId: 42,
      },
    ],
    payments: [
      {
        id: 601,
        orderId: 501,
        userSubscriptionId: 'us-501',
        paymentMethodId: 'stripe',
        amount: 11.99,
        currency: 'EUR',
        creationDate: since(20),
        status: 'SUCCESS',
        period: {start: since(20), end: isoTime(now + 10 * day)},
      },
    ],
  });
};

/** Her bank wanted her to confirm the last payment, three weeks ago: the service is shut until the plan is paid. */
const lapsed = (now: number): Account => {
  // The last paid period lasted 30 days, from 51 to 21 days ago. The failed payment is for the
  // next one, which begins at `end` and runs until 9 days ahead, again 30 days.
  const start = isoTime(now - 51 * day);
  const end = isoTime(now - 21 * day);
  // Made once and put into both the subscription's confirmation and the failed payment, so that
  // the two can be matched. It is random, so two calls with the same `now` still differ here.
  const clientSecret = `pi_621_secret_${randomUUID()}`;
  // The status `suspended` is not among those in `paidUp`, so `planLevel` gives 0 for this account
  // although its order was delivered.
  return newAccount('A1003', 'clara@kavrin.example', 'lighthouse', {
    firstName: 'Clara',
    surname: 'Hartwell',
    pin: '5678',
    profiles: [
      newProfile(31, 'Clara', {main: true, attributes: {YearOfBirth: 1990}, consents: accepted(now)}),
    ],
    paymentMethods: [card(44, '0341')],
    orders: [
      {
        id: 521,
        productId: 31,
        productName: 'Start',
        amount: 7.99,
        currency: 'EUR',
        paymentMethodId: 'stripe',
        creationDate: start,
        orderStatus: 'DELIVERED',
        userSubscriptionId: 'us-521',
      },
    ],
    subscriptions: [
      {
        id: 'us-521',
        status: 'suspended',
        productId: 31,
        orderId: 521,
        startTime: start,
        endTime: end,
        revoked: false,
        trialNow: false,
        customerPaymentMethodId: 44,
        confirmation: {clientSecret, paymentStatus: 'requires_action'},
      },
    ],
    payments: [
      {
        id: 621,
        orderId: 521,
        userSubscriptionId: 'us-521',
        paymentMethodId: 'stripe',
        amount: 7.99,
        currency: 'EUR',
        creationDate: end,
        status: 'ERROR',
        clientSecret,
        period: {start: end, end: isoTime(now + 9 * day)},
      },
    ],
  });
};

/** She pays each month herself, with a Maestro card: the next bill is open. */
const payingByHand = (now: number): Account => {
  // A running period of 30 days, of which 25 have passed. Order, subscription and payment all take
  // their dates from it.
  const period = {start: isoTime(now - 25 * day), end: isoTime(now + 5 * day)};
  // Shared by the order and its payment, so that amount, currency, method and date cannot drift
  // apart.
  const bought = {
    userSubscriptionId: 'us-531',
    paymentMethodId: 'adyen',
    amount: 7.99,
    currency: 'EUR',
    creationDate: period.start,
  };
  // The payment method is written out in full because `card` makes Stripe cards of type `card`
  // only. Its id, 45, is what the subscription refers to.
  return newAccount('A1008', 'hana@kavrin.example', 'lantern', {
    firstName: 'Hana',
    surname: 'Veselka',
    profiles: [
      newProfile(81, 'Hana', {main: true, attributes: {YearOfBirth: 1993}, consents: accepted(now)}),
    ],
    paymentMethods: [
      {
        id: 45,
        type: 'maestro',
        paymentSystem: 'adyen',
        externalId: 'adyen-45',
        displayData: {
          type: 'maestro',
          brand: 'maestro',
          lastFourDigits: '8453',
          expiryMonth: 3,
          expiryYear: 2030,
        },
      },
    ],
    orders: [{id: 531, productId: 31, productName: 'Start', orderStatus: 'DELIVERED', ...bought}],
    subscriptions: [
      {
        id: 'us-531',
        status: 'active',
        productId: 31,
        orderId: 531,
        startTime: period.start,
        endTime: period.end,
        revoked: false,
        trialNow: false,
        customerPaymentMethodId: 45,
      },
    ],
    payments: [{id: 631, orderId: 531, status: 'SUCCESS', period, ...bought}],
  });
};

/**
 * Nine statuses that `regular` repeats in a cycle for its older orders. Their order matters: the
 * first two places are overruled on the first round, so the cycle is first used at `CANCELED`.
 */
const pastStatuses: OrderStatus[] = [
  'DELIVERED',
  'DELIVERED',
  'CANCELED',
  'DELIVERED',
  'PENDING_DELIVERY',
  'DELIVERED',
  'PROCESSING_PAYMENT',
  'PAYMENT_FAILED',
  'DELIVERY_FAILED',
];

/** Sixty orders in all states. Of the two newest one is to be paid again, the other to be cancelled. */
const regular = (now: number): Account => {
  // Pairs each film with each of its rental products; a film that cannot be rented yields an empty
  // list and drops out. All 20 pairs are needed: repeated three times they make 60, enough for the
  // 59 orders below, while 19 pairs would give only 57.
  const rentals = Array.from({length: 200}, (_, index) => film(index))
    .flatMap(asset => productsOf(asset).flatMap(product => (product.rental ? {asset, product} : [])))
    .slice(0, 20);
  // Statuses for index 0 and 1, the two newest orders. From index 2 on this lookup gives
  // `undefined` and the cycle of `pastStatuses` takes over.
  const statuses: OrderStatus[] = ['PAYMENT_FAILED', 'PENDING_PAYMENT'];
  // The same rentals come round again after 20 orders, so one title appears in several orders,
  // possibly with different statuses. With the plan's order added below, the 59 make sixty.
  const orders = [...rentals, ...rentals, ...rentals].slice(0, 59).map(({asset, product}, index): Order => {
    // One order every four days going back: index 0 is 4 days old, index 58 is 236 days old.
    const time = now - (index + 1) * 4 * day;
    // Index 2 gives `CANCELED`, and index 9 starts the cycle again with `DELIVERED`. The remainder
    // always lies within the list, so the last fallback only satisfies the type.
    const orderStatus = statuses[index] ?? pastStatuses[index % pastStatuses.length] ?? 'DELIVERED';
    // Ids count down from 899 to 841 as the orders get older. Only delivered rentals get a window
    // of two days; for the others the spread of `false` adds nothing. As even the newest order is
    // four days old, each of these windows has already closed at `now`.
    return {
      id: 899 - index,
      productId: product.id,
      productName: asset.title,
      assetUid: asset.uid,
      paymentMethodId: 'stripe',
      currency: 'EUR',
      amount: product.price.EUR,
      creationDate: isoTime(time),
      orderStatus,
      ...(orderStatus === 'DELIVERED' && {
        availableFrom: isoTime(time),
        availableTo: isoTime(time + 2 * day),
      }),
    };
  });
  // The plan was bought 10 days ago, so by date its order falls between the rentals at index 1 (8
  // days) and index 2 (12 days), which leaves the two unpaid ones the newest.
  const period = {start: isoTime(now - 10 * day), end: isoTime(now + 20 * day)};
  // Common to order 900 and payment 901, which must agree on price, date and subscription.
  const bought = {
    userSubscriptionId: 'us-900',
    paymentMethodId: 'stripe',
    amount: 7.99,
    currency: 'EUR',
    creationDate: period.start,
  };
  // No payment method is stored here, and the subscription accordingly names none.
  return newAccount('A1009', 'ivo@kavrin.example', 'marble', {
    firstName: 'Ivo',
    surname: 'Brandt',
    profiles: [newProfile(91, 'Ivo', {main: true, attributes: {YearOfBirth: 1971}, consents: accepted(now)})],
    orders: [{id: 900, productId: 31, productName: 'Start', orderStatus: 'DELIVERED', ...bought}, ...orders],
    subscriptions: [
      {
        id: 'us-900',
        status: 'active',
        productId: 31,
        orderId: 900,
        startTime: period.start,
        endTime: period.end,
        revoked: false,
        trialNow: false,
      },
    ],
    payments: [{id: 901, orderId: 900, status: 'SUCCESS', period, ...bought}],
  });
};

/** Each signs in for the first time in its own way. */
const specialCases = (): Account[] => [
  newAccount('A1004', 'dora@kavrin.example', 'raincoat', {
    activated: false,
    profiles: [newProfile(41, 'Dora', {main: true})],
  }),
  newAccount('A1005', 'emil@kavrin.example', 'compass', {
    profiles: [newProfile(51, 'Emil', {main: true})],
    signOnSteps: [
      {
        step_id: 'contract',
        kind: 'select-single-choice',
        message_id: 'Which contract do you want to use?',
        choices: [
          {alias: 'home', label: 'Home'},
          {alias: 'cottage', label: 'Cottage'},
        ],
      },
      {
        step_id: 'rooms',
        kind: 'select-multi-choice',
        message_id: 'In which rooms do you watch?',
        choices: [
          {alias: 'living', label: 'Living room'},
          {alias: 'kitchen', label: 'Kitchen'},
          {alias: 'bedroom', label: 'Bedroom'},
        ],
      },
      {step_id: 'nickname', kind: 'input-value', message_id: 'How may we call this device?'},
    ],
  }),
  newAccount('A1006', 'finn@kavrin.example', 'harvest', {
    isSubscriber: false,
    profiles: [newProfile(61, 'Finn', {main: true})],
  }),
  newAccount('A1007', 'greta@kavrin.example', 'orchard', {
    registrationComplete: false,
    profiles: [newProfile(71, 'Greta', {main: true})],
  }),
];

/**
 * Ben has a profile but no subscription, so his plan level is 0 and only free content or titles he
 * buys are open to him. He and the special cases also start without any consents, unlike the
 * accounts that use `accepted`.
 */
export const demonstrationAccounts = (now: number): Account[] => [
  family(now),
  newAccount('A1002', 'ben@kavrin.example', 'paperboat', {
    firstName: 'Ben',
    surname: 'Larkin',
    profiles: [newProfile(21, 'Ben', {main: true, attributes: {YearOfBirth: 1997}})],
  }),
  lapsed(now),
  ...specialCases(),
  payingByHand(now),
  regular(now),
];
