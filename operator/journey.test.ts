/*
 * Plays a viewer's dealings with a running operator: signing in, browsing the guide, buying,
 * subscribing, and the refusals on the way. One operator serves all tests, but each test gets a
 * new Viewer on a run URL of its own, so that settings and orders made in one do not reach the
 * next. The helpers work on the viewer of the current test, and what `order` returns is what `pay`
 * takes. Instead of waiting, tests patch the run's settings, for instance to move its clock.
 */
import {afterAll, beforeAll, beforeEach, describe, expect, it} from 'vitest';
import {startOperator, type Operator} from './startOperator.ts';
import {Viewer} from './Viewer.ts';

describe('the operator', () => {
  let operator: Operator;
  let viewer: Viewer;
  // Counts up over the whole suite and is never set back: the first test gets "journey-0", the
  // second "journey-1". Two tests with the same name would share a run.
  let runs = 0;

  beforeAll(async () => {
    // Port 0 leaves the choice of a free port to the system, so the tests need no fixed one; the
    // address is then taken from `runUrl`.
    operator = await startOperator({port: 0});
  });
  afterAll(() => operator.close());
  beforeEach(() => {
    viewer = new Viewer(operator.runUrl(`journey-${runs++}`));
  });

  const asAnna = () => viewer.signIn('anna@kavrin.example', 'sunflower');
  const asBen = () => viewer.signIn('ben@kavrin.example', 'paperboat');

  /** From the price on the title's page to an order that waits for its payment. */
  const order = async (assetUid: string) => {
    const {body: prices} = await viewer.bo('shop', `pricing/public/for-asset/${assetUid}`);
    const {productId, amount, currency, dimensions} = prices[0];
    // Offers exactly the price that was just read, and takes the payment method from the first
    // dimension of that first price.
    const {body} = await viewer.post('shop', 'order/public', {
      productId,
      assetUid,
      offeredPrice: amount,
      currency,
      paymentMethodId: dimensions[0].term,
    });
    return body;
  };

  // Three steps that build on each other: the payment yields the client secret, the card is
  // confirmed with that secret, and then the order is told to go on. The confirmation is returned
  // rather than the answer to the last step, so a test can see why a card was refused. Processing
  // is asked for after a refusal too, which is how the order comes to show the failed payment.
  const pay = async (
    {id, amount, currency}: {id: number; amount: number; currency: string},
    card: string,
  ) => {
    const {body: payment} = await viewer.post('payments', 'payments/public', {
      paymentMethodId: 'stripe',
      amount,
      currency,
      referenceId: id,
      referenceType: 'ORDER',
      description: 'n/a',
    });
    const confirmation = await viewer.confirmCard(
      payment.stripePaymentClientSecret,
      await viewer.addCard(card),
    );
    await viewer.bo('shop', `order/public/${id}/process`, 'PUT');
    return confirmation;
  };

  it('leads from the password to a bought film in the library', async () => {
    expect((await asAnna()).status).toBe(200);
    // Kept to show that refreshing brings a different token and not the same one again.
    const first = viewer.accessToken;
    expect((await viewer.refresh()).status).toBe(200);
    expect(viewer.accessToken).not.toBe(first);

    const {body: profiles} = await viewer.bo('accounts', 'accounts/profiles');
    expect(profiles.filter((profile: {main: boolean}) => profile.main)).toHaveLength(1);

    const {body: stations} = await viewer.bo('catalogue-search', 'search/public/usercontext/epg/stations');
    expect(stations).toHaveLength(120);

    // Rounded down to the full minute because `written` cuts off the seconds. Otherwise the
    // comparisons with `from` below would use a later moment than the one the grid was asked for.
    const from = Math.floor(Date.now() / 60_000) * 60_000;
    const to = from + 24 * 3_600_000;
    const written = (time: number) => `${new Date(time).toISOString().slice(0, 16)}Z`;
    const stationIds = stations.slice(0, 50).map(({uid}: {uid: string}) => uid);
    // The list of 50 ids turns into one text joined by commas, so `stationIds` appears once in the
    // query and not fifty times.
    const query = new URLSearchParams({
      stationIds,
      startTime: written(from),
      endTime: written(to),
    }).toString();
    const {body: grid} = await viewer.bo('catalogue-search', `search/public/usercontext/epg/grid?${query}`);
    expect(grid).toHaveLength(50);
    for (const {uid, events} of grid) {
      // Comparing sets checks two things at once: every event belongs to the station of its row,
      // and the row is not empty.
      expect(new Set(events.map(({stationUid}: {stationUid: string}) => stationUid))).toEqual(new Set([uid]));
      const starts: string[] = events.map(({startTime}: {startTime: string}) => startTime);
      const ends: string[] = events.map(({endTime}: {endTime: string}) => endTime);
      // Each event must start when the one before it ends. For 10 to 11, 11 to 12 and 12 to 13,
      // both sides are [11, 12]; a gap or an overlap would make them differ.
      expect(starts.slice(1)).toEqual(ends.slice(0, -1));
      // The outer events may reach beyond the window, but must cover its edges. If a time is
      // missing, the empty text parses to NaN, and the comparison fails.
      expect(Date.parse(starts[0] ?? '')).toBeLessThanOrEqual(from);
      expect(Date.parse(ends.at(-1) ?? '')).toBeGreaterThanOrEqual(to);
    }

    const {body: film} = await viewer.bo('catalogue-search', 'search/public/asset/movie-010?language=en');
    expect(film).toMatchObject({
      uid: 'movie-010',
      assetType: 'movie',
      relations: {trailer: [{assetType: 'trailer'}]},
    });
    // The same request is made again after the purchase and must then succeed, so it is the
    // purchase that opens the film.
    expect((await viewer.ticket('movie-010')).body.errors).toEqual([{errorCode: 'NotEntitled'}]);

    const created = await order('movie-010');
    expect(created.orderStatus).toBe('PENDING_PAYMENT');
    // Lets the order be read as delivered right after paying. Without this setting it would still
    // be in processing, as the next test shows.
    await viewer.control('settings', 'PATCH', {settlementTime: 0});
    expect((await pay(created, '4242 4242 4242 4242')).body).toEqual({status: 'succeeded'});

    expect((await viewer.bo('shop', `order/public/${created.id}`)).body.orderStatus).toBe('DELIVERED');
    expect((await viewer.bo('shop', 'order/public/access/movie-010')).body.status).toBe('available');
    const {body: library} = await viewer.bo('shop', 'order/public/my-library?page=1&size=20');
    expect(library.content[0]).toEqual({assetUid: 'movie-010'});
    expect((await viewer.ticket('movie-010')).status).toBe(200);
  });

  it('keeps an order waiting until the bank has answered', async () => {
    await asAnna();
    const created = await order('movie-010');
    await pay(created, '4242 4242 4242 4242');
    expect((await viewer.bo('shop', `order/public/${created.id}`)).body.orderStatus).toBe(
      'PROCESSING_PAYMENT',
    );
    expect((await viewer.bo('shop', 'order/public/access/movie-010')).body.status).toBe('purchasing');
    // Nothing but the clock changes between the two readings of the order, so the passing of time
    // alone must complete it.
    await viewer.control('settings', 'PATCH', {clockOffset: 1500});
    expect((await viewer.bo('shop', `order/public/${created.id}`)).body.orderStatus).toBe('DELIVERED');
  });

  it('gives nothing for a refused card', async () => {
    await asAnna();
    await viewer.control('settings', 'PATCH', {settlementTime: 0});
    const created = await order('movie-010');
    // The order is made as usual, and the refusal comes with the confirmation. Afterwards the
    // order has to show the failure, and access has to be "unavailable", not stuck at
    // "purchasing".
    const refusal = await pay(created, '4000 0000 0000 9995');
    expect(refusal).toMatchObject({
      status: 402,
      body: {code: 'card_declined', declineCode: 'insufficient_funds'},
    });
    expect((await viewer.bo('shop', `order/public/${created.id}`)).body.orderStatus).toBe('PAYMENT_FAILED');
    expect((await viewer.bo('shop', 'order/public/access/movie-010')).body.status).toBe('unavailable');

    // Adding this card still yields an id; the refusal comes when that id is to be stored as a
    // payment method.
    const externalId = await viewer.addCard('4000 0000 0000 0002');
    const card = {paymentSystem: 'stripe', type: 'card', externalId};
    const stored = await viewer.post('payments', 'payments/public/customer-payment-methods', card);
    expect(stored.status).toBe(400);
    expect(stored.body).toEqual({
      message: 'Your card was declined.',
      errors: [{errorCode: 'StripeSubscription_generic_decline'}],
    });
  });

  // Each row holds a name for the test's title, the fields sent, and the status and error
  // expected. The name is used by `%s` alone, hence the ignored first parameter.
  it.each([
    [
      'a wrong password',
      {username: 'anna@kavrin.example', password: 'wrong', grant_type: 'password'},
      401,
      'invalid_credentials',
    ],
    [
      'an account that is not activated',
      {username: 'dora@kavrin.example', password: 'raincoat', grant_type: 'password'},
      400,
      'AccountNotActivated',
    ],
    [
      'a refresh token of another making',
      {refresh_token: 'a.b.c', grant_type: 'refresh_token'},
      400,
      'invalid_grant',
    ],
    [
      'a box from the stock',
      {serial_number: 'KV-BOX-7', grant_type: 'com:ostreva:sso-login:grant-type:step:serial_number'},
      403,
      'device_not_registered',
    ],
    [
      'an unknown box',
      {serial_number: 'X', grant_type: 'com:ostreva:sso-login:grant-type:step:serial_number'},
      400,
      'invalid_serial_number',
    ],
  ])('refuses %s', async (_, fields, status, error) => {
    // Compares the whole answer, so a further member in the body, such as a token, would fail the
    // test.
    expect(await viewer.grant(fields)).toEqual({status, body: {error}});
  });

  it('asks three questions of a customer with several contracts', async () => {
    // The order counts: each answer belongs to one step, and each step expects its value under a
    // different member name.
    const answers = [{selected_choice: 'cottage'}, {selected_choices: 'kitchen'}, {value: 'Old tablet'}];
    let {body} = await viewer.signIn('emil@kavrin.example', 'compass');
    for (const answer of answers) {
      // Every answer carries the next step, so type and id are taken from the latest body, and the
      // bearer is built anew each round from the token the viewer holds by then.
      const {grant_type, step_id} = body.next_step;
      const bearer = {Authorization: `Bearer ${viewer.accessToken}`};
      // Without the outer parentheses the opening brace would start a block instead of an
      // assignment to the existing `body`.
      ({body} = await viewer.grant({grant_type, step_id, ...answer}, bearer));
    }
    expect(body.access_token).toBeDefined();
    expect(body.next_step).toBeUndefined();
  });

  it('refuses a token that has expired, and takes the next one', async () => {
    await viewer.control('settings', 'PATCH', {tokenLifetime: 60});
    await asAnna();
    // The jump comes after the sign-in, so the token in hand is older than its lifetime. The one
    // from the refresh is issued at the moved clock and is valid again.
    await viewer.control('settings', 'PATCH', {clockOffset: 61_000});
    expect((await viewer.bo('accounts', 'accounts/profiles')).status).toBe(401);
    await viewer.refresh();
    expect((await viewer.bo('accounts', 'accounts/profiles')).status).toBe(200);
  });

  it('counts devices and streams', async () => {
    await asAnna();
    await viewer.control('settings', 'PATCH', {deviceLimit: 3, streamLimit: 2});
    const device = (uid: string) => viewer.post('device-manager', 'devices', {uid, name: uid});
    // The calls are awaited one after another inside the list. Sent together, it would be open
    // which of them meets the limit. Registering the tablet a second time must be accepted.
    expect([
      (await device('tablet')).status,
      (await device('tablet')).status,
      (await device('phone')).status,
    ]).toEqual([200, 200, 403]);
    const stream = (id: number) =>
      viewer.post('concurrency-control', 'concurrency-control', {
        external_stream_id: id,
        device_id: 'tablet',
        asset_uid: 'station-0001',
      });
    // Streams 1 and 2 fill the limit of 2, so 3 is refused. Once 1 is ended below, the same
    // request for 3 goes through.
    expect([(await stream(1)).status, (await stream(2)).status, (await stream(3)).status]).toEqual([
      200, 200, 403,
    ]);
    await viewer.bo('concurrency-control', 'concurrency-control', 'DELETE', {
      external_stream_id: 1,
      asset_uid: 'station-0001',
    });
    expect((await stream(3)).status).toBe(200);
  });

  it('answers mistakes as a real back office does', async () => {
    await asAnna();
    const statusOf = async (answer: Promise<{status: number}>) => (await answer).status;
    expect(await statusOf(viewer.bo('catalogue-search', 'search/public/asset/movie-999'))).toBe(404);
    expect(await statusOf(viewer.bo('catalogue-search', 'nothing/here'))).toBe(404);
    // The path exists but not for PUT, so the router answers 405; the unknown path above gets 404.
    expect(await statusOf(viewer.bo('accounts', 'accounts/profiles', 'PUT'))).toBe(405);
    // A number is not turned into a text: 1234 is refused where "1234" would pass the check.
    expect(await viewer.post('accounts', 'accounts/check-pin', {pin: 1234})).toMatchObject({
      status: 400,
      body: {statusCode: 400, message: '"pin" must be a text'},
    });
    expect((await viewer.bo('vieweractivity', 'playback/progress/movie-020?profileId=11')).body).toEqual({});
    expect((await viewer.bo('vouchers', 'vouchers/NOSUCH')).body.errors).toEqual([
      {errorCode: 'VoucherNotFound'},
    ]);
    // Has to stay at the end, since the requests above need the token.
    viewer.accessToken = undefined;
    expect(await statusOf(viewer.bo('accounts', 'accounts/profiles'))).toBe(401);
  });

  it('takes reports for the partner with the token that came with the session', async () => {
    await asAnna();
    // The token has three parts joined by dots, and the middle one is its payload, JSON in
    // base64url. The partner's token is read from there.
    const [, payload = ''] = viewer.accessToken?.split('.') ?? [];
    const {toolboxToken} = JSON.parse(Buffer.from(payload, 'base64url').toString());
    const report = {events: [{name: 'login', number: 1}], playerID: 'p', version: 2};
    const statusFor = async (token: string) => {
      const headers = {'Content-Type': 'application/json', Authorization: `JWT ${token}`};
      const request = {method: 'POST', headers, body: JSON.stringify(report)};
      return (await viewer.send('/partner/v0/tracking/events', request)).status;
    };
    // The refused report goes first. As the list below holds the report once, it also shows that
    // nothing was kept from the request with the wrong token.
    expect([await statusFor('x'), await statusFor(toolboxToken)]).toEqual([401, 200]);
    expect((await viewer.control('partner-events', 'GET')).body).toEqual([report]);
  });

  it('lets guests watch what is free', async () => {
    // Nobody signs in here, so the viewer has no account to be entitled by. The first station
    // opens all the same, and the later change of location closes that very station with another
    // error.
    expect((await viewer.ticket('station-0001')).status).toBe(200);
    expect((await viewer.ticket('station-0051')).body.errors).toEqual([{errorCode: 'NotEntitled'}]);
    await viewer.control('settings', 'PATCH', {location: 'abroad'});
    expect((await viewer.ticket('station-0001')).body.errors).toEqual([{errorCode: 'LocationNotAllowed'}]);
  });

  it('starts, changes and ends a subscription', async () => {
    await asBen();
    const {body: plan} = await viewer.bo('shop', 'subscriptions/public/main');
    const product = plan.products.find(({title}: {title: string}) => title === 'Start');
    const {amount, currency} = product.prices[0];
    // Shared by the order and the start of the subscription, so both name the same product and
    // payment method.
    const chosen = {productId: product.id, paymentMethodId: 'stripe'};
    const {body: created} = await viewer.post('shop', 'order/public', {
      ...chosen,
      offeredPrice: amount,
      currency,
    });
    const card = {
      paymentSystem: 'stripe',
      type: 'card',
      externalId: await viewer.addCard('4242424242424242'),
    };
    // The card must be stored before the start, which refers to it by the id returned here.
    const {body: added} = await viewer.post('payments', 'payments/public/customer-payment-methods', card);
    const started = await viewer.post('payments', 'payments/public/subscription/start', {
      ...chosen,
      amount,
      currency,
      referenceType: 'ORDER',
      referenceId: String(created.id),
      customerPaymentMethodId: added.customerPaymentMethod.id,
      userSubscriptionId: created.userSubscriptionId,
      code: 'WELCOME20',
    });
    expect(started.body).toMatchObject({userSubscriptionId: created.userSubscriptionId, status: 'STARTED'});
    const id = created.userSubscriptionId;
    // Asks anew at every call, so the checks see the state after the step before them and not a
    // copy kept from earlier.
    const own = async () => (await viewer.bo('shop', 'subscriptions/public/user/subscriptions')).body[0];
    expect(await own()).toMatchObject({
      status: 'active',
      order: {orderStatus: 'DELIVERED'},
      voucher: {discountedPrice: 6.39},
    });
    expect((await viewer.ticket('movie-001')).status).toBe(200);

    const preview = `payments/public/subscription/proration-preview?userSubscriptionId=${id}&productId=33`;
    const {body: proration} = await viewer.bo('payments', preview);
    // One decimal place allows a difference of less than 0.05, so anything between 7.95 and 8.05
    // passes.
    expect(proration.prorationAmount).toBeCloseTo(8, 1);
    // The preview has to come first, because its token is sent along with the upgrade.
    await viewer.post('shop', 'subscriptions/public/user/upgrade', {
      productId: '33',
      userSubscriptionId: id,
      offeredPrice: 15.99,
      currency: 'EUR',
      immediateUpgrade: true,
      prorationPreviewToken: proration.prorationPreviewToken,
    });
    // The product was sent as the text "33" and must come back as a number.
    expect((await own()).productId).toBe(33);

    await viewer.bo('shop', `subscriptions/public/user/revoke/${id}`, 'PATCH');
    // Revoking does not remove the subscription: it is still listed under the same id, now marked
    // as revoked.
    expect(
      (await viewer.bo('shop', 'subscriptions/public/user/subscriptions?subscriptionId=main')).body[0],
    ).toMatchObject({
      id,
      revoked: true,
    });
  });

  it('answers as it is told to, once, and writes down what it was asked', async () => {
    // Each prepared answer serves one request: the first call to "/geo" gets the 503, the second
    // the usual answer. The star covers the picture's longer path, and `broken` makes the request
    // itself fail instead of returning a status.
    await viewer.control('answers', 'POST', {path: '/geo', status: 503, body: {message: 'Closed'}});
    await viewer.control('answers', 'POST', {path: '/pictures/*', broken: true});
    expect(await viewer.send('/geo')).toMatchObject({status: 503, body: {message: 'Closed'}});
    expect((await viewer.send('/geo')).body).toEqual({geo_code: 'PL'});
    await expect(viewer.send('/pictures/movie-001/vertical.jpg')).rejects.toThrow();
    const {body: log} = await viewer.control('requests?path=geo', 'GET');
    expect(log.map(({status}: {status: number}) => status)).toEqual([503, 200]);
    // A second run on the same operator must have an empty log, although this run has just been
    // asked several things.
    const other = new Viewer(operator.runUrl('another-run'));
    expect((await other.control('requests', 'GET')).body).toEqual([]);
  });

  it('has a thousand channels when asked for them', async () => {
    await viewer.control('settings', 'PATCH', {stations: 1000});
    const {body: stations} = await viewer.bo('catalogue-search', 'search/public/usercontext/epg/stations');
    // Counting distinct titles finds repeated names too, which the length of the list would not
    // show.
    expect(new Set(stations.map(({title}: {title: string}) => title)).size).toBe(1000);
  });
});
