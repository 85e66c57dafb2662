/*
 * Drives the programme guide by remote control, mouse and finger on the devices that have them.
 * The clock and the time zone are fixed, so that the same programmes are on air at each run. On
 * the grid, a test typically reads the title of the focused tile and looks for it again in the
 * header, the details, the player or the recordings, which proves that the same programme arrived
 * there. The page answers in its own time, so changes are mostly polled for before the next key or
 * tap relies on them.
 */
import {expect, it} from 'vitest';
import {drag} from '@/journeys/support/drag';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();

/** A quarter past two in the afternoon, whenever the test runs. */
const afternoon = {now: new Date('2027-01-13T14:15:00Z'), browser: {timezoneId: 'UTC'}};
/**
 * Repeats a key for visit.press, so times(2, 'ArrowRight') is two presses.
 */
const times = (count: number, key: string) => Array.from({length: count}, () => key);

/**
 * Takes the text of the tile's first child element, not of the whole tile, and gives undefined if
 * the tile has none.
 */
const focusedTitle = (visit: Visit) =>
  visit.shown('epg_tile_focused').evaluate(tile => tile.firstElementChild?.textContent);
/**
 * Both titles are read anew in each round, because the focus may still be moving while the header
 * catches up.
 */
const expectHeaderToFollow = (visit: Visit) =>
  expect
    .poll(
      async () => (await visit.shown('short_details_title').textContent()) === (await focusedTitle(visit)),
    )
    .toBe(true);

/**
 * Returns once a tile has the focus and the header agrees with it. Keys pressed earlier could go
 * to the page before the guide.
 */
async function openGuide(visit: Visit): Promise<void> {
  await visit.goTo('/epg');
  await visit.shown('epg_tile_focused').waitFor();
  await expectHeaderToFollow(visit);
}

it('is walked by the remote control: programmes, the bar, a channel number and back', async () => {
  const visit = await application.open({device: 'television', ...afternoon});
  await visit.signInAsAnna();
  await openGuide(visit);
  await expect.poll(visit.isPlaying).toBe(true);

  await visit.press(...times(10, 'ArrowDown'), ...times(9, 'ArrowRight'));
  await expectHeaderToFollow(visit);
  await visit.press('ArrowRight');
  // Kept for two checks: the details must show this title, and the focus must be on it again after
  // the film's page is closed.
  const title = await focusedTitle(visit);
  await visit.press('Enter');
  expect(await visit.at('modal_epg_details').getByTestId('title').textContent()).toBe(title);
  await visit.press('Enter');
  await visit.page
    .getByTestId(/^screen_.*detail/)
    .first()
    .waitFor();
  await visit.press('Escape');
  expect(await focusedTitle(visit)).toBe(title);

  // The first Escape left the details page for the grid; this one goes from the grid up to the
  // date bar.
  await visit.press('Escape');
  await expect.poll(visit.focused).toBe('button_date_bar_item');
  await visit.press('ArrowRight', 'Enter');
  await expect.poll(visit.focused).toBe('epg_grid');
  await visit.at('go_to_now_filter_button').waitFor({state: 'detached'});

  // The digits form one channel number, 63, which Enter confirms. The picture of Pom Pom shows
  // that the guide has gone there.
  await visit.press('6', '3');
  await visit.press('Enter');
  await visit.shown('details').getByTestId('image_Pom Pom').waitFor();
  await visit.at('channel_number_input').waitFor({state: 'detached'});
  // It starts again after the details.
  await expect.poll(visit.playing).toBe('Kavrin One');
  // Going to a channel in the guide does not tune to it: Kavrin One plays on until this second
  // Enter.
  await visit.press('Enter');
  await expect.poll(visit.playing).toBe('Pom Pom');
});

it('filters by genre, goes to yesterday and plays a programme of that day', async () => {
  const visit = await application.open({
    device: 'television',
    settings: {backOffice: 'query'},
    configuration: {
      EPG: {EPGChannelsFilteringEnabled: true, EPGChannelsFilteringGenresCS: 'urn:kavrin:channel-genres'},
    },
    ...afternoon,
  });
  await visit.signInAsAnna();
  await openGuide(visit);
  await visit.activate(visit.at('epg_filter_button'));
  await visit.activate(visit.at('button_favorite_channels'));
  await visit.page.getByText(/list is empty/i).waitFor();
  await visit.activate(visit.at('button_close'));
  // Closing the list must give the focus back to the filter button, because the Enter below is
  // meant to open the filter again.
  await expect.poll(visit.focused).toBe('epg_filter_button');
  await visit.press('Enter');
  await visit.activate(visit.at('button_film'));
  await visit.shown('details').getByTestId('image_Cinema Gold').waitFor();

  await visit.activate(visit.at('button_date_bar_item'));
  // The clock stands at 13 January, so day 12 is yesterday, as the label confirms.
  await visit.activate(visit.at('day_12'));
  await expect.poll(() => visit.at('button_date_bar_item').textContent()).toContain('YESTERDAY');
  await visit.press('ArrowDown');
  await expectHeaderToFollow(visit);
  const title = await focusedTitle(visit);
  await visit.press('Enter');
  await visit.activate(visit.at('button_go_back'));
  // For a programme of the past the player reports the programme's title, where for live
  // television the other tests expect the channel's name.
  await expect.poll(visit.playing).toBe(title);
});

it('records the programme under the focus by the remote control alone', async () => {
  const visit = await application.open({device: 'television', settings: {backOffice: 'query'}, ...afternoon});
  await visit.signInAsAnna();
  await openGuide(visit);
  await visit.press(...times(2, 'ArrowRight'));
  const title = await focusedTitle(visit);
  // Holds back the answer about recordings for 1.5 seconds. Until it comes the dialog has its
  // focus on Cancel, and afterwards on the arrow button, so both states can be observed. It must
  // be set before the record key is pressed.
  await visit.control('POST', 'answers', {path: '*/query/', contains: 'Recordings', delay: 1500});
  await visit.press('MediaRecord');
  const dialog = visit.at('modal').filter({visible: true});
  await expect.poll(visit.focused).toBe('button_cancel');
  // The limit has to be well above the delay of 1500 ms set above.
  await expect.poll(visit.focused, {timeout: 5000}).toBe('button_arrow_right');
  await visit.activate(dialog.getByTestId('button_record'));
  await dialog.waitFor({state: 'detached'});
  // Asks the application's own list of recordings inside the page, so that the check doesn't rest
  // on what the dialog claims.
  const readPlanned = () =>
    visit.page.evaluate(async () => (await mw.pvr.getRecordings({})).map(({name}) => name));
  await expect.poll(readPlanned).toContain(title);
});

it('stays small and keeps its focus under a held key over a thousand channels', async () => {
  const visit = await application.open({device: 'television', settings: {stations: 1000}, ...afternoon});
  await visit.signInAsAnna();
  await openGuide(visit);
  const hasEmptyRow = () =>
    visit.page.evaluate(() => {
      const row = document.querySelector('[data-testid=epg_tile_focused]')?.parentElement;
      const next = row?.nextElementSibling;
      // Looks at the focused row and the two below it. A row that is missing counts as empty, just
      // like one without child elements.
      return [row, next, next?.nextElementSibling].some(each => !each?.childElementCount);
    });
  // Repeated downs without an up are what a held key sends. The rows are checked at every tenth
  // press, from index 0 to 140, while the key is still down, since a gap might be filled as soon
  // as it is released.
  for (const [index, key] of times(150, 'ArrowDown').entries()) {
    await visit.page.keyboard.down(key);
    if (index % 10 === 0) expect(await hasEmptyRow()).toBe(false);
  }
  await visit.page.keyboard.up('ArrowDown');
  await visit.press('PageDown');
  await expectHeaderToFollow(visit);
  expect(await visit.focused()).toBe('epg_grid');
  // With 1000 channels, fewer than 1000 elements means less than one for each channel, so the rows
  // far from the focus cannot all be in the page.
  expect(await visit.at('screen_epg').first().locator('*').count()).toBeLessThan(1000);
});

it('is walked by the mouse, which finds its way out', async () => {
  const visit = await application.open({device: 'desktop', ...afternoon});
  await visit.browseAsGuest();
  await openGuide(visit);
  await visit.page.mouse.move(900, 700, {steps: 2});
  await visit.page.mouse.wheel(0, 100);
  await visit.at('button_open').click();
  await visit.at('button_arrow_101').click();
  await visit.at('go_to_now_filter_button').waitFor();
  // Hovering waits until the grid has come to rest.
  await visit.shown('epg_tile_focused').hover();
  await expectHeaderToFollow(visit);
  // The title before the move is needed to tell when the focus has followed the pointer to another
  // tile.
  const before = await focusedTitle(visit);
  await visit.page.mouse.move(1000, 800, {steps: 2});
  await expect.poll(() => focusedTitle(visit)).not.toBe(before);
  const title = await focusedTitle(visit);
  // Clicks where the pointer already rests, so the details must be those of the tile that hovering
  // has focused.
  await visit.page.mouse.click(1000, 800);
  expect(await visit.at('modal_epg_details').getByTestId('title').textContent()).toBe(title);
  await visit
    .at('modal_epg_details')
    .getByTestId(/^button_more/)
    .hover();
  await visit
    .at('modal_epg_details')
    .getByTestId(/^button_more/)
    .click();
  await expect.poll(visit.route).toContain('mediaDetail');
  await visit.shown('button_back').first().click();
  await expect.poll(visit.route).toBe('epg');
  await expectHeaderToFollow(visit);
  // The way through the film's page and back must restore the focus to the same programme.
  expect(await focusedTitle(visit)).toBe(title);
  await visit.shown('epg_tile_focused').hover();
  await visit.press('Info');
  await expect.poll(visit.route).toContain('mediaDetail');
  await visit.page.goBack();
  await expect.poll(visit.isPlaying).toBe(true);
  await visit.shown('go_to_now_filter_button').waitFor();
  await visit.at('epg_back_tip').click();
  await visit.at('menubar').getByTestId('button_home').click();
  await expect.poll(visit.route).toBe('home');
});

it.each(['en', 'he'])('opens the programme under the finger on a tablet (%s)', async language => {
  const visit = await application.open({device: 'tablet', ...afternoon});
  await visit.signInAsAnna();
  // The language is stored in the profile, and the reload makes the page start with it.
  await visit.page.evaluate(code => mw.customer.getProfile().setUILanguage(code), language);
  await visit.page.reload();
  // After the reload either Home or the choice of a profile may come. The count below doesn't
  // wait, so one of them must be there first.
  await visit.shown('screen_home').or(visit.shown('modal_profile_select')).first().waitFor();
  if (await visit.at('modal_profile_select').count()) await visit.chooseProfile('Anna');
  await visit.shown('screen_home').waitFor();
  await visit.goTo('/epg');
  await visit.shown('epg_grid').getByText(/\w/).first().waitFor();
  // Hebrew runs from right to left, so the drag is mirrored: from 100 to 900, where English goes
  // from 1000 to 200.
  const [from, by] = language === 'he' ? [100, 800] : [1000, -800];
  await drag(visit, {x: from, y: 600}, {x: by, y: -300});
  // The end of a drag must not be taken for a tap, which would open the details.
  expect(await visit.at('modal_epg_details').count()).toBe(0);

  // Finds a title that lies well inside the screen and is over 100 pixels wide, so that a tap 20
  // pixels from its left edge still hits it. The rectangle goes through toJSON because a spread
  // would not copy the accessors of a DOMRect.
  const findTitleInSight = () =>
    visit
      .at('epg_grid')
      .evaluate(grid =>
        [...grid.querySelectorAll('[dir=auto]')]
          .map(text => ({title: text.textContent, ...text.getBoundingClientRect().toJSON()}))
          .find(
            ({left, right, top, width}) => left > 200 && right < 980 && top > 300 && top < 650 && width > 100,
          ),
      );
  let last = '';
  // The left side is read before the assignment on the right, so this compares the previous
  // reading with the new one. It becomes true when two readings 300 ms apart agree, that is, when
  // the grid has stopped gliding. The empty start value forces at least two rounds.
  await expect
    .poll(async () => last === (last = JSON.stringify(await findTitleInSight())), {interval: 300})
    .toBe(true);
  const {title, left, top} = await findTitleInSight();
  await visit.page.touchscreen.tap(left + 20, top + 5);
  // Invisible format characters, such as direction marks, are taken out of the title from the grid
  // before the comparison.
  expect(await visit.at('modal_epg_details').getByTestId('title').textContent()).toContain(
    title.replace(/\p{Cf}/gu, ''),
  );
});

it('leads a tablet from another day back to now, into a channel, and on by the panel', async () => {
  const visit = await application.open({device: 'tablet', ...afternoon});
  await visit.signInAsAnna();
  await visit.goTo('/epg');
  await visit.shown('epg_grid').getByText('Ocean Patrol').first().waitFor();
  await visit.at('button_date_bar_item').tap();
  // Tomorrow, counted from the fixed 13 January.
  await visit.at('day_14').tap();
  await expect.poll(() => visit.at('button_date_bar_item').textContent()).toContain('TOMORROW');
  await visit.shown('button_now').tap();
  await expect.poll(() => visit.at('button_date_bar_item').textContent()).toContain('TODAY');

  // A tap at coordinates waits for nothing, unlike one on a locator, so the loading must be over
  // first.
  await visit.shown('screen_epg').getByRole('progressbar').waitFor({state: 'detached'});
  // The second row, a few minutes after the left edge.
  await visit.page.touchscreen.tap(230, 310);
  await expect.poll(visit.playing).toBe('Kavrin Two');

  // The drag from near the left edge brings the panel with the channels into sight.
  await drag(visit, {x: 30, y: 400}, {x: 600, y: 0});
  const lists = visit.shown('channels_list_vertical');
  await lists.first().getByTestId('button_channel_kavrinthree').tap();
  await expect.poll(visit.playing).toBe('Kavrin Three');
  await visit.at('selected_tile').waitFor();
  await visit.shown('button_arrow_101').tap();
  await expect.poll(() => visit.at('selected_item').textContent()).toContain('14');
  // The programme now playing belongs to the 13th, so no tile may stay selected in the list of the
  // 14th.
  await visit.at('selected_tile').waitFor({state: 'detached'});
});

it('moves the moment of a phone by time bar and day, returns to now and tunes', async () => {
  const visit = await application.open({device: 'phone', ...afternoon});
  await visit.signInAsAnna();
  await visit.goTo('/epg');
  const firstTitle = () => visit.at('epg_list').getByTestId('event_tile_title').first().textContent();
  const running = await firstTitle();
  const bar = visit.at('time_bar');
  // The bar's place depends on the layout, so the drag starts 55 pixels below its measured top.
  const {y = 0} = (await bar.boundingBox()) ?? {};
  await drag(visit, {x: 300, y: y + 55}, {x: -200, y: 0});
  await expect.poll(() => visit.at('timebar_bubble').textContent()).not.toMatch(/14:/);
  // While the bar still glides.
  await visit.at('date_picker').last().getByTestId('button_arrow_101').tap();
  await expect.poll(() => visit.at('selected_item').last().textContent()).not.toMatch(/13/);
  // Another day and hour must also change the programmes listed, not just the labels.
  await expect.poll(firstTitle).not.toBe(running);
  await bar.getByTestId('button_now').tap();
  await expect.poll(firstTitle).toBe(running);
  // The second tile belongs to the second channel, which is why Kavrin Two plays next.
  await visit.at('epg_list').getByTestId('event_tile').nth(1).tap();
  await expect.poll(visit.playing).toBe('Kavrin Two');
  await visit.at('button_events').tap();
  await visit
    .at('mobile_vertical_zapper')
    .getByTestId('selected_tile')
    .getByTestId('button_more_actions')
    .tap();
  await visit.at('modal').getByTestId('button_restart').tap();
  // After a restart the player reports the programme's title instead of the channel's name.
  await expect.poll(visit.playing).toBe('Business Today');
});

it('keeps what is above her rating from a child, and asks for the PIN to play it', async () => {
  // With EPGStartLiveEventOnPress off, Enter opens the details of a running programme, which this
  // test needs, instead of playing it.
  const visit = await application.open({
    device: 'television',
    configuration: {EPG: {EPGStartLiveEventOnPress: false}},
    ...afternoon,
  });
  await visit.signInAsAnna('Lena');
  await openGuide(visit);
  await visit.press('Enter');
  const menu = visit.at('modal_epg_details');
  await menu.getByTestId('title').waitFor();
  // The title is waited for first, so that the missing description is not just a dialog still
  // being filled. Neither the header nor the dialog may show one.
  expect(await visit.at('short_details_description').or(menu.getByTestId('description')).count()).toBe(0);
  await visit.press('ArrowRight', 'ArrowRight', 'Enter');
  await visit.at('modal_pinpad').waitFor();
  await visit.press('Escape');
  // Who has thought better of it may still record the programme.
  await expect.poll(visit.focused).toBe('button_restart');
  // The first Escape closed the PIN pad and left the details open; this one closes the details and
  // returns to the grid.
  await visit.press('Escape');
  await expect.poll(visit.focused).toBe('epg_grid');
});

it('shows more than one channel on a low phone, and the whole picture over the other lists', async () => {
  // Keeps the fixed time zone and adds the low screen.
  const low = {...afternoon.browser, viewport: {width: 390, height: 664}};
  // All three change their programmes: the guide shows what begins, not what ends.
  const change = new Date('2027-01-13T17:45:00Z');
  const visit = await application.open({device: 'phone', now: change, browser: low});
  await visit.browseAsGuest();
  await visit.goTo('/epg');
  const menuTop = (await visit.at('menubar').boundingBox())?.y ?? 0;
  const third = visit.at('epg_list').getByTestId('image_Kavrin Three');
  // The third channel must begin above the menu bar, or it would be hidden behind it.
  await expect.poll(async () => (await third.boundingBox())?.y).toBeLessThan(menuTop);
  // Asks the application's catalogue what is on the first three channels at this moment, and so
  // has an expectation that doesn't come from the list under test.
  const onAir = await visit.page.evaluate(async () => {
    const channels = await mw.catalog.getAllChannels();
    return Promise.all(
      channels.slice(0, 3).map(async channel => (await mw.catalog.getCurrentEvent(channel)).name),
    );
  });
  const titles = await visit.at('epg_list').getByTestId('event_tile_title').allTextContents();
  expect(titles.slice(0, 3)).toEqual(onAir);
  const picture = visit.shown('player_view').first();
  const getWidth = async () => (await picture.boundingBox())?.width;
  // Beside the guide the picture is narrower than the screen; over the channel list it must fill
  // all 390 pixels.
  expect(await getWidth()).toBeLessThan(390);
  await visit.page
    .getByText(/^channels$/i)
    .first()
    .tap();
  await expect.poll(getWidth).toBe(390);
});
