import {expect, it} from 'vitest';
import {useApplication} from './support/useApplication';
import type {Visit} from './support/Visit';

const application = useApplication();
const token = {path: '/sso/token', method: 'POST'};

const stopSignOn = (visit: Visit) => visit.control('POST', 'answers', {...token, status: 503, times: 999});
const resumeSignOn = (visit: Visit) => visit.control('DELETE', 'answers');
const renewals = async (visit: Visit) => (await visit.requests('sso/token')).length;

it('leaves an untouched television alone, and takes its question back when the servers answer', async () => {
  const visit = await application.open({
    device: 'television',
    settings: {tokenLifetime: 20},
    configuration: {Playback: {PlaybackSessionKeepAliveInterval: 5}},
  });
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await expect.poll(visit.playing).toBe('Kavrin One');
  await visit.frames(25);
  await stopSignOn(visit);
  const before = await renewals(visit);
  await expect.poll(() => renewals(visit), {timeout: 60_000}).toBeGreaterThan(before + 1);
  // The last token still counts until it runs out.
  await visit.page.waitForTimeout(20_000);
  const question = visit.page.getByText('Authorization data could not be retrieved');
  expect(await question.count()).toBe(0);

  await visit.press('ChannelUp');
  await question.waitFor();
  await resumeSignOn(visit);
  await question.waitFor({state: 'detached'});
  await expect.poll(visit.playing).toBe('Kavrin Two');
  await visit.frames(25);
});

it('signs in by itself once the servers answer, and asks nobody for a password', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna();
  await stopSignOn(visit);
  await visit.enter();
  await visit.page.getByText('The service is currently unavailable').waitFor({timeout: 30_000});
  expect(await visit.at('screen_credentials').count()).toBe(0);
  await resumeSignOn(visit);
  await visit.chooseProfile('Anna');
  await visit.shown('screen_home').waitFor();
});

it('signs out without a network, says why nothing follows, and shows the form once there is one', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  // The code of the message comes once home stands.
  const isFetched = () =>
    visit.page.evaluate(() => {
      const fetched = performance.getEntriesByType('resource').map(({name}) => name);
      return ['ErrorTree', 'PopupView'].every(part => fetched.some(name => name.includes(part)));
    });
  await expect.poll(isFetched, {timeout: 20_000}).toBe(true);
  await visit.cutNetwork();
  await visit.page.evaluate(() => mw.bo.logout());
  await visit.page.getByText('No internet connection').waitFor();
  await visit.restoreNetwork();
  await visit.openSignInForm();
});

it('ends the film with the login, and keeps its place', async () => {
  const visit = await application.open({
    settings: {tokenLifetime: 20},
    configuration: {Playback: {PlaybackSessionKeepAliveInterval: 5}},
  });
  await visit.signInAsAnna();
  await visit.goTo('/home/mediaPlayer?id=movie-001&sourceType=Title&position=60');
  await visit.frames(25);
  // Support has signed all devices out.
  await visit.control('POST', 'answers', {...token, status: 400, body: {error: 'invalid_grant'}, times: 999});
  await visit.page.getByText('You will now be redirected to the login screen').waitFor({timeout: 60_000});
  await expect.poll(visit.isPlaying).toBe(false);
  await resumeSignOn(visit);
  await visit.shown('button_ok').click();
  await visit.signInAsAnna();
  const readPlace = () =>
    visit.page.evaluate(async () => (await mw.catalog.getTitleById('movie-001')).bookmark);
  await expect.poll(readPlace).toBeGreaterThan(60);
});
