/*
 * Follows the main path of a viewer from sign-in to a moving picture, and the ways in which it can
 * be disturbed: no network, a back office that fails, tokens that run out and devices that cannot
 * be registered. Disturbances are set up on the server or in the visit, and the result is judged
 * by screens, by the playing channel or by the requests that the server has recorded.
 * `watchLiveTv` leaves playback on the first channel, which the tests with `ChannelUp` rely on.
 */
import {expect, it} from 'vitest';
import {desktopBrowsers} from '@/journeys/support/browsers';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();

async function watchLiveTv(visit: Visit): Promise<void> {
  await visit.openMenuItem('Live TV');
  // The name of the channel only says what was chosen. The 25 frames after it show that the
  // picture really moves.
  await expect.poll(visit.playing).toBe('Kavrin One');
  await visit.frames(25);
}

it.each(desktopBrowsers)('leads to a moving picture, then somebody else afresh, in %s', async browserName => {
  const visit = await application.open({browserName});
  await visit.openSignInForm();
  // Watching has to start before the sign-in, or the earliest events of the road would be missed.
  await visit.watchEvents();
  await visit.signInAsAnna();
  const road = [
    'loginInProgress',
    'loggedIn',
    'parametersSet',
    'CustomerDataLoaded',
    'DeviceRegistered',
    'SubscriptionStatusValid',
    'ProfileChoiceRequired',
    'ProfileChangeFinished',
    'initialized',
  ];
  // Other events may come in between, since the list is reduced to those of the road. Order and
  // number still count: a second "loggedIn" would make the lists differ.
  expect((await visit.seenEvents()).filter(event => road.includes(event))).toEqual(road);

  await watchLiveTv(visit);
  await visit.openMenuItem('Search');
  await expect.poll(() => visit.isPlaying()).toBe(false);

  await visit.page.evaluate(() => mw.bo.logout());
  await visit.openSignInForm();
  await visit.control('DELETE', 'requests');
  await visit.signIn('ben@kavrin.example', 'paperboat');
  await visit.reach('renewSubscription');
  // All that could remain of the first customer is gathered in one go: profile names, the medium
  // of the main player and the whole local storage as text. The search in that text ignores case
  // and covers her name and her password.
  const left = await visit.page.evaluate(() => {
    const {customer, players} = mw;
    const names = customer.profiles.map(({name}) => name);
    return {names, playing: players.main.getCurrentMedia(), stored: JSON.stringify({...localStorage})};
  });
  expect(left.names).not.toContain('Anna');
  expect(left.playing).toBeUndefined();
  expect(left.stored).not.toMatch(/anna|sunflower/i);
});

it('lets a returning viewer in without a password', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  await visit.enter();
  await visit.chooseProfile('Anna');
  await visit.reach('ready');
  const grants = await visit.requests('/token');
  // The first grant belongs to the sign-in and the second to the return. A second "password" would
  // mean that the credentials had been used again.
  expect(grants.map(({body}) => new URLSearchParams(body).get('grant_type'))).toEqual([
    'password',
    'refresh_token',
  ]);
});

it('names what is wrong when it starts without a network, and starts once there is one', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  await visit.cutServices();
  await visit.enter();
  await visit.page.getByText('No internet connection', {exact: false}).first().waitFor();
  await visit.restoreNetwork();
  await visit.chooseProfile('Anna');
  await visit.reach('ready');
});

it('plays on while the back office is gone, and goes on working when it is back', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  await watchLiveTv(visit);
  // The count of 10,000 is high enough to keep the back office failing for the whole stretch of
  // 150 frames, however often it is asked. The deletion below ends it early.
  await visit.control('POST', 'answers', {path: '/bo/*', times: 10_000, status: 503});
  await visit.frames(150);
  await visit.control('DELETE', 'answers');
  // Going one channel up from "Kavrin One" needs a working application and not just a running
  // stream, and it must end at "Kavrin Two".
  await visit.press('ChannelUp');
  await expect.poll(visit.playing).toBe('Kavrin Two');
  await visit.frames(25);
  await expect(visit.page.getByTestId(/error/).count()).resolves.toBe(0);
});

it('renews a token that runs out during playback, once', async () => {
  const visit = await application.open({settings: {tokenLifetime: 4}});
  await visit.signInAsAnna();
  await watchLiveTv(visit);
  // Forgetting the earlier requests leaves only renewals in the list that is read below.
  await visit.control('DELETE', 'requests');
  // Playback has to outlast the short token lifetime set above. If it did not, no refresh token
  // would be spent and the check for a non-empty list would fail.
  await visit.frames(150);
  await visit.press('ChannelUp');
  await expect.poll(visit.playing).toBe('Kavrin Two');
  await visit.frames(25);
  const spent = (await visit.requests('/token')).map(({body}) =>
    new URLSearchParams(body).get('refresh_token'),
  );
  expect(spent).not.toHaveLength(0);
  // Each refresh token may be spent once. Two different ones pass, but a list like a, b, b shrinks
  // to a, b in the set and no longer equals itself.
  expect(spent).toEqual([...new Set(spent)]);
  await expect(visit.page.getByTestId(/error/).count()).resolves.toBe(0);
});

it.each([
  {who: 'a guest', leadsTo: 'ready', enter: (visit: Visit) => visit.browseAsGuest()},
  {
    who: 'a customer whose plan was not paid',
    leadsTo: 'renewSubscription',
    enter: (visit: Visit) => visit.signIn('clara@kavrin.example', 'lighthouse'),
  },
] as const)('leads $who to "$leadsTo"', async ({enter, leadsTo}) => {
  const visit = await application.open();
  await enter(visit);
  await visit.reach(leadsTo);
});

it.each([
  {
    why: 'he has too many devices',
    settings: {deviceLimit: 0},
    answer: undefined,
    text: /too many|maximum|limit/i,
  },
  {why: 'the server fails', settings: {}, answer: {status: 500}, text: /regist/i},
  // With a status the operator has not registered it.
  {why: 'the answer is cut', settings: {}, answer: {status: 200, broken: true}, text: /regist/i},
])('tells a viewer whose device is not registered because $why', async ({settings, answer, text}) => {
  const visit = await application.open({settings});
  // The first row has no prepared answer, because there the refusal comes from the device limit of
  // 0 in the settings.
  if (answer)
    await visit.control('POST', 'answers', {path: '/bo/*devices*', method: 'POST', times: 100, ...answer});
  await visit.signIn('anna@kavrin.example', 'sunflower');
  await visit.page
    .getByTestId(/^modal/)
    .getByText(text)
    .first()
    .waitFor();
  // The message must not stand over a loading screen that goes on for ever.
  await expect(visit.at('screen_loading').count()).resolves.toBe(0);
});

it('lets a viewer in whose device is registered, though the answer is cut', async () => {
  const visit = await application.open();
  // No status is given here, unlike in the row with a cut answer above. The registration takes
  // effect and only its answer is lost, so the viewer must get in.
  await visit.control('POST', 'answers', {path: '/bo/*devices*', method: 'POST', times: 100, broken: true});
  await visit.signInAsAnna();
  // This proves that a registration was really attempted; without it the test would pass even if
  // no device had been sent.
  await expect(visit.requests('devices')).resolves.toContainEqual(expect.objectContaining({method: 'POST'}));
});
