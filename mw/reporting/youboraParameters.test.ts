/*
 * Checks which parameters video analytics gets for an item that is played. Before each test a fake
 * mw, a device id and a sign-on with one customer are installed, so the expected values are fixed;
 * a test that needs other settings calls install again with its own. The get helper passes a fixed
 * playable, and dimensions turns the resulting list into an object keyed by dimension number, so
 * the order of the list doesn't matter.
 */
import {beforeEach, describe, expect, it} from 'vitest';
import {DeviceManager} from '@/foundation/device';
import {ContentType, MediaType, ProductType, TransactionType} from '@/foundation/domain';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {EntitledProductObject} from '@/mw/bo-proxy/bo/EntitledProductObject';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {EventObject} from '@/mw/model/media/EventObject';
import type {Product} from '@/mw/model/media/Product';
import {TitleObject} from '@/mw/model/media/TitleObject';
import {defaults} from '@/mw/configuration/defaults';
import {appVersion} from '@/mw/configuration/environment';
import {TestMedia} from '@/mw/playback/testing/setUpPlayback';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {youboraParameters} from './youboraParameters';

const playable = new TestMedia('p', MediaType.Title);
/**
 * Just the second product has a purchasedPrice: index 0 is falsy and adds nothing. This makes
 * Family a granted product and Sports a purchased one in the last test.
 */
const products = ['Family', 'Sports'].map(
  (name, index) =>
    new EntitledProductObject(
      Object.assign(fake<Product>({name, type: ProductType.Subscription}), index ? {purchasedPrice: 5} : {}),
    ),
);

/**
 * The options fall back separately, so a test names just what it changes. A new install works at
 * once, because youboraParameters reads the configuration on each get.
 */
const install = ({
  EnabledYoubora = true,
  CustomDimensions = defaults.Youbora.CustomDimensions,
  customData = {} as Record<string, unknown>,
} = {}) => {
  installMw({
    configuration: {youbora: {EnabledYoubora, CustomDimensions}},
    customer: {getCustomData: () => customData, currentProfile: {name: 'Anna'}},
    catalog: {entitledProducts: {getProducts: () => products, getProductsByType: () => products}},
  });
};

beforeEach(() => {
  install();
  DeviceManager.getInstance().setId('device');
  const sso = {getIdentity: () => new CustomerIdentity('c1'), getUserDetails: () => ({email: 'a@b'})};
  setBoProxy(fake<BOProxy>({sso}));
});

const get = (contentType: ContentType, media: TitleObject | ChannelObject | EventObject, product?: Product) =>
  youboraParameters.get({contentType, media, playable, allowingProduct: product});
/**
 * An undefined answer becomes an empty object here instead of a failure.
 */
const dimensions = (media = new TitleObject(), product?: Product) =>
  Object.fromEntries(
    get(ContentType.VOD, media, product)?.customDimensions.map(({dimension, value}) => [dimension, value]) ??
      [],
  );

it('is there for known content, where video analytics is on', () => {
  const media = new TitleObject();
  const source = {contentType: ContentType.VOD, media, playable, allowingProduct: undefined};
  expect(youboraParameters.get({...source, media: undefined})).toBeUndefined();
  expect(youboraParameters.get({...source, playable: undefined})).toBeUndefined();
  // From here on the source is complete, so the switch alone makes the result undefined.
  install({EnabledYoubora: false});
  expect(youboraParameters.get(source)).toBeUndefined();
});

it('describes what is played', () => {
  const channel = new ChannelObject('c', 'One', 'Channel One', 1);
  expect(get(ContentType.LIVE, channel)).toMatchObject({
    contentIsLive: true,
    contentTitle: 'Channel One',
    contentType: undefined,
  });
  // From 0 to 90 000 milliseconds, divided by 1000 in get: the 90 seconds expected below.
  const event = new EventObject('e', 'News', undefined, new Date(0), new Date(90_000));
  expect(get(ContentType.TSTV, event)).toMatchObject({
    contentIsLive: false,
    contentTitle: 'News',
    contentType: 'TSTV',
    contentDuration: 90,
  });
  // The same event under another content type: the type follows from the request, not from the
  // media object.
  expect(get(ContentType.NPVR, event)).toMatchObject({contentType: 'nPVR'});
});

describe('the dimensions', () => {
  it('are by default ten', () => {
    // Trailer and product feed the two inputs that get works out itself, the flag '1' and the text
    // 'TVOD'.
    const trailer = Object.assign(new TitleObject(), {isTrailer: true});
    const product = fake<Product>({transactionType: TransactionType.TVOD});
    expect(dimensions(trailer, product)).toEqual({
      1: 'Family,Sports',
      4: 'TVOD',
      5: 'a@b',
      7: 'c1',
      8: 'Anna',
      10: '1',
      11: 'device',
      12: expect.stringMatching(/; release$/),
      13: '',
      14: appVersion,
    });
  });

  it("take the operator's own values first", () => {
    // An own value that is empty still counts as a value: ExtraParameter4 is expected as '' and
    // not left out.
    install({customData: {Youbora: {ExtraParameter2: 'abc', ExtraParameter4: ''}}});
    expect(dimensions()).toMatchObject({2: 'abc', 4: ''});
  });

  it('tell bought products from given ones and leave out what nobody knows', () => {
    // The position gives the dimension number, 1 to 5; the last three names yield no entry at all.
    const parameters = ['granted-products', 'purchased-subscriptions', 'empty-value', 'unheard-of', ''];
    install({CustomDimensions: parameters.map((parameter, index) => ({dimension: index + 1, parameter}))});
    expect(dimensions()).toEqual({1: 'Family', 2: 'Sports'});
  });
});
