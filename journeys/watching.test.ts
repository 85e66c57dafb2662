/*
 * Plays films, channels and live events in a browser and asks the page's own player, through the
 * global `mw`, what is on: the id of the medium, its content type and its position in seconds. The
 * helpers poll these values, since a stream starts some time after the key or link that asked for
 * it. Each test opens its own visit on the shared stage. Where a test must show that a stream was
 * kept, it empties the operator's record of requests midway and later expects no playback ticket
 * in it.
 */
import {expect, it} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {cards, Shopper} from '@/journeys/support/Shopper';
import {useApplication} from '@/journeys/support/useApplication';
import {Visit} from '@/journeys/support/Visit';

const application = useApplication();
/**
 * Vitest's poll gives up after one second by default, which is too short for a stream to start.
 */
const patience = {timeout: 20_000};

/** Programmes begin at multiples of five minutes. */
const afternoon = () => new Date(new Date().setUTCHours(14, 2, 0));

/**
 * Gives 0 also while the player has no position, so a poll for more than some value simply waits.
 * For a live event the position is a time of day in seconds since 1970, as the last test reckons
 * with.
 */
const getPosition = (visit: Visit) =>
  visit.page.evaluate(() => mw.players.main.getParameters().position ?? 0);
/**
 * Undefined when nothing is loaded, which one test below waits for.
 */
const getMediaId = (visit: Visit) => visit.page.evaluate(() => mw.players.main.getCurrentMedia()?.id);
const expectMedia = (visit: Visit, id: string) => expect.poll(() => getMediaId(visit), patience).toBe(id);

/**
 * Tells how the player holds a channel: below it is LIVE at first hand, NPLTV after a pause and
 * TSTV for a programme that was started again.
 */
const expectContent = (visit: Visit, type: string) =>
  expect.poll(() => visit.page.evaluate(() => mw.players.main.contentType), patience).toBe(type);
const expectFocus = (visit: Visit, testID: string) => expect.poll(visit.focused, patience).toBe(testID);

/**
 * The id alone would not show that the film runs, so this also waits until the position has passed
 * the one asked for: with 600, a position of exactly 600 is not enough.
 */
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
  // Read once, after the new channel has shown frames: a banner still there by then is a failure.
  await expect(visit.shown('player_error_banner_title').count()).resolves.toBe(0);
});

it('pauses live television, seeks back, returns to live, and goes to the programme before', async () => {
  // At 14:02 a programme that began on a multiple of five minutes has run for two minutes at
  // least, which leaves room to seek back by more than 15 seconds.
  const visit = await application.open({device: 'television', now: afternoon()});
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await expectMedia(visit, 'station-0001');
  await visit.frames(5);
  // This Enter only brings up the controls, with the focus on pause; the next one pauses.
  await visit.press('Enter');
  await expectFocus(visit, 'button_play_pause');
  await visit.shown('button_fastbackwards').waitFor();
  await visit.press('Enter');
  await expectContent(visit, 'NPLTV');

  // The bar shows its knob, and takes the focus, once it knows how far it may go.
  const getKnobOpacity = () => visit.shown('slider_knob').evaluate(knob => getComputedStyle(knob).opacity);
  await expect.poll(getKnobOpacity, patience).toBe('1');
  // Taken while the picture stands still, so that the seek is measured from a fixed point.
  const pausedAt = await getPosition(visit);
  await visit.press('ArrowDown');
  await expectFocus(visit, 'slider_focus');
  await visit.press('ArrowLeft', 'ArrowLeft', 'Enter');
  await expect.poll(() => getPosition(visit), patience).toBeLessThan(pausedAt - 15);

  await visit.activate(visit.shown('button_go_to_live'));
  // Going live has to be confirmed first; the player leaves its place only after the Enter below.
  await expectFocus(visit, 'button_ok');
  await visit.press('Enter');
  await expectContent(visit, 'LIVE');

  await visit.press('ArrowRight');
  await visit.activate(visit.shown('button_restart'));
  await expectContent(visit, 'TSTV');
  const restarted = await getMediaId(visit);
  await visit.press('ArrowRight');
  await visit.activate(visit.shown('button_previous_event'));
  // The programme before is TSTV as well, so only another id shows the step back. The first
  // condition keeps an undefined id, as when nothing is loaded, from passing as a change.
  await expect.poll(() => getMediaId(visit), patience).toSatisfy(id => !!id && id !== restarted);
  await expectContent(visit, 'TSTV');
  await visit.frames(5);
});

it('keeps one stream while a phone turns, floats the picture and returns to it', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await expectMedia(visit, 'station-0001');
  await visit.frames(5);
  // The channel has its ticket by now. One found in the record at the end would mean that turning,
  // collapsing or returning had started a second stream.
  await visit.control('DELETE', 'requests');
  // The numbers as this test meets them: 1 with the phone on its side, 4 upright, 2 for the small
  // floating picture.
  const expectView = (view: number) =>
    expect.poll(() => visit.page.evaluate(() => mw.players.main.getPlayerViewId()), patience).toBe(view);

  await visit.page.setViewportSize({width: 844, height: 390});
  await expectView(1);
  await visit.page.setViewportSize({width: 390, height: 844});
  await expectView(4);
  await visit.shown('player_view').tap({position: {x: 100, y: 40}});
  await visit.shown('button_collapse').tap();
  await expectView(2);
  // More than one element may bear this ID while the picture floats; the last is the one to tap.
  await visit.shown('player_view').last().tap();
  await expectView(4);
  await visit.frames(5);
  await expect(visit.requests('/playback/ticket')).resolves.toEqual([]);
});

it('asks for consents that came late over a small picture, which ends', async () => {
  // Settled by the test itself, which so decides when the consents arrive.
  const consents = createPromise<void>();
  const visit = await application.open({
    device: 'phone',
    configuration: {Subscriptions: {EnabledCheckSubscriptionState: false}},
    // Set up before the application is entered, so that even its first request for consents is
    // held back.
    before: ({page}) =>
      page.route(/\/cms\/.*\/consent/, async route => {
        await consents.promise;
        await route.continue();
      }),
  });
  await visit.signIn('ben@kavrin.example', 'paperboat');
  await visit.openMenuItem('Live TV');
  await visit.frames(5);
  await visit.shown('player_view').tap({position: {x: 100, y: 40}});
  await visit.shown('button_collapse').tap();
  await visit.shown('screen_home').waitFor();
  // Without this check the end of the picture further down would prove nothing, as it might never
  // have played on home.
  expect(await visit.isPlaying()).toBe(true);
  consents.resolve();
  await visit.reach('Consents');
  await expect.poll(visit.isPlaying, patience).toBe(false);
});

it('shows a child the lock, which the PIN of an adult lifts', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna('Lena');
  // What is blocked depends on the hour, so the test looks for a fitting channel in the catalogue
  // that the page itself uses.
  const channelId = await visit.page.evaluate(async () => {
    // A programme about to end could give way to one without a lock before the overlay is checked,
    // so at least a minute must remain.
    const inAMinute = new Date(Date.now() + 60_000);
    for (const channel of await mw.catalog.getAllChannels()) {
      // Becomes false for a channel that may not be played at all, without asking for its
      // programme; the condition below then passes over it.
      const event = channel.isPlayAllowed() && (await mw.catalog.getCurrentEvent(channel));
      if (event && event.isBlocked() && event.end > inAMinute) return channel.id;
    }
    return undefined;
  });
  await visit.goTo(`/zapper?channelId=${channelId}`);
  await visit.shown('parental_overlay').waitFor();
  await expect.poll(visit.focused, patience).toMatch(/pin/);
  // Seen as blocked first, so that the change to false can only follow from the PIN.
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
  // It gets the focus once the controls have gone.
  await expect.poll(visit.focused, patience).toBe('cta_poster');
  await visit.press('Enter');
  await expectMedia(visit, 'movie-025');
  await visit.frames(5);

  // Back is pressed only when the focus rests on the player itself, so that it leaves the film and
  // does not just close something above it.
  await expect.poll(visit.focused, patience).toBe('player_focus_holder');
  await visit.press('Escape');
  await expectMedia(visit, 'movie-001');
  // A little below the 121 at which the film began, to allow for a place saved some seconds early.
  // A film started from 0 could not get to 115 within the 20 seconds of the poll.
  await expect.poll(() => getPosition(visit), patience).toBeGreaterThan(115);
});

it('rests the focus on pause from the first moment of a film, long before it is known what is allowed', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna();
  // Set after the sign-in, so that only the start of the film is slowed.
  await visit.control('POST', 'answers', {path: '/bo/playback/*', delay: 5000});
  await visit.goTo('/home/mediaPlayer?id=movie-003&sourceType=Title');
  // Accepts either button, so that the poll ends at the first focus there is. The next line then
  // reads it once: a poll for the right button alone would hide a focus that began on restart and
  // moved.
  await expect.poll(visit.focused, patience).toMatch(/^button_(play_pause|restart)$/);
  await expect(visit.focused()).resolves.toBe('button_play_pause');
  // Shows that the focus was read while the playback answers were still outstanding.
  await expect(visit.isPlaying()).resolves.toBe(false);
});

it('counts down to the next episode', async () => {
  const configuration = {
    Playback: {BingeWatching: {ShowBingeWatchBeforeEnd: 60, BingeWatchAutostartTime: 1}},
  };
  const visit = await application.open({device: 'television', configuration});
  await visit.signInAsAnna();
  await visit.goTo('/home/mediaPlayer?id=series-01-s1-e03&sourceType=Title&position=2650');
  // No key has been pressed since the link, so the countdown alone must have changed the episode.
  await expectMedia(visit, 'series-01-s1-e04');
  await visit.frames(5);
});

// Without a window the oldest Chromium has no full screen.
it.each(['Chromium', 'Firefox'] as const)('shows the mouse its controls, in %s', async browserName => {
  const visit = await application.open({browserName});
  const {mouse} = visit.page;
  await visit.signInAsAnna();
  await play(visit, 'movie-009');
  // Attached is enough: the text need not be visible at that moment.
  await visit.page.getByText(/^Ad-Break: \d/).waitFor({state: 'attached'});

  await play(visit, 'movie-001', 600);
  // Moving over the picture brings up the controls, without which there is no slider to hover
  // over.
  await mouse.move(1200, 200);
  await visit.shown('slider').hover();
  await visit.shown('video_thumbnail').waitFor();
  // Hovering may show a preview but must not seek. From 600 the film cannot play on to 700 in so
  // short a time.
  expect(await getPosition(visit)).toBeLessThan(700);
  await mouse.dblclick(1200, 200);
  await visit.shown('button_fullscreen_back').waitFor();
});

it('sells the next episode at the end of the first, and plays it', async () => {
  const configuration = {
    Playback: {BingeWatching: {ShowBingeWatchBeforeEnd: 300, BingeWatchAutostartTime: 10}},
  };
  const visit = await application.open({brand: 'demonstration', configuration});
  const anna = new Shopper(visit);
  await visit.signInAsAnna();
  await play(visit, 'series-41-s1-e01', 1250);
  // The first episode is free to run to its offer; this button leads to the purchase of the next.
  await anna.use(anna.control('buttons_menu_item_0'));
  await anna.enterCard(cards.good);
  await anna.use(visit.page.getByTestId(/^button_buy/).last());
  await anna.press('Close');

  await visit.page.mouse.move(1200, 200);
  await anna.use(anna.control('button_episodes'));
  await anna.use(anna.control('tile_paper_moon'));
  // The same ID as the button that led to the purchase. Its text must now offer to watch, which
  // shows that the purchase has reached this screen.
  await anna.use(anna.control('buttons_menu_item_0').filter({hasText: /watch/i}));
  await expectMedia(visit, 'series-41-s1-e02');
  await visit.frames(5);
  // Counted after the episode has played, so that a second charge on the way to it would show.
  expect(await anna.charges()).toHaveLength(1);
});

it('plays on through a short loss of the network, without starting the film anew', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await play(visit, 'movie-001', 600);
  await visit.control('DELETE', 'requests');
  await visit.page.context().setOffline(true);
  const isOnline = () => visit.page.evaluate(() => mw.networkConnectionManager.networkConnected);
  // The network must not return before the application has noticed that it was gone, or the test
  // would pass without a loss.
  await expect.poll(isOnline, patience).toBe(false);
  const position = await getPosition(visit);
  await visit.page.context().setOffline(false);

  await expect.poll(() => getPosition(visit), patience).toBeGreaterThan(position + 4);
  // A film started anew at 600 could also get past the position above; without a new ticket it
  // must be the same stream.
  expect(await visit.requests('/playback/ticket')).toEqual([]);
});

it('goes on after a reload where the film was', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  await play(visit, 'movie-002', 60);
  await visit.page.evaluate(() => mw.players.main.changeParameters({position: 900}));
  // The new place must have been reached before the reload, or there would be nothing to come back
  // to.
  await expect.poll(() => getPosition(visit), patience).toBeGreaterThan(900);
  await visit.page.reload();
  await visit.chooseProfile('Anna');
  await expect.poll(() => getPosition(visit), patience).toBeGreaterThan(900);
  // With the poll above this gives a range of 900 to 960. A start at 60, where the film was first
  // opened, could not come near it within the 20 seconds.
  expect(await getPosition(visit)).toBeLessThan(960);
});

it('goes on in a new page where a film was left without a network', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await play(visit, 'movie-002', 900);
  // Lets the film run on, so that the place where it is left is not simply the 900 of the link.
  await expect.poll(() => getPosition(visit), patience).toBeGreaterThan(904);
  await visit.cutNetwork();
  await visit.goTo('/home');
  await expect.poll(() => getMediaId(visit), patience).toBe(undefined);

  // The new page shares the context and with it the browser's storage, the one place where a
  // position can outlast a page without a network.
  const context = visit.page.context();
  const next = new Visit(await context.newPage(), visit.url, visit.device);
  // Closed while still offline, so that the old page cannot report its position once the network
  // is back.
  await visit.page.close();
  await context.setOffline(false);
  await next.enter('/home/mediaPlayer?id=movie-002&sourceType=Title');
  // The link gives no position, and a start at 0 would not get this far in time: the place must
  // come from what the first page left behind.
  await expect.poll(() => getPosition(next), patience).toBeGreaterThan(903);
  expect(await getPosition(next)).toBeLessThan(960);
});

it('starts within seconds while all hangs that only accompanies what plays', async () => {
  const visit = await application.open({device: 'television', now: afternoon()});
  await visit.signInAsAnna();
  // Looked up before the routes below are set, because they would also hold up requests for the
  // programme grid.
  const eventId = await visit.page.evaluate(async () => {
    const channel = mw.catalog.getChannelById('station-0003');
    const event = channel && (await mw.catalog.getCurrentEvent(channel));
    return event && (await mw.catalog.getPreviousEvent(event))?.id;
  });
  const extras = /progress|recently-watched|pricing|products|trailer|epg\/grid|recommend|action=vmap/;
  // A handler that neither answers, continues nor aborts leaves the request pending, which is
  // harder on the application than an error would be.
  await visit.page.route(extras, () => {});
  // One link each for a film, an episode, a programme that is over and a live channel. For the
  // programme the medium bears the id of the event, not of the channel.
  for (const [link, id] of [
    ['/home/mediaPlayer?id=movie-003&sourceType=Title', 'movie-003'],
    ['/home/mediaPlayer?id=series-01-s1-e02&sourceType=Title', 'series-01-s1-e02'],
    [`/zapper?eventId=${eventId}&channelId=station-0003`, eventId],
    ['/zapper?channelId=station-0002', 'station-0002'],
  ] as const) {
    await visit.goTo(link);
    // Three seconds where nobody else wants the machine; whoever waits for a server waits thirty.
    await expect.poll(() => getMediaId(visit), {timeout: 10_000}).toBe(id);
    await visit.frames(3);
  }
});

it('comes back live to a live event that was left for its details', async () => {
  // Every two hours one begins; the first of six is free.
  const slot = 6 * Math.floor(Date.now() / 43_200_000);
  // Half an hour into the event. The slot is a multiple of six, so it begins at midnight or noon
  // UTC: at 15:00 it is the one from 12:00, and the page's clock is set to 12:30.
  const now = new Date(slot * 7_200_000 + 1_800_000);
  const visit = await application.open({device: 'television', now});
  await visit.signInAsAnna();
  const id = `live-event-${slot}`;
  await visit.goTo(`/home/mediaPlayer?id=${id}&sourceType=LiveEvent`);
  await expectMedia(visit, id);
  await visit.frames(10);
  // How many seconds the picture lags behind the page's clock.
  const getDelay = () =>
    visit.page.evaluate(() => Date.now() / 1000 - (mw.players.main.getParameters().position ?? 0));
  const delay = await getDelay();
  await visit.goTo(`/home/mediaDetail?mediaId=${id}&mediaType=LiveEvent`);
  // The eight seconds below count only from when the picture has stopped.
  await expect.poll(() => visit.isPlaying(), patience).toBe(false);
  await visit.page.waitForTimeout(8000);
  await visit.press('Escape');
  await expect.poll(() => visit.isPlaying(), patience).toBe(true);
  await visit.frames(10);
  // A return to the place that was left would add the eight seconds of absence to the delay; less
  // than five more means that the player went to the live edge again.
  expect((await getDelay()) - delay).toBeLessThan(5);
});
