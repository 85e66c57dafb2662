/*
 * Visits the details of films and series on several devices, on the classic and on the new screen:
 * seasons and episodes by keys, a film that is resumed, and titles behind a PIN. The tests move as
 * a viewer does and go on only when the helpers have seen the focus, the description or the
 * playback that the next step needs. Most journeys lead into the player and back, since what has
 * to survive that trip is the place, the choice and the lock.
 */
import {expect, it} from 'vitest';
import {PVRRecordingScope, RecordingType} from '@/foundation/domain';
import {allFilms} from '@/operator/catalogue/catalogue';
import {useApplication} from './support/useApplication';
import type {Visit} from './support/Visit';

const application = useApplication();

/** Of big screens; by itself the operator shows the new one. */
const classicScreen = {UI: {EnabledNewMediaDetails: false}};
const patiently = {timeout: 20_000};

/**
 * Finds the film by its title in the catalogue of the operator, so the tests hold no IDs. A title
 * that is missing there ends in `id=undefined` and shows only at the next wait.
 */
const openFilm = (visit: Visit, title: string) =>
  visit.goTo(`/asset?id=${allFilms().find(film => film.title === title)?.uid}&type=Title`);
const openColdDesk = (visit: Visit) => visit.goTo('/asset?id=series-02&type=Series');

const hasFocus = (visit: Visit, testID: string) => expect.poll(visit.focused, patiently).toBe(testID);
/** A row is one focus target around its tiles. Before these are there no key moves it, and no viewer expects that. */
const rowHasFocus = (visit: Visit, testID: string) =>
  visit.page
    .locator(`:focus [data-testid="${testID}"] [data-testid^="tile_"]`)
    .first()
    .waitFor({state: 'attached'});
/**
 * The polled value is `false` until something plays, and then the ID of the current media. A
 * string must equal that ID, while a pattern has only to match it.
 */
const plays = (visit: Visit, id: string | RegExp) =>
  expect
    .poll(
      async () =>
        (await visit.isPlaying()) && visit.page.evaluate(() => mw.players.main.getCurrentMedia()?.id),
      patiently,
    )
    .toEqual(typeof id === 'string' ? id : expect.stringMatching(id));
const describes = (visit: Visit, text: string) => visit.shown('top_banner').getByText(text).first().waitFor();

/** Back first hides the controls, where they are shown. */
const leavePlayer = (visit: Visit, screen: string) =>
  expect
    .poll(
      async () => {
        // Escape is pressed only while something plays, so that no press reaches the details and
        // leaves them as well. A second between the rounds gives each press time to work.
        if (await visit.isPlaying()) await visit.press('Escape');
        return !(await visit.isPlaying()) && visit.shown(screen).isVisible();
      },
      {...patiently, interval: 1000},
    )
    .toBe(true);

it('a series by keys alone: another season, an episode, and back to where the viewer was', async () => {
  const visit = await application.open({device: 'television', configuration: classicScreen});
  await visit.signInAsAnna();
  await openColdDesk(visit);
  await rowHasFocus(visit, 'swimlane_episodes');
  await visit.press('ArrowUp', 'Enter');
  await hasFocus(visit, 'button_season_1');
  await visit.press('Escape');
  await hasFocus(visit, 'button_select_season');
  // The focus is back on the button before the picker has left the page; Enter has to wait for
  // both.
  await visit.at('season_picker').waitFor({state: 'detached'});
  await visit.press('Enter');
  await hasFocus(visit, 'button_season_1');
  await visit.press('ArrowRight', 'Enter');
  // The choice of the second season shows at once in the description, which now tells of its first
  // episode.
  await describes(visit, 'S02E01');
  await rowHasFocus(visit, 'swimlane_episodes');
  await visit.press('ArrowRight');
  await describes(visit, 'S02E02');
  await visit.press('Enter');
  await plays(visit, 'series-02-s2-e02');

  await leavePlayer(visit, 'screen_media_details');
  // After the player the row has the focus again, and the description still tells of the second
  // episode, not of the first one of the season.
  await rowHasFocus(visit, 'swimlane_episodes');
  await describes(visit, 'S02E02');
});

it('from a film down to the related ones, back to its first button, and on to another film', async () => {
  const visit = await application.open({device: 'television', configuration: classicScreen});
  await visit.signInAsAnna();
  await openFilm(visit, 'The Last Harbour');
  // Waits for the credits and the related row before it presses: what arrives later could change
  // where three presses down lead.
  const goToRelated = async () => {
    await hasFocus(visit, 'button_watch');
    await visit.at('credits').waitFor();
    await visit.at('swimlane_related').waitFor();
    await visit.press('ArrowDown', 'ArrowDown', 'ArrowDown');
    await rowHasFocus(visit, 'swimlane_related');
  };
  await goToRelated();
  await visit.press('Escape');
  // The top edge of the screen at 0 means that Back has scrolled it up all the way.
  await expect.poll(async () => (await visit.at('screen_media_details').boundingBox())?.y, patiently).toBe(0);
  // The second walk begins with the wait for `button_watch`, and so also proves that Back returned
  // the focus there.
  await goToRelated();
  await visit.press('Enter');
  await describes(visit, 'One Summer in Lisbon');
  // This film is still to be bought, so the focus lands on another button than with the first one.
  await expect.poll(visit.focused, patiently).toMatch(/^button_buy/);
});

it('the new screen walks from one season into the next and plays there', async () => {
  const visit = await application.open({device: 'television'});
  await visit.signInAsAnna();
  await openColdDesk(visit);
  await hasFocus(visit, 'button_season_1:_episode_1');
  await visit.press('ArrowRight', 'Enter');
  // The first season has nine episodes: the press on the ninth leads on to S02E01. Each round
  // waits for its episode, so that no press outruns the list.
  for (const number of [1, 2, 3, 4, 5, 6, 7, 8, 9]) {
    await visit.at('episode_tile_focused').getByText(`Episode ${number}`).waitFor();
    await visit.press('ArrowDown');
  }
  await visit.at('modal_series').getByTestId('metadata').getByText('S02E01').waitFor();
  await visit.press('Enter');
  await plays(visit, 'series-02-s2-e01');

  await leavePlayer(visit, 'screen_new_media_details');
  // Both the description and the focused tile must have kept the episode while the player was
  // open.
  await visit.at('modal_series').getByTestId('metadata').getByText('S02E01').waitFor();
  await visit.at('episode_tile_focused').getByText('Episode 1').waitFor();
});

it('a film resumes on a phone, and its details then know the new place', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  await openFilm(visit, 'The Last Harbour');
  await visit.shown('button_watch').tap();
  await visit.at('modal_continue_watching').getByText('30:00').waitFor();
  await visit.at('button_yes').tap();
  await plays(visit, 'movie-001');
  // 4000 seconds are 1:06:40. The question at the end is therefore searched for `1:06:`, which
  // leaves the seconds open, as the film plays on a little.
  await visit.page.evaluate(() => mw.players.main.changeParameters({position: 4000}));
  await visit.frames(30);
  await leavePlayer(visit, 'screen_media_details');

  // How much was watched is read from the drawn width of the inner bar; the poll gives the details
  // time to learn of the new place.
  const watched = visit.shown('progress_bar').locator('div > div').first();
  await expect.poll(async () => (await watched.boundingBox())?.width, patiently).toBeGreaterThan(250);
  await visit.shown('button_watch').tap();
  await visit.at('modal_continue_watching').getByText('1:06:').waitFor();
});

it.each([
  ['classic', classicScreen],
  ['new', {}],
])(
  'a locked film shows nothing on the %s screen; Back leaves once, the PIN opens it',
  async (_name, configuration) => {
    const visit = await application.open({configuration});
    await visit.signInAsAnna('Lena');
    await openFilm(visit, 'Dead Signal');
    await visit.at('modal_pinpad').waitFor();
    // While the question is open, there must be no button behind it that starts the film.
    expect(await visit.shown('button_watch').count()).toBe(0);
    await visit.press('Escape');
    // One press on Back has to leave both the question and the details behind.
    await expect.poll(visit.route, patiently).toBe('home');

    // A question that another page has taken away is asked again on the way back.
    await openFilm(visit, 'Dead Signal');
    await visit.at('modal_pinpad').waitFor();
    await visit.goTo('/epg');
    // Once the question has gone with its page, the PIN that is entered after `goBack` can only
    // answer a new one.
    await visit.at('modal_pinpad').waitFor({state: 'detached'});
    await visit.page.goBack();
    await visit.enterPin('1234');
    await visit.shown('button_watch').click();
    await plays(visit, /^movie/);
  },
);

it('the way back to a locked film asks for the PIN anew when the lock has closed meanwhile', async () => {
  const visit = await application.open({
    device: 'tablet',
    configuration: {ParentalControl: {RearmDelay: 0}},
  });
  await visit.signInAsAnna('Lena');
  await openFilm(visit, 'Dead Signal');
  await visit.enterPin('1234');
  await visit.shown('button_watch').tap();
  await plays(visit, /^movie/);
  const more = visit.shown('button_more_actions');
  // The button may be hidden along with the controls. The picture is tapped only in that case, as
  // a tap could otherwise hide them.
  if (!(await more.isVisible())) await visit.shown('media_player').tap({position: {x: 300, y: 300}});
  await more.tap();
  await visit.page.getByText('More info').last().tap();
  await visit.shown('button_watch').waitFor();
  // Sets the clock of the page a minute ahead instead of waiting; with a `RearmDelay` of 0 the
  // lock has closed again by then.
  await visit.page.evaluate(() => {
    const {now} = Date;
    Date.now = () => now() + 60_000;
  });
  await visit.page.goBack();
  await visit.at('modal_pinpad').waitFor();
  // The film must not go on behind the open question.
  expect(await visit.isPlaying()).toBe(false);
  await visit.enterPin('1234');
  await plays(visit, /^movie/);
});

it('a locked episode plays from its recording only after the PIN, which is asked for once', async () => {
  const visit = await application.open({
    device: 'television',
    settings: {backOffice: 'query'},
    // The lock closes at once.
    configuration: {...classicScreen, ParentalControl: {RearmDelay: 0}},
  });
  await visit.signInAsAnna('Lena');
  // Schedules the recording through the middleware in the page, for whatever the channel shows at
  // this moment. The episode that comes back names the series and the season to open.
  const recorded = await visit.page.evaluate(
    async ({type, scope}) => {
      const channel = (await mw.catalog.getChannels()).find(({name}) => name === 'Series One');
      const event = channel && (await mw.catalog.getCurrentEvent(channel));
      await mw.pvr.scheduleRecording({type, event, scope, boundChannelId: channel?.id});
      return event?.title.episode;
    },
    {type: RecordingType.Series, scope: PVRRecordingScope.All},
  );
  // Opens the season of the recorded episode, as the row walked through below has to contain its
  // recording.
  await visit.goTo(
    `/home/mediaDetail?mediaId=${recorded?.seriesId}&mediaType=Series&selectedSeasonId=${recorded?.seasonId}`,
  );
  const pinPad = visit.at('modal_pinpad');
  // The page opens on an episode that is locked, too.
  await visit.chooseProfile('Anna', '1234');
  await pinPad.waitFor({state: 'detached'});
  await hasFocus(visit, 'button_select_season');
  await visit.press('ArrowDown');
  await rowHasFocus(visit, 'swimlane_episodes');
  const watchRecording = visit.shown('button_play');
  // Those that were recorded stand behind those of the catalogue.
  await expect
    .poll(
      async () => {
        // One step to the right in each round, and only while `button_play` is missing, so that
        // the walk stops on the first recording.
        if (!(await watchRecording.isVisible())) await visit.press('ArrowRight');
        return watchRecording.isVisible();
      },
      {...patiently, interval: 1000},
    )
    .toBe(true);

  await visit.activate(watchRecording);
  // A wrong PIN comes first: the question has to stay and nothing may play until the right one
  // follows.
  await visit.chooseProfile('Anna', '4321');
  await pinPad.getByText('Wrong PIN. Try again.').waitFor();
  expect(await visit.playing()).toBeUndefined();
  await visit.enterPin('1234');
  // The ID has to begin with `recording`; the same episode played from the catalogue would not do.
  await plays(visit, /^recording/);
  await visit.frames(30);
  // Although the lock closes at once, the PIN given for this playback holds for it: no second
  // question may have come up since.
  expect(await pinPad.count()).toBe(0);
});
