import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();
const patience = {timeout: 20_000};

const getPosition = (visit: Visit) =>
  visit.page.evaluate(() => mw.players.main.getParameters().position ?? 0);
const getMediaId = (visit: Visit) => visit.page.evaluate(() => mw.players.main.getCurrentMedia()?.id);
const expectMedia = (visit: Visit, id: string) => expect.poll(() => getMediaId(visit), patience).toBe(id);

async function play(visit: Visit, id: string, position = 0) {
  await visit.goTo(`/home/mediaPlayer?id=${id}&sourceType=Title&position=${position}`);
  await expectMedia(visit, id);
  await expect.poll(() => getPosition(visit), patience).toBeGreaterThan(position);
}

it('refuses a guest a channel with a banner, and lets him zap on', async () => {
  const visit = await application.open({device: 'television'});
  await visit.browseAsGuest();
  await visit.goTo('/zapper?channelId=station-0023');
  await visit.shown('player_error_banner_title').waitFor();

  await visit.press('1', 'Enter');
  await expectMedia(visit, 'station-0001');
  await visit.frames(5);
  await expect(visit.shown('player_error_banner_title').count()).resolves.toBe(0);
});

it('keeps one stream while a phone turns, floats the picture and returns to it', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await expectMedia(visit, 'station-0001');
  await visit.frames(5);
  await visit.control('DELETE', 'requests');
  const expectView = (view: number) =>
    expect.poll(() => visit.page.evaluate(() => mw.players.main.getPlayerViewId()), patience).toBe(view);

  await visit.page.setViewportSize({width: 844, height: 390});
  await expectView(1);
  await visit.page.setViewportSize({width: 390, height: 844});
  await expectView(4);
  await visit.shown('player_view').tap({position: {x: 100, y: 40}});
  await visit.shown('button_collapse').tap();
  await expectView(2);
  await visit.shown('player_view').last().tap();
  await expectView(4);
  await visit.frames(5);
  await expect(visit.requests('/playback/ticket')).resolves.toEqual([]);
});

it('shows a child the lock, which the PIN of an adult lifts', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna('Lena');
  await visit.goTo('/zapper?channelId=station-0024');
  await visit.shown('parental_overlay').waitFor();
  await expect.poll(visit.focused, patience).toMatch(/pin/);
  await expect.poll(() => visit.page.evaluate(() => mw.players.main.isPCBlocked), patience).toBe(true);

  await visit.press('Enter');
  await visit.enterPin('1234');
  await expect.poll(() => visit.page.evaluate(() => mw.players.main.isPCBlocked), patience).toBe(false);
  await expect.poll(visit.focused, patience).toBe('tv_focus_holder');
});

it('returns from a call to action to the film, where it was', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna();
  await play(visit, 'movie-001', 121);
  await visit.press('Escape');
  await expect.poll(visit.focused, patience).toBe('cta_poster');
  await visit.press('Enter');
  await expectMedia(visit, 'movie-025');
  await visit.frames(5);

  await expect.poll(visit.focused, patience).toBe('player_focus_holder');
  await visit.press('Escape');
  await expectMedia(visit, 'movie-001');
  await expect.poll(() => getPosition(visit), patience).toBeGreaterThan(115);
});

it('counts down to the next episode', async () => {
  const configuration = {
    Playback: {BingeWatching: {ShowBingeWatchBeforeEnd: 60, BingeWatchAutostartTime: 1}},
  };
  const visit = await application.open({device: 'television', configuration});
  await visit.signInAsAnna();
  await visit.goTo('/home/mediaPlayer?id=series-01-s1-e03&sourceType=Title&position=2650');
  await expectMedia(visit, 'series-01-s1-e04');
  await visit.frames(5);
});

it('goes on with a film where it was when the network returns', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await play(visit, 'movie-001', 600);
  await visit.control('DELETE', 'requests');
  await visit.page.context().setOffline(true);
  await expect
    .poll(() => visit.page.evaluate(() => mw.networkConnectionManager.networkConnected), patience)
    .toBe(false);
  await visit.page.context().setOffline(false);

  await expect.poll(async () => (await visit.requests('/playback/ticket')).length, patience).toBe(1);
  await expect.poll(() => getPosition(visit), patience).toBeGreaterThan(600);
  await visit.frames(5);
});
