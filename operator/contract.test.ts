import Ajv from 'ajv/dist/2019';
import sharp from 'sharp';
import {afterAll, beforeAll, describe, expect, it} from 'vitest';
import {Log, LogLevel} from '@/foundation/core/log';
import {appendOptionsToUrl, decodeParameters} from '@/foundation/core/urls';
import {ErrorType} from '@/foundation/core/errors';
import {pictureFilters} from '@/foundation/domain/pictures';
import {DynamicImageService} from '@/foundation/images';
import {isEvent, isLiveEvent, isTitle, MediaType, PictureMode} from '@/foundation/domain';
import {CRV8Requester, type CRV8RequestDescriptor} from '@/foundation/http';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {CRV8Api} from '@/mw/bo-proxy/bo/crv8/CRV8Api';
import {ChannelMapper} from '@/mw/bo-proxy/bo/crv8/mappers/ChannelMapper';
import {ContentMapper} from '@/mw/bo-proxy/bo/crv8/mappers/ContentMapper';
import {CustomerPaymentMethodMapper} from '@/mw/bo-proxy/bo/crv8/mappers/CustomerPaymentMethodMapper';
import {OrderMapper} from '@/mw/bo-proxy/bo/crv8/mappers/OrderMapper';
import {ProductMapper} from '@/mw/bo-proxy/bo/crv8/mappers/ProductMapper';
import {profileMapper} from '@/mw/bo-proxy/bo/crv8/mappers/profileMapper';
import {
  fixOrderOfRegistrationSteps,
  RegistrationConfigurationMapper,
} from '@/mw/bo-proxy/bo/crv8/mappers/RegistrationConfigurationMapper';
import {SubscriptionMapper} from '@/mw/bo-proxy/bo/crv8/mappers/SubscriptionMapper';
import {SubscriptionPaymentMapper} from '@/mw/bo-proxy/bo/crv8/mappers/SubscriptionPaymentMapper';
import {UserSubscriptionMapper} from '@/mw/bo-proxy/bo/crv8/mappers/UserSubscriptionMapper';
import {VoucherDetailsMapper} from '@/mw/bo-proxy/bo/crv8/mappers/VoucherDetailsMapper';
import {VoucherMapper} from '@/mw/bo-proxy/bo/crv8/mappers/VoucherMapper';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {isDataSourceFilterBased} from '@/mw/cms/model/Component';
import {LinkType} from '@/mw/cms/model/CMSLink';
import {parseFeedbackPageResponse} from '@/mw/cms/pageReaders';
import {UXManager} from '@/mw/cms/UXManager';
import {Configuration} from '@/mw/configuration/Configuration';
import {defaults} from '@/mw/configuration/defaults';
import schema from '@/mw/configuration/schema.json';
import {zvff} from '@/mw/configuration/zvff';
import {OstrevaSSOAdapter} from '@/mw/sso/OstrevaSSOAdapter';
import {VantorSSOAdapter} from '@/mw/sso/VantorSSOAdapter';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {pages} from './cms/pages.ts';
import {startOperator, type Operator} from './startOperator.ts';

/**
 * With `strict: false` Ajv does not throw on schema keywords it doesn't know, and `allErrors`
 * gathers every violation instead of stopping at the first. The compiled function leaves its
 * findings in `validate.errors`.
 */
const validate = new Ajv({strict: false, allErrors: true}).compile(schema);
const clientMetadata = {
  name: 'ZelvoX',
  version: 'test',
  os: {name: 'Linux', version: '6'},
  device: {type: 'web'},
};
/**
 * Gives a moment relative to now, in UTC and cut to the minute: the first 16 characters of the ISO
 * text end after the minutes, so `T10:37:42.123Z` becomes `T10:37Z`. Negative hours lie in the
 * past.
 */
const time = (hours: number) => `${new Date(Date.now() + hours * 3_600_000).toISOString().slice(0, 16)}Z`;

/**
 * Request names separated by single spaces, because the test of missing tokens splits them there.
 * The space at the end of a piece matters: without it two names would fuse into one.
 */
const beforeSignIn =
  'getRegistrationConfiguration validateAccount registerAccount activateAccount resetPassword setPassword ' +
  'sendAccountActivationNotification confirmChangeEmail';
/**
 * Together with `beforeSignIn` this must name exactly the rows that answer something other than
 * 401 without a session. A new row in `CRV8Api` that guests may use has to be added to one of the
 * two lists.
 */
const forGuests =
  'getAssetById getMediaByIds getSeriesItemsPage getContent getMoreLikeThis sendSearchQuery getChannels getEPG ' +
  'getLiveEventsStatuses createPlaybackSession geoLocationPlaybackCheck checkAssetAccess getProducts ' +
  'getProductById getProductsWithOffersById getSubscriptions getSubscriptionById sendAnalytics';

/** The client's own request table and mappers, against what the operator takes and answers. */
describe('the operator and its client', () => {
  let operator: Operator;
  // Filled in by `beforeAll`. `send` reads it in a default parameter, which is evaluated at each
  // call, so the tests see the real token and not this empty start value.
  let token = '';
  let address = '';

  // The order counts: the token and the override are fetched from the running operator, and the
  // configuration has to be applied before the tests that build sign-on adapters and the image
  // service.
  beforeAll(async () => {
    Log.setLogLevel(LogLevel.TA);
    operator = await startOperator({port: 0});
    address = operator.runUrl('contract');
    // A `URLSearchParams` body makes `fetch` send the fields as a URL-encoded form with the
    // matching content type, so no header is set here.
    const response = await fetch(`${address}/sso/token`, {
      method: 'POST',
      body: new URLSearchParams({
        username: 'anna@kavrin.example',
        password: 'sunflower',
        scope: 'openid profile',
        grant_type: 'password',
      }),
    });
    // The parentheses are needed because a statement that begins with a brace would be read as a
    // block, not as a destructuring assignment.
    ({access_token: token} = await response.json());
    const override = await (await fetch(`${address}/zvfd-deploy-override.json`)).json();
    // The spread is shallow, so a top-level section in the override replaces the default section
    // as a whole before validation. When the check fails, the `||` yields the error list, and the
    // failure message shows it instead of a bare `false`.
    expect(validate({...defaults, ...override}) || validate.errors).toBe(true);
    zvff.applyConfig(override);
    // `getToken` closes over the variable and reads it when called. Only these two members are
    // given.
    setBoProxy(fake<BOProxy>({sso: {getCountryCode: () => 'PL', getToken: () => Promise.resolve(token)}}));
    // `isLoggedIn` is false although requests carry a customer's token: `send` puts the session
    // into the header itself and doesn't ask these objects.
    installMw({
      bo: {isLoggedIn: false},
      configuration: new Configuration(),
      customer: {isAnonymous: false, currentProfile: undefined},
      catalog: {getEpgCacheEventById: () => null, isChannelEntitled: () => true},
    });
  });
  afterAll(() => operator.close());

  // Turns a descriptor into a real request. Leaving out `session` sends the customer's token,
  // while `{}` sends none. Headers from the descriptor are spread last and win over the others. A
  // `body` is added only when it isn't empty, since `fetch` refuses a GET that has one.
  const send = async (
    {api, method, query, queryParams = {}, body, otherParams}: CRV8RequestDescriptor,
    session: Record<string, string> = {XSSESSION: token},
  ) => {
    // Empty parts are dropped so that no stray slash remains: api `a` without a query gives
    // `<address>/bo/a/kavrin`.
    const path = [address, 'bo', api, 'kavrin', query].filter(Boolean).join('/');
    const response = await fetch(appendOptionsToUrl(path, queryParams), {
      method,
      headers: {'Content-Type': 'application/json', ...session, ...otherParams?.additionalHeaders},
      ...(body ? {body} : {}),
    });
    // The answer is parsed whatever its status, so a reply that isn't JSON rejects here and fails
    // the test, even for a refusal.
    return {status: response.status, json: await response.json()};
  };
  const answerTo = async (descriptor: CRV8RequestDescriptor) => {
    const {status, json} = await send(descriptor);
    // The whole answer serves as the assertion message, so a refused request shows the operator's
    // reason next to the status.
    expect(status, JSON.stringify(json)).toBeLessThan(300);
    return json;
  };

  it('knows every request of the table', async () => {
    // These two entries are taken out because they aren't functions that build a request; all that
    // remains in `rows` is called. Inside this test `DynamicImageService` is the table's entry and
    // hides the imported class.
    const {publicEndpoints, DynamicImageService, ...rows} = CRV8Api;
    expect(publicEndpoints.length + DynamicImageService.length).toBeGreaterThan(1);
    for (const [name, build] of Object.entries(rows)) {
      // What a row is given matters little here: an unknown thing is refused by another message than an unknown path.
      const descriptor = Reflect.apply(build, undefined, [['1'], '1', '1', '1']);
      const {status, json} = await send(descriptor);
      // Name and status stand on both sides, so only the last element can differ; they are there
      // to tell which row failed and how. An answer without a `message` is tested as the text
      // "undefined", doesn't match, and counts as known.
      expect([name, status, /^(No such path|Method not|The operator)/.test(json.message)]).toEqual([
        name,
        status,
        false,
      ]);
    }
  });

  it('refuses a stale token everywhere, and a missing one wherever a customer is meant', async () => {
    const {publicEndpoints: _, DynamicImageService: __, ...rows} = CRV8Api;
    const open: string[] = [];
    for (const [name, build] of Object.entries(rows)) {
      // One set of arguments serves all rows: the first is an array because rows such as
      // `getContent` and `getProducts` take a list, the others are plain strings.
      const descriptor = Reflect.apply(build, undefined, [['1'], '1', '1', '1']);
      // A token that is sent but not valid must give 401 even on rows open to guests; it isn't
      // treated as if no token had come.
      expect([name, (await send(descriptor, {XSSESSION: 'stale'})).status]).toEqual([name, 401]);
      if ((await send(descriptor, {})).status !== 401) {
        open.push(name);
      }
    }
    // Both sides are sorted, so the order of the table doesn't matter. The comparison is exact: a
    // row that opens to guests unexpectedly fails it, and so does a listed one that begins to ask
    // for a session.
    expect(open.toSorted()).toEqual(`${beforeSignIn} ${forGuests}`.split(' ').toSorted());
  });

  it.each([
    ['films', MediaType.Title],
    ['series', MediaType.Series],
    ['reels', MediaType.Reel],
    ['live-events', MediaType.LiveEvent],
    ['tonight', MediaType.Event],
    ['channels-tv', MediaType.Channel],
  ])('fills rows of %s', async (filter, type) => {
    const fields =
      'assetType,duration,externalResources,number,parentalRatings,relations,releaseYear,taxonomyTerms,title,uid,startTime,endTime,isTimeshiftEnabled,TSTVAvailabilityEnd';
    const {content} = await answerTo(
      CRV8Api.getContent([filter], {language: 'en', fields, page: 1, size: 20}),
    );
    const media = content.map(ContentMapper.mediaFromJson);
    // Up to 20 items are asked for and at least six must come, so a filter that matches only a
    // handful fails.
    expect(media.length).toBeGreaterThan(5);
    for (const item of media) {
      expect(item.getType()).toBe(type);
      expect(item.name).not.toBe('');
      expect(item.pictures.length).toBeGreaterThan(0);
    }
  });

  it('fills the guide', async () => {
    const channels = ChannelMapper.channelsFromJson(await answerTo(CRV8Api.getChannels()));
    // Channel numbers must run 1, 2, 3 and so on in the order of the answer, without gaps or
    // repeats.
    expect(channels.map(({lcn}) => lcn)).toEqual(channels.map((_, index) => index + 1));
    const stationIds = channels.slice(0, 6).map(({id}) => id);
    const query = {stationIds: stationIds.join(','), startTime: time(-6), endTime: time(6)};
    const events = ChannelMapper.eventsFromJson(await answerTo(CRV8Api.getEPG(query)));
    // A `Map` keeps the order of insertion, so this checks that each requested station has an
    // entry and that they come in the order asked for.
    expect([...events.keys()]).toEqual(stationIds);
    for (const list of events.values()) {
      // Exactly one running event per station means that the programme neither overlaps nor has a
      // hole at the present moment.
      expect(list.filter(event => event.isNow)).toHaveLength(1);
      // Past and running events must have catch-up and future ones must not: for a running event
      // `isFuture` is false, so `hasTstv` has to be true.
      expect(list.every(event => event.hasTstv !== event.isFuture && event.title.name === event.name)).toBe(
        true,
      );
    }
  });

  it('describes episodes, events and matches', async () => {
    // Sorting by season and then by number makes the first item season 1, episode 1, which the
    // expectation below relies on.
    const {content} = await answerTo(
      CRV8Api.getSeriesItemsPage('series-01', {
        assetType: 'episode',
        sort: 'seasonNumber-asc,number-asc',
        page: 1,
        size: 5,
      }),
    );
    const episode = ContentMapper.mediaFromJson(content[0]);
    // If the mapper returned anything but a title, the expression would be `false` and the match
    // would fail; the guard also narrows the type.
    expect(isTitle(episode) && episode.episode).toMatchObject({
      seriesId: 'series-01',
      seriesName: 'Harbour Lights',
      seasonNumber: 1,
      number: 1,
    });
    // The sports row may mix kinds of media, so twelve items are fetched and the first live event
    // among them is examined.
    const {content: matches} = await answerTo(CRV8Api.getContent(['sports'], {page: 1, size: 12}));
    const media: MediaObject[] = matches.map(ContentMapper.mediaFromJson);
    const match = media.find(isLiveEvent);
    expect(match?.event?.teams).toHaveLength(2);
    expect(match?.event?.teams.every(({logo}) => logo !== undefined)).toBe(true);
    // The list gives only the identifier; the event is then fetched on its own, so the mapper is
    // tried on the answer for a single asset.
    const found = await answerTo(CRV8Api.getContent(['tonight'], {page: 1, size: 1}));
    const event = ContentMapper.mediaFromJson(
      await answerTo(CRV8Api.getAssetById(found.content[0].uid, 'en')),
    );
    expect(isEvent(event) && event.channelId).toBe('station-0001');
  });

  it('tells about customers and what they bought', async () => {
    const profiles = profileMapper.profilesFromJson(await answerTo(CRV8Api.getProfiles()));
    // Arrays in `toMatchObject` must have equal length, so the empty objects still require that
    // there are four profiles in this order.
    expect(profiles).toMatchObject({ok: true, value: [{name: 'Anna'}, {}, {isPCEnabled: true}, {}]});
    // The offers come first because they name the products to fetch; the mapper then joins the two
    // answers into products that carry their offers.
    const prices = await answerTo(CRV8Api.getProductsWithOffersById('movie-010'));
    const products = await answerTo(
      CRV8Api.getProducts(prices.map(({productId}: {productId: number}) => productId)),
    );
    const sold = ProductMapper.productsWithOffersFromJson(prices, ProductMapper.productsFromJson(products));
    expect(sold.map(({isAvailableToRent, offers}) => [isAvailableToRent, offers[0]?.price])).toEqual([
      [true, 2.99],
      [false, 7.99],
    ]);
    const {content: orders} = await answerTo(
      CRV8Api.getOrdersImpl({page: 1, size: 10, sort: 'creationDate,desc'}),
    );
    expect(orders.map((order: unknown) => OrderMapper.orderFromJson(order).productName)).toEqual([
      'Inside the Night Train',
      'The Accidental Wedding',
      'Family',
    ]);
    const cards = await answerTo(CRV8Api.getCustomerPaymentMethods('stripe', 'card'));
    expect(cards.map(CustomerPaymentMethodMapper.customerPaymentMethodFromJson)).toMatchObject([
      {id: 42},
      {id: 43},
    ]);
    // The steps are put in order on the raw answer, before the mapper reads it.
    const configuration = fixOrderOfRegistrationSteps(await answerTo(CRV8Api.getRegistrationConfiguration()));
    expect(RegistrationConfigurationMapper.fromJson(configuration).steps).toHaveLength(3);
  });

  it('tells about plans, payments and vouchers', async () => {
    const main = SubscriptionMapper.subscriptionFromJson(await answerTo(CRV8Api.getSubscriptionById('main')));
    // The levels must already fall in the order of the answer; nothing is sorted here, and a
    // product without a parent would show up as `undefined`.
    expect(main.products.map(({parent}) => parent?.relation.level)).toEqual([3, 2, 2, 1, 0]);
    const information = UserSubscriptionMapper.subscriptionPaymentInfoFromJsonArray(
      await answerTo(CRV8Api.getSubscriptionsPaymentInfo()),
    );
    const payments = SubscriptionPaymentMapper.subscriptionPaymentsFromJson(
      await answerTo(CRV8Api.getSubscriptionPayments({})),
    );
    // The mapper joins three answers, so payment information and payments have to be fetched and
    // mapped before the subscriptions.
    const [own] = UserSubscriptionMapper.subscriptionFromJsonArray(
      await answerTo(CRV8Api.getUserSubscriptions()),
      information,
      payments,
    );
    // The chain yields the payment method's id only when the subscription is active and can be
    // cancelled; otherwise it gives `false` or `undefined`, and neither equals 42.
    expect(own?.isActive() && own.canBeCancelled() && own.paymentInfo?.customerPaymentMethodId).toBe(42);
    const proration = SubscriptionMapper.prorationFromJson(
      await answerTo(CRV8Api.getProration({userSubscriptionId: own?.id ?? '', productId: '33'})),
    );
    expect(proration.prorationBillingPeriod?.originalBillingPeriodEnd).toBeDefined();
    const preview = SubscriptionMapper.unsubscribePreviewFromJson(
      await answerTo(CRV8Api.getUnsubscribePreview(own?.id ?? '')),
    );
    expect(preview).toMatchObject({userSubscriptionId: 'us-501', currency: 'EUR'});
    for (const code of ['WELCOME20', 'FIVEOFF', 'MONTHFREE', 'GIFT3']) {
      expect(VoucherMapper.voucherFromJson(code, await answerTo(CRV8Api.getVoucher(code))).code).toBe(code);
    }
    // The offer of 7.99 with this code has to come out at 2.99, which is 5 less, with nothing
    // lost.
    const voucher = {
      code: 'FIVEOFF',
      amount: 7.99,
      currency: 'EUR',
      paymentMethodId: 'stripe',
      referenceId: '31',
      referenceType: 'PRODUCT',
    };
    expect(
      VoucherDetailsMapper.voucherDetailsFromJson(await answerTo(CRV8Api.getVoucherDetails(voucher))),
    ).toMatchObject({
      amount: 2.99,
      lostAmount: 0,
    });
  });

  it('serves pages, menus, styling and texts that the client can draw', async () => {
    const uxManager = new UXManager(new CRV8Requester({url: `${address}/bo`, tenant: 'kavrin'}));
    // Asks for a row as a component would, with its own parameters decoded. `page` and `size` are
    // spread last, so a component can't override them. The filter names serve as the failure
    // message.
    const rowsWithContent = async (filters: string[], query: Record<string, string> = {}) => {
      const {content} = await answerTo(
        CRV8Api.getContent(filters, {...decodeParameters(query), page: 1, size: 3}),
      );
      expect(content.length, filters.join()).toBeGreaterThan(0);
    };
    for (const {slug, components} of pages) {
      const page = await uxManager.getPage({type: LinkType.PAGE, slug});
      const drawn = page.componentGroup[0]?.components ?? [];
      // A component that the client's reader drops would make the drawn count smaller than the
      // defined one; the slug tells which page it was.
      expect([slug, drawn.length]).toEqual([slug, components.length]);
      for (const {dataSource, settings} of drawn) {
        if (isDataSourceFilterBased(dataSource)) {
          // Special filters are left out, and of the others only the last part of the path is
          // sent, so `a/b/films` asks for `films`.
          const names = dataSource.filters
            .filter(({isSpecial}) => !isSpecial)
            .map(({value}) => value.split('/').at(-1) ?? '');
          // With no ordinary filters left the expression is `false`, and awaiting that does
          // nothing, so such a component isn't checked for content.
          await (names.length > 0 && rowsWithContent(names, settings?.filterParameters));
        }
        if (dataSource.type === 'menu') {
          expect((await uxManager.getMenu(dataSource.menuSlug, 1)).items.length).toBeGreaterThan(0);
        }
      }
    }
    const {items} = await uxManager.getMainMenu();
    expect(items.map(({screen}) => screen)).toEqual([
      'home',
      'zapper',
      'epg',
      'vod',
      'vod',
      'vod',
      'pvr',
      'reel',
      'search',
      'watchlist',
      'settings',
    ]);
    for (const {filter} of (await uxManager.getMenu('film-categories', 1)).items) {
      await rowsWithContent([filter?.value.split('/').at(-1) ?? '']);
    }
    expect(
      parseFeedbackPageResponse(await uxManager.getPage({type: LinkType.PAGE, slug: 'feedback-page'})).type,
    ).toBe('Reasons');
    expect(await uxManager.getStyling('zelvo5', '5')).toMatchObject({
      revision: 10,
      styling: {menu: {base: '#2170E4'}},
    });
    expect((await uxManager.getConsentList()).map(({type}) => type)).toEqual([
      'MANDATORY',
      'OPTIONAL',
      'OPTIONAL',
      'DISCLAIMER',
    ]);
    expect((await uxManager.getDefaultAvatar()).isDefault).toBe(true);
    expect(await uxManager.getConfig('2')).toMatchObject({Purchases: {VodPurchasesEnabled: true}});
  });

  it('signs in through both of its sign-on protocols', async () => {
    const anna = {username: 'anna@kavrin.example', password: 'sunflower'};
    const openId = new OstrevaSSOAdapter();
    await openId.login(anna);
    expect(openId.getIdentity().id).toBe('A1001');
    // A fresh adapter takes the wrong password, so the failure can't disturb the one already
    // signed in.
    await expect(new OstrevaSSOAdapter().login({...anna, password: 'x'})).rejects.toMatchObject({
      type: ErrorType.SSOUnauthorized,
    });

    // The second protocol lives under another path of the same run. The address is set before the
    // adapter is created, and it stays set for the tests that follow.
    zvff.applyConfig({Environment: {SSOURL: `${address}/xml-sso`}});
    const xml = new VantorSSOAdapter();
    await xml.login(anna);
    expect([xml.getIdentity().id, xml.getMasterPin()]).toEqual(['A1001', '1234']);
    await xml.setMasterPin('4321');
    // The PIN is changed through the XML sign-on and verified through the back office with the
    // token from the setup, which shows that both reach the same customer.
    expect((await answerTo(CRV8Api.verifyProfilePin('4321'))).isValid).toBe(true);
    await expect(new VantorSSOAdapter().login({...anna, password: 'x'})).rejects.toMatchObject({
      type: ErrorType.LoginError,
    });
  });

  it('draws pictures for signed addresses only', async () => {
    const images = new DynamicImageService(`${address}/bo/${CRV8Api.DynamicImageService}`, {
      securityKey: zvff.getConfig().Environment.ImageServiceSecurityKey ?? '',
      imageFormat: 'webp',
    });
    const {externalResources} = await answerTo(CRV8Api.getAssetById('movie-001'));
    const url = images.getPictureUrl(externalResources.image[0].cdnUrl, 300, 200, PictureMode.FIT, [
      pictureFilters.grayscale,
    ]);
    const picture = await fetch(url);
    expect([picture.status, picture.headers.get('content-type')]).toEqual([200, 'image/webp']);
    // The size is read from the image data itself, so a right status and content type around a
    // wrongly sized picture wouldn't pass.
    expect(await sharp(await picture.arrayBuffer()).metadata()).toMatchObject({width: 300, height: 200});
    // Only the size in the address changes, from 300 to 301 wide, while the signature stays as it
    // was, so the operator must refuse it.
    expect((await fetch(url.replace('300x200', '301x200'))).status).toBe(403);
  });

  it('gives out tickets', async () => {
    const {url} = await answerTo(
      CRV8Api.createPlaybackSession({assetId: 'movie-001', offline: 'false', clientMetadata}),
    );
    // The address is fetched without a session header, so it has to work by itself, as it must for
    // a player that is only handed the link.
    expect((await fetch(url)).status).toBe(200);
  });
});
