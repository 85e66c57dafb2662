/*
 * Checks that mappers cope with malformed answers. Each row of a table holds a name, a mapping
 * function and a sound answer. The sound answer is mapped first, then a generator supplies copies
 * of it in which one value at a time, at any depth, is replaced by rubbish. A mapper may return
 * whatever it can make of such a copy or throw an error that the predicate accepts; any other
 * throw fails the row and prints the damaged JSON. Logging, configuration and the middleware stubs
 * are set up once for all rows.
 */
import {beforeAll, expect, it, vi} from 'vitest';
import {Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Configuration} from '@/mw/configuration/Configuration';
import {zvff} from '@/mw/configuration/zvff';
import {PCType} from '@/mw/parentalControl/PCType';
import {installMw} from '@/testing/installMw';
import {AccessMapper} from './AccessMapper';
import {AdyenMapper} from './AdyenMapper';
import {BillingPaymentMapper} from './BillingPaymentMapper';
import {ChannelMapper} from './ChannelMapper';
import {ContentMapper} from './ContentMapper';
import {CustomerPaymentMethodMapper} from './CustomerPaymentMethodMapper';
import {DeviceMapper} from './DeviceMapper';
import {MediaMapper} from './MediaMapper';
import {OrderMapper} from './OrderMapper';
import {PaymentMapper} from './PaymentMapper';
import {PaymentMethodMapper} from './PaymentMethodMapper';
import {ProductMapper} from './ProductMapper';
import {profileMapper} from './profileMapper';
import {
  fixOrderOfRegistrationSteps,
  RegistrationConfigurationMapper,
} from './RegistrationConfigurationMapper';
import {SearchMapper} from './SearchMapper';
import {SessionMapper} from './SessionMapper';
import {SubscriptionMapper} from './SubscriptionMapper';
import {SubscriptionPaymentMapper} from './SubscriptionPaymentMapper';
import {UserSubscriptionMapper} from './UserSubscriptionMapper';
import {VoucherDetailsMapper} from './VoucherDetailsMapper';
import {VoucherMapper} from './VoucherMapper';

/**
 * The fixtures from here on are nested in one another by reference. That works because damage()
 * copies what it changes and leaves the originals alone.
 */
const image = [{purpose: 'vertical', cdnUrl: 'http://a', metadata: {width: 600, height: 900, format: 'jpg'}}];
const stream = [{id: '1', metadata: {streamType: 'mp4', cdnUrl: 'http://a'}}];
const series = {uid: 'r1', assetType: 'series', title: 'R'};
const season = {
  uid: 's1',
  assetType: 'season',
  title: 'S',
  number: 1,
  relations: {'season-series': [series]},
};
/**
 * Holds a season, which in turn holds a series, so the damage also reaches related assets two
 * levels down. The cta and preview relations add differently shaped entries.
 */
const episode = {
  uid: 'm1',
  assetType: 'episode',
  title: 'T',
  number: 1,
  description: 's',
  duration: 5400,
  releaseYear: 2021,
  language: 'en',
  taxonomyTerms: {genres: {d1: 'Drama', c1: 'Comedy'}},
  parentalRatings: [{mediaAuthority: 'A', rating: 'PG'}],
  actors: ['A B'],
  teams: ['X', {name: 'Y', isHome: true}],
  externalIds: {imdb: 'tt1'},
  externalMetadata: {IMDBGenres: ['Drama'], coppa: 1},
  externalResources: {
    image,
    stream,
    deepLink: [{id: 'd', sourceUrl: 'http://a', metadata: {providerName: 'P', devices: ['web']}}],
  },
  relations: {
    'episode-season': [season],
    cta: [{uid: 'c1', relationAttributes: [{displayStartTime: 1, displayEndTime: 2}]}],
    preview: [{uid: 'p1', externalResources: {stream}}],
  },
};
const times = {startTime: '2026-07-09T11:00:00Z', endTime: '2026-07-09T12:00:00Z'};
/**
 * Carries the whole episode as its related asset, so the rows with events put damaged episodes
 * through the event mapping too.
 */
const event = {
  ...times,
  uid: 'e1',
  assetType: 'epg-event',
  stationUid: 'c',
  isTimeshiftEnabled: true,
  TSTVAvailabilityEnd: '2026-07-16T11:00:00Z',
  relations: {'event-related-asset': [episode]},
};
const liveEvent = {
  ...times,
  uid: 'l1',
  assetType: 'live-event',
  externalResources: {image, stream},
  relations: {'event-related-asset': [{uid: 'x', assetType: 'sport', teams: ['X'], season: {content: '1'}}]},
};
const reel = {
  uid: 'r',
  assetType: 'reel',
  externalResources: {stream},
  relations: {reelLinks: [{uid: 'm1'}]},
};
const card = {
  id: 42,
  type: 'card',
  paymentSystem: 'stripe',
  displayData: {type: 'card', brand: 'visa', lastFourDigits: '4242', expiryMonth: 12, expiryYear: 2030},
};
const price = {amount: 3.99, currency: 'EUR', paymentMethod: 'stripe'};
/**
 * The same price appears as a list, as a single value, with a lower amount and inside the parking
 * lot, and each of these places is damaged separately.
 */
const product = {
  id: 12,
  title: 'Film',
  vodDeliverable: {singleAsset: true, est: false, duration: 'P2D'},
  subscription: {subscriptionId: 'main', level: 1},
  prices: [price],
  price,
  discountedPrice: {...price, amount: 1},
  parkingLot: [{unit: 'P1D', prices: [price]}],
};
const order = {id: 5, productId: 12, paymentMethodId: 'stripe', amount: 3.99, creationDate: times.startTime};
const adyenResponse = {
  resultCode: 'PresentToShopper',
  action: {paymentMethodType: 'boletobancario', reference: 'r', downloadUrl: 'd'},
};
const payment = {
  id: 8,
  referenceId: 5,
  paymentMethodId: 'adyen',
  adyenResponse,
  userSubscription: {id: 'us1'},
};
/**
 * Three parts joined by dots, of which only the middle one carries data, as base64 of JSON. For
 * damage() the token is one string: it is replaced as a whole, and the fields encoded in it are
 * not varied.
 */
const preview = `h.${btoa(JSON.stringify({userSubscriptionId: 'us1', amountToRefund: 1}))}.s`;

/**
 * Functions given by bare reference are called without their object as `this`, so they have to
 * work without it. The arrow functions keep the object or supply further arguments, such as the
 * media id of the playback ticket.
 */
const answers: [string, (json: unknown) => unknown, unknown][] = [
  ['media', json => ContentMapper.mediaFromJson(json), episode],
  ['a season', json => ContentMapper.mediaFromJson(json), season],
  ['a live event', json => ContentMapper.mediaFromJson(json), liveEvent],
  ['a reel', json => ContentMapper.mediaFromJson(json), reel],
  ['the guide', ChannelMapper.eventsFromJson, [{uid: 'c', events: [event]}]],
  ['stations', ChannelMapper.channelsFromJson, [{uid: 'c', callSign: 'C', channelNumber: '1'}]],
  ['recently watched', MediaMapper.getMediaWithBookmark, {assetMetadata: episode, progress: 10}],
  ['what was found', json => SearchMapper.searchResultsFromJson(json, true), {content: [episode, event]}],
  [
    'a playback ticket',
    json => SessionMapper.toPlaybackSessionData(json, 'm1'),
    {url: 'http://a', streamId: 's', adEnabled: false, trickPlay: {allowPause: true}},
  ],
  [
    'profiles',
    profileMapper.profilesFromJson,
    [{id: 1, username: 'A', main: true, attributes: {UILanguage: 'en', PCRatings: {A: 'PG'}}}],
  ],
  ['an access', AccessMapper.fromJson, {status: 'available', availableTo: times.endTime, downloadable: true}],
  ['devices', DeviceMapper.devicesFromJson, [{uid: 'd', name: 'D'}]],
  ['products', ProductMapper.productsFromJson, [product]],
  ['an order', OrderMapper.orderListItemFromJson, order],
  ['a payment', PaymentMapper.paymentFromJson, payment],
  ['payment methods', PaymentMethodMapper.paymentMethodsFromJson, [{id: 'stripe'}]],
  ['an Adyen answer', AdyenMapper.paymentResponseFromConfirmPaymentJson, {adyenResponse}],
  ['a billing', BillingPaymentMapper.billingPaymentFromJson, {payment, extraParameters: {adyenResponse}}],
  [
    'subscriptions',
    json => UserSubscriptionMapper.subscriptionFromJsonArray(json),
    [
      {
        id: 'us1',
        status: 'active',
        subscription: {id: 'main', products: [product]},
        order,
        voucher: {code: 'V'},
      },
    ],
  ],
  [
    'plans',
    SubscriptionMapper.subscriptionFromJsonArray,
    [{id: 'main', trialPeriod: 'P1M', products: [product]}],
  ],
  ['a proration', SubscriptionMapper.prorationFromJson, {prorationAmount: 1, prorationPreviewToken: preview}],
  [
    'the preview of an end',
    SubscriptionMapper.unsubscribePreviewFromJson,
    {unsubscribePreviewToken: preview},
  ],
  [
    'the start of a subscription',
    SubscriptionPaymentMapper.startSubscriptionPaymentFromJson,
    {userSubscriptionId: 'us1', status: 'STARTED', subscription: adyenResponse},
  ],
  [
    'subscription payments',
    SubscriptionPaymentMapper.subscriptionPaymentsFromJson,
    [{...payment, pgwAdditionalData: {reference: 'r'}, userSubscription: {customerPaymentMethod: card}}],
  ],
  [
    'an added card',
    json => CustomerPaymentMethodMapper.customerPaymentMethodFromAddResponse(json),
    {customerPaymentMethod: card},
  ],
  [
    'a voucher',
    json => VoucherMapper.voucherFromJson('V', json),
    {discountType: 'product_gift_code', productIds: [1], discountedBillings: 1},
  ],
  [
    'voucher details',
    VoucherDetailsMapper.voucherDetailsFromJson,
    {discountType: 'amount', currency: 'EUR', amount: 1},
  ],
  [
    'the registration',
    json => RegistrationConfigurationMapper.fromJson(fixOrderOfRegistrationSteps(json)),
    {steps: [{action: 'create-account', subSteps: [{id: 'a', fields: [{code: 'email'}]}]}]},
  ],
];

/**
 * Besides wrong types, these are values that pass simple checks: 1e99 is a number but far beyond
 * any valid Date, [null] is a list without a usable entry, and {constructor: 1} has a key that
 * plain objects otherwise inherit.
 */
const rubbish: unknown[] = [
  undefined,
  null,
  '',
  'x',
  0,
  -1,
  1e99,
  true,
  [],
  [null],
  {},
  {constructor: 1},
  [[{}]],
];

/** Copies of the answer, each with one value, however deep, replaced by rubbish. */
function* damage(answer: unknown): Generator<unknown> {
  // Each value in the answer, containers included, is replaced by all 13 kinds of rubbish in turn.
  // So [{id: 'stripe'}] gives 39 copies: 13 for the list, 13 for the object in it and 13 for the
  // id.
  yield* rubbish;
  // Text, numbers and the like have nothing inside to damage. The check for null is needed because
  // its typeof is 'object' too.
  if (typeof answer !== 'object' || answer === null) return;
  for (const [key, value] of Object.entries(answer)) {
    for (const damaged of damage(value)) {
      // Only the containers on the way to the damaged value are copied; everything beside it is
      // shared with the sound answer. A mapper that changed its input would therefore spoil the
      // copies that follow. Keys are not removed: an absent value is tried as undefined under its
      // key.
      yield Array.isArray(answer) ? answer.with(Number(key), damaged) : {...answer, [key]: damaged};
    }
  }
}

beforeAll(() => {
  // Mappers may log what they cannot read, which would otherwise happen for a great many copies.
  for (const level of ['debug', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  // The authority 'A' is the one that the ratings in the episode and the profile fixtures use.
  zvff.applyConfig({
    ParentalControl: {PCPolicy: PCType.RatingsBased, SupportedPCRatings: [{authority: 'A'}]},
  });
  // The catalog finds no cached event for any id, and both `on` functions ignore their listeners,
  // so the rows depend on the given JSON and not on earlier events.
  installMw({
    configuration: new Configuration(),
    catalog: {getEpgCacheEventById: () => null, on: () => {}},
    customer: {isAnonymous: false, on: () => {}},
  });
});

// A season of a wrong kind is the one failure that has no type.
const isExpected = (error: unknown): boolean =>
  error instanceof Error || String(error).startsWith('Error: Invalid subtype for season');

it.each(answers)(
  '%s: a damaged answer is mapped as far as it goes, or fails in a way callers know',
  (_name, map, answer) => {
    // The sound answer may not throw even an expected error, or the row would prove little about
    // damage. Only throwing is noticed here: a mapper that returns a failed Result passes.
    expect(() => map(answer)).not.toThrow();
    let count = 0;
    for (const damaged of damage(answer)) {
      count++;
      try {
        map(damaged);
      } catch (error) {
        // Error is the imported class in this module and hides the global one. A TypeError from
        // reading a property of undefined is thus no instance of it and fails the row.
        if (!isExpected(error)) expect.fail(`${String(error)} for ${JSON.stringify(damaged)}`);
      }
    }
    // Guards against a row that tests next to nothing: an answer without entries, such as {},
    // gives exactly the 13 pieces of rubbish and no damaged copy.
    expect(count).toBeGreaterThan(rubbish.length);
  },
);
