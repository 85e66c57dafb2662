import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();

it('leads from the first start to a moving picture, and to somebody else with nothing left of the first', async () => {
  const visit = await application.open();
  await visit.step('signIn');
  await visit.watchEvents();
  await visit.signIn('anna@kavrin.example', 'sunflower');
  await visit.step('profiles');
  await visit.at('Anna').click();
  await visit.step('ready');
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
  expect((await visit.seenEvents()).filter(event => road.includes(event))).toEqual(road);

  await visit.page.locator('[data-testid^=film-]').first().waitFor();
  await visit.at('channel-1').click();
  await visit.frames(25);
  const first = Number(await visit.at('position').textContent());
  await visit.frames(50);
  expect(Number(await visit.at('position').textContent())).toBeGreaterThan(first);
  await visit.at('stop').click();
  await expect.poll(() => visit.isPlaying()).toBe(false);

  await visit.at('sign-out').click();
  await visit.step('signIn');
  await visit.control('DELETE', 'requests');
  await visit.signIn('ben@kavrin.example', 'paperboat');
  await visit.step('renewSubscription');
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
  await visit.step('profiles');
  await visit.at('Anna').click();
  await visit.step('ready');
  const grants = await visit.requests('/token');
  expect(grants.map(({body}) => new URLSearchParams(body).get('grant_type'))).toEqual([
    'password',
    'refresh_token',
  ]);
});

it('names what is wrong when it starts without a network, and starts once there is one', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  await visit.cutNetwork();
  await visit.enter();
  await visit.step('failed');
  await expect(visit.at('error').textContent()).resolves.toContain('NetworkNoConnection');
  await visit.restoreNetwork();
  await visit.enter();
  await visit.step('profiles');
});

it('plays on while the back office is gone, and goes on working when it is back', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  await visit.at('channel-1').click();
  await visit.frames(25);
  await visit.control('POST', 'answers', {path: '/bo/*', times: 10_000, status: 503});
  await visit.frames(150);
  await visit.control('DELETE', 'answers');
  await visit.at('channel-2').click();
  await expect.poll(() => visit.at('playing').textContent()).toBe('Kavrin Two');
  await visit.frames(25);
  await expect(visit.at('problem').count()).resolves.toBe(0);
});

it('renews a token that runs out during playback, once', async () => {
  const visit = await application.open({settings: {tokenLifetime: 4}});
  await visit.signInAsAnna();
  await visit.at('channel-1').click();
  await visit.frames(150);
  await visit.control('DELETE', 'requests');
  await visit.at('channel-2').click();
  await visit.frames(25);
  const renewals = await visit.requests('/token');
  expect(renewals).toHaveLength(1);
  await expect(visit.at('problem').count()).resolves.toBe(0);
});

it.each([
  {who: 'a guest', leadsTo: 'ready', enter: (visit: Visit) => visit.at('guest').click()},
  {
    who: 'a customer whose plan was not paid',
    leadsTo: 'renewSubscription',
    enter: (visit: Visit) => visit.signIn('clara@kavrin.example', 'lighthouse'),
  },
])('leads $who to "$leadsTo"', async ({enter, leadsTo}) => {
  const visit = await application.open();
  await visit.step('signIn');
  await enter(visit);
  await visit.step(leadsTo);
});

it('tells a viewer with too many devices', async () => {
  const visit = await application.open({settings: {deviceLimit: 0}});
  await visit.step('signIn');
  await visit.signIn('anna@kavrin.example', 'sunflower');
  await visit.step('failed');
  await expect(visit.at('error').textContent()).resolves.toContain('TooManyDevices');
});
