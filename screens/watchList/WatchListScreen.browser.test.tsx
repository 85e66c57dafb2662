/*
 * Deletes two films one after the other in a browser and expects one removal for each, although
 * every confirmation is pressed twice and no removal ever finishes.
 */
import '@/testing/platforms/phonebrowser';
import {expect, it, vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
// Its code is then there before a test begins to wait.
import '@/components/library/piccolo/CatalogueScreenPiccolo';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {findAll, showScreen} from '@/components/library/testing/showScreen';
import {expectRows, openDeleteMode, tapInRow} from '@/components/library/testing/wideRows';
import {makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {doNothing} from '@/foundation/core/functions';
import {TitleType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {WatchListScreen} from './WatchListScreen';

// The factory imports the bare screen itself, because vi.mock runs before the imports of this
// module.
vi.mock('@/components/screen/ZelvoScreen', async () => ({
  ZelvoScreen: (await import('@/components/library/testing/BareScreen')).BareScreen,
}));

it('takes each film off once, also while the one before is still on its way', async () => {
  installCatalogue();
  const watchList = [makeTitle('First', {type: TitleType.VOD}), makeTitle('Second', {type: TitleType.VOD})];
  // Never settles, so the first removal is still pending while the second film is selected and
  // confirmed.
  const removeFromWatchList = vi.fn((_items: MediaObject[]) => new Promise<void>(doNothing));
  const lists = {
    isOnWatchList: () => true,
    watchList,
    removeFromWatchList,
    refreshWatchlist: async () => {},
    awaitWatchList: async () => {},
  };
  const profile = Object.assign(new EventEmitter(), lists);
  Object.assign(mw.customer, {currentProfile: profile, getProfile: () => profile});
  Object.assign(mw.configuration, {watchlistTabs: ['movies']});
  await showScreen(<WatchListScreen />);
  await expectRows(['First', 'Second']);
  for (const [index, name] of ['First', 'Second'].entries()) {
    await openDeleteMode();
    await tapInRow(name, 'checkbox');
    // A press that comes before the selection is drawn does nothing.
    await waitFor(() => {
      // Pressed again on each try until the popup's text is there.
      findAll('button_delete')[0]?.click();
      expect(document.body.textContent).toContain('Delete item');
    });
    // The popup's button shares its test id with the one that opened it, and is taken as the last
    // one found.
    const [confirm] = findAll('button_delete').slice(-1);
    confirm?.click();
    confirm?.click();
    await vi.waitFor(() => expect(removeFromWatchList).toHaveBeenCalledTimes(index + 1));
  }
  // Each call has one argument, a list holding one film: first [[First]], then [[Second]].
  expect(removeFromWatchList.mock.calls).toEqual(watchList.map(film => [[film]]));
});
