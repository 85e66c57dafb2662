/*
 * Tests the query interface from outside, by HTTP and WebSocket against a running operator. All
 * tests share one operator and one signed-in viewer, so settings and planned answers made in one
 * stay in force for those after it.
 */
import {once} from 'node:events';
import {afterAll, beforeAll, expect, it} from 'vitest';
import {WebSocket} from 'ws';
import {startOperator, type Operator} from '../startOperator.ts';
import {Viewer} from '../Viewer.ts';

let operator: Operator;
let anna: Viewer;

// The order matters: the viewer needs the address of the started operator, and the settings are
// changed after signing in. Port 0 lets the system pick a free one.
beforeAll(async () => {
  operator = await startOperator({port: 0, backOffice: 'query'});
  anna = new Viewer(operator.runUrl('door'));
  await anna.signIn('anna@kavrin.example', 'sunflower');
  await anna.control('settings', 'PATCH', {lacks: ['Channel.IsPpv']});
});
afterAll(() => operator.close());

/**
 * The token can be replaced so that a test can send a bad one with an otherwise valid request.
 */
const post = (body: string, token = anna.accessToken) =>
  anna.send('/query/', {
    method: 'POST',
    body,
    headers: {Authorization: `OstvToken token="${token}" class="personal"`},
  });

/**
 * Values go into the XML unescaped, so an option must not contain "<" or "&".
 */
const channels = (options: Record<string, string>, identity = '') => {
  const list = Object.entries(options).map(([type, value]) => `<Option type="${type}">${value}</Option>`);
  const query = `<RootRelationQuery relationName="Channels"><Options>${list.join('')}</Options></RootRelationQuery>`;
  return `<Request xmlns="urn:marbeck:vorlisweb:1.0"><Identity>${identity}</Identity>${query}</Request>`;
};

it('challenges a bad token', async () => {
  const {status, headers, body} = await post(channels({}), 'forged');
  expect([status, headers.get('www-authenticate'), body.Error.InternalError]).toEqual([
    401,
    expect.stringMatching(/^OstvToken /),
    'ESsoError',
  ]);
});

// Each row holds a document, the expected code and a part of the message. Every message contains
// the empty string, so the rows with '' check the code alone.
it.each([
  [channels({}, '<CustomerId>A1002</CustomerId>'), 'ECommon.InvalidAlias', ''],
  [channels({}, '<ProfileId>21</ProfileId>'), 'ECommon.InvalidAlias', ''],
  [channels({}, '<CpeId>unknown</CpeId>'), 'ECustomer.InvalidStbId', ''],
  [channels({props: 'IsPpv'}), 'ERestServiceError', 'Builder for resource'],
  [channels({filter: 'IsAdult==false||Colour==red'}), 'ERestServiceError', 'Builder for resource'],
  [channels({}).replace('vorlisweb', 'other'), 'ERestServiceError', 'The root'],
  ['<Request>', 'ERestServiceError', 'well-formed'],
])('refuses %s', async (document, InternalError, message) => {
  expect(await post(document)).toMatchObject({
    status: 400,
    body: {Error: {InternalError, Message: expect.stringContaining(message)}},
  });
});

// `IsPpv` is among the `lacks` set at the start: asking for it is refused above, yet the filter
// may use it.
it('filters by what it does not give out, counts all pages and leaves empty containers out', async () => {
  const {body} = await post(
    channels({
      props: 'name, SoftLinks',
      filter: 'IsPpv==true||IsAdult==true',
      sort: '~Name',
      paging: '1,1,tc',
    }),
  );
  // Of three matches in descending order, the page skips one and shows one, while the count stays
  // 3. "name" comes back as the model spells it, and the empty `SoftLinks` is absent.
  expect(body).toEqual({Channels: {resultCount: 3, Channel: [{id: 'station-0120', Name: 'Midnight Club'}]}});
});

it('plans answers by a text of the body', async () => {
  // Only a body with this text gets the 503, so the first request below still succeeds.
  await anna.control('answers', 'POST', {path: '/query/', contains: 'LongName', status: 503});
  expect([(await post(channels({}))).status, (await post(channels({props: 'LongName'}))).status]).toEqual([
    200, 503,
  ]);
});

it("pushes to a customer's own devices only", async () => {
  const {body: configuration} = await anna.send('/zvfd-deploy-override.json');
  const connect = (query: string) =>
    new WebSocket(`${configuration.NotificationService.NotificationsServerURL}?${query}`);
  // The device is registered, but to another customer than the address names.
  await expect(once(connect('CustomerId=A1002&CpeId=annas-tablet'), 'open')).rejects.toThrow('403');

  const socket = connect('CustomerId=A1001&CpeId=annas-tablet');
  await once(socket, 'open');
  // Listening starts before the pushes, else the message could arrive unnoticed.
  const message = once(socket, 'message');
  // The other customer's notification goes first: if it reached this socket, it would be the first
  // message and the comparison would fail.
  await anna.control('push', 'POST', {accountId: 'A1002', notification: {Text: 'for Ben'}});
  await anna.control('push', 'POST', {accountId: 'A1001', notification: {Text: 'for Anna'}});
  expect(JSON.parse(String((await message)[0]))).toEqual({Notification: {Text: 'for Anna'}});
});
