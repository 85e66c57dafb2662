/*
 * Checks the descriptors that CRV8Api builds, without sending a request. A table compares address,
 * query parameters and decoded body; the other tests look at which paths are public, how values in
 * a path are escaped and which requests are marked secret.
 */
import {describe, expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import type {CRV8RequestDescriptor} from '@/foundation/http';
import {CRV8Api} from './CRV8Api';

/**
 * An empty string is returned as it is, because JSON.parse('') would throw. The table can thus
 * tell '' and undefined from an empty object.
 */
const body = ({body: json}: CRV8RequestDescriptor): unknown => (json ? JSON.parse(json) : json);

// Each row holds a descriptor, its service and path, its query parameters and its body. The rows
// pick edge cases: 123.9 is cut to 123, a missing profile leaves no query, `false` leaves out
// allProducts, and a given `flexible: false` is overridden.
it.each([
  [
    CRV8Api.setBookmark('m', undefined, 123.9),
    'vieweractivity/playback/progress/m',
    undefined,
    {progress: 123},
  ],
  [CRV8Api.setBookmark('m', 'p', 0), 'vieweractivity/playback/progress/m', {profileId: 'p'}, {progress: 0}],
  [
    CRV8Api.getRecentlyWatchedItems(undefined, 20, 1),
    'catalogue-search/search/public/usercontext/recently-watched',
    {size: 20, page: 1},
    undefined,
  ],
  [
    CRV8Api.getUserSubscriptionsBySubscriptionId('s', true),
    'shop/subscriptions/public/user/subscriptions',
    {subscriptionId: 's', allProducts: 'true'},
    undefined,
  ],
  [
    CRV8Api.getUserSubscriptionsBySubscriptionId('s', false),
    'shop/subscriptions/public/user/subscriptions',
    {subscriptionId: 's'},
    undefined,
  ],
  [
    CRV8Api.getCustomerPaymentMethods('stripe'),
    'payments/payments/public/customer-payment-methods',
    {paymentSystem: 'stripe'},
    undefined,
  ],
  [
    CRV8Api.payForSubscriptionBilling({paymentId: 8, externalData: {a: 1}}),
    'payments/payments/public/subscription/pay-for-billing/8',
    undefined,
    {externalData: {a: 1}},
  ],
  [
    CRV8Api.registerAccount({username: 'u', flexible: false}),
    'accounts/accounts',
    undefined,
    {username: 'u', flexible: true},
  ],
  [CRV8Api.cancelOrder(5), 'shop/order/public/cancel/5', undefined, ''],
  [CRV8Api.purchaseByVoucher('CODE'), 'shop/redeem-voucher/public/CODE', undefined, {}],
  [
    CRV8Api.deletePlaybackSession('s', 'a', 'd'),
    'concurrency-control/concurrency-control',
    undefined,
    {external_stream_id: 's', device_id: 'd', asset_uid: 'a'},
  ],
  [
    CRV8Api.getContent(['films', 'a,b'], {page: 1}),
    'catalogue-search/search/public/filter/films,a%2Cb',
    {page: 1},
    undefined,
  ],
])('%j', (descriptor, address, queryParams, json) => {
  expect(`${descriptor.api}/${descriptor.query}`).toBe(address);
  expect(descriptor.queryParams).toEqual(queryParams);
  expect(body(descriptor)).toEqual(json);
});

it('only the paths of the catalogue that are not about a user go without the session', () => {
  // A request is public only if the service and the path both agree; a missing query is tested as
  // an empty path.
  const isPublic = ({api, query = ''}: CRV8RequestDescriptor) =>
    CRV8Api.publicEndpoints.some(endpoint => endpoint.api === api && endpoint.isQueryPublic?.(query));
  expect(isPublic(CRV8Api.getAssetById('1'))).toBe(true);
  // The same service as for the asset above, but a path under the user context, so the session is
  // needed.
  expect(isPublic(CRV8Api.getChannels())).toBe(false);
  expect(isPublic(CRV8Api.getProfiles())).toBe(false);
});

describe('a value in a path', () => {
  // Each builder is reduced to the one value under test; its other arguments are fixed.
  const builders: [string, (value: string) => CRV8RequestDescriptor][] = [
    ['getVoucher', CRV8Api.getVoucher],
    ['purchaseByVoucher', CRV8Api.purchaseByVoucher],
    ['setPassword', token => CRV8Api.setPassword('secret', token)],
    ['activateAccount', key => CRV8Api.activateAccount('1', key)],
    ['getAssetById', CRV8Api.getAssetById],
    ['deleteDownload', id => CRV8Api.deleteDownload('d', id)],
    ['getContent', id => CRV8Api.getContent([id], {})],
  ];

  it.each(builders)('cannot change the request of %s', (_name, build) => {
    // The plain value 'x' shows how many segments the path should have. The slash in the second
    // value must not add another.
    const depth = build('x').query?.split('/').length;
    const {query = ''} = build('../a?b=c#d');
    expect(query.split('/')).toHaveLength(depth ?? 0);
    expect(query).toContain('..%2Fa%3Fb%3Dc%23d');
    // Two dots contain nothing that percent-encoding would change, yet a URL parser takes them for
    // a step up, so the builder has to throw.
    expect(() => build('..')).toThrow(expect.objectContaining({type: ErrorType.InvalidParameter}));
  });
});

it('keeps the return address of a payment page whole', () => {
  // The last three characters, `?>~`, are `Pz5+` in Base64. A bare `+` in a query is read as a
  // space, so atob gives the address back only if the builder has escaped it.
  const {query = ''} = CRV8Api.getHypAddCustomerPaymentMethodUrl('he', 'https://a.example/?>~');
  const parameters = new URLSearchParams(query.split('?')[1]);
  expect(parameters.get('lang')).toBe('he');
  expect(atob(parameters.get('returnUrlPrefix') ?? '')).toBe('https://a.example/?>~');
});

// Samples of requests with pins, passwords, codes or payment data. The test name shows method and
// path, so a builder that loses its mark is found at once.
it.each([
  CRV8Api.verifyProfilePin('1234'),
  CRV8Api.updateAccount({pin: '1234'}),
  CRV8Api.validateAccount({password: 'p'}),
  CRV8Api.registerAccount({password: 'p'}),
  CRV8Api.setPassword('p', 't'),
  CRV8Api.activateAccount('a', 'code'),
  CRV8Api.deleteAccount('code'),
  CRV8Api.getVoucher('code'),
  CRV8Api.getSubscriptionsPaymentInfo(),
  CRV8Api.startPaymentTransaction({}),
])('$method $query stays out of the log', ({secret}) => expect(secret).toBe(true));
