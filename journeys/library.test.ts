/*
 * Plays through two clean-ups of a viewer's own lists: films on a watch list with a mouse, and
 * recordings with the keys of a television. The first test depends on the list loading in
 * portions, the second creates its recordings through the page's own `mw` object before it opens
 * the library. After each step of the second test the focus is awaited before the next key is
 * pressed, because a key goes to whatever has the focus at that moment.
 */
import {expect, it} from 'vitest';
import {PVRRecordingScope, RecordingType} from '@/foundation/domain';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();
const patience = {timeout: 20_000};
/**
 * A string given to `toMatch` need only occur somewhere in the focused test ID, while a regular
 * expression such as `/^button_/` can tie it to the start. Polling allows for focus that moves
 * after a screen has changed.
 */
const expectFocus = (visit: Visit, testID: string | RegExp) =>
  expect.poll(visit.focused, patience).toMatch(testID);

it('removes all films of the watch list but the one that is unticked, on its second page', async () => {
  const visit = await application.open({device: 'desktop'});
  await visit.signInAsAnna('Marek', '1234');
  await visit.openMenuItem('Watchlist');
  const screen = visit.shown('screen_watchlist');
  const tiles = screen.getByTestId(/^tile_/);
  const expectTiles = (count: number) => expect.poll(() => tiles.count(), patience).toBe(count);
  // The programme that has ended for good is not among them.
  await screen.getByTestId('list_item_tv').click();
  await expectTiles(1);
  await screen.getByTestId('list_item_films').click();
  // The first portion holds 20 tiles. Bringing the last into view loads 5 more, so the selection
  // that follows has to cover tiles from both portions.
  await expectTiles(20);
  await tiles.last().scrollIntoViewIfNeeded();
  await expectTiles(25);
  // The last tile is noted before anything is selected, since it is the one unticked below and
  // must be the one that survives.
  const kept = await tiles.last().getAttribute('data-testid');

  await screen.getByTestId('button_delete').click();
  await screen.getByTestId('button_select_all').click();
  await tiles.last().click();
  // With everything ticked this button is a "deselect all" one. Its return to "select all" shows
  // that the click on the tile has been taken in, so the deletion cannot start with all 25 ticked.
  await screen.getByTestId('button_select_all').waitFor();
  await screen.getByTestId('button_delete').click();
  // The screen and the dialog both have a `button_delete`. The search is narrowed to the dialog so
  // that the confirmation is pressed and not the button behind it.
  await visit.at('modal_delete_watchlist').getByTestId('button_delete').click();
  await expectTiles(1);
  expect(await tiles.getAttribute('data-testid')).toBe(kept);
});

it('cancels a series in its folder and deletes a recording, never without the focus', async () => {
  const visit = await application.open({device: 'television', settings: {backOffice: 'query'}});
  await visit.signInAsAnna();
  // This function runs inside the page, where the imports of the test do not exist. The
  // enumeration values are therefore passed in as its argument.
  await visit.page.evaluate(
    async ({Single, Series, scope}) => {
      const channels = (await mw.catalog.getChannels()).filter(({name}) => name === 'Series One');
      // One hour is 3,600,000 milliseconds, so -6 and 6 ask for a guide of twelve hours around
      // now. That leaves room for a past programme to record singly and a later one to record as a
      // series.
      const inHours = (hours: number) => new Date(Date.now() + hours * 3_600_000);
      const guide = await mw.catalog.getEPG({channels, startTime: inHours(-6), endTime: inHours(6)});
      const events = [...guide.values()].flat();
      const coming = events.findLast(({isSeriesNPVRAllowed}) => isSeriesNPVRAllowed);
      await mw.pvr.scheduleRecording({type: Single, event: events.find(({isPast}) => isPast)});
      await mw.pvr.scheduleRecording({type: Series, event: coming, scope, boundChannelId: coming?.channelId});
    },
    {...RecordingType, scope: PVRRecordingScope.OnlyNext},
  );
  const library = visit.shown('screen_library');
  const tiles = library.getByTestId(/^tile_/);

  await visit.openMenuItem('Library');
  await expectFocus(visit, 'list_item_recorded');
  await visit.press('ArrowDown', 'Enter');
  // Waiting for a tile that names a season makes sure that the planned list has replaced the
  // recorded one before the arrow moves into it.
  await tiles.filter({hasText: /season/}).waitFor();
  await visit.press('ArrowRight', 'Enter');
  await visit.shown('button_cancel_series').waitFor();
  await expect.poll(() => visit.page.locator(':focus').textContent(), patience).toMatch(/Season \d/);
  await visit.press('ArrowUp');
  await expectFocus(visit, 'button_cancel_series');
  await visit.press('Enter');
  await expectFocus(visit, 'button_ok');
  await visit.press('Enter');
  await visit.at('screen_recordings_folder').waitFor({state: 'detached'});
  await expect.poll(() => tiles.count(), patience).toBe(0);
  await expectFocus(visit, /^button_/);

  await visit.press('Escape');
  await expectFocus(visit, 'list_item_planned');
  await visit.press('ArrowUp', 'Enter');
  // `waitFor` on a locator accepts a single match only, so this also checks that exactly one
  // recording is listed.
  await tiles.waitFor();
  await visit.activate(library.getByTestId('button_delete'));
  await expectFocus(visit, 'button_select_all');
  await visit.press('Enter', 'ArrowRight');
  await library.getByTestId('button_deselect_all').waitFor();
  await visit.press('Enter');
  await visit.page.getByText('Delete recording', {exact: true}).waitFor();
  await visit.activate(visit.page.getByTestId(/^modal/).getByTestId('button_delete'));
  await tiles.waitFor({state: 'detached'});
  await expectFocus(visit, 'button_delete');
});
