import '@/testing/platforms/phonebrowser';
import {expect, it, vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
// Its code is then there before a test begins to wait.
import '@/components/library/piccolo/CatalogueScreenPiccolo';
import {expectText, findAll, showScreen, tap} from '@/components/library/testing/showScreen';
import {expectRows, findRow, openDeleteMode, tapInRow} from '@/components/library/testing/wideRows';
import {makeEvent, makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {EventEmitter} from '@/foundation/events';
import {RemoveCatalogueItemsError} from '@/mw/customer/RemoveCatalogueItemsError';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {ContinueWatchingScreen} from './ContinueWatchingScreen';

vi.mock('@/components/screen/ZelvoScreen', async () => ({
  ZelvoScreen: (await import('@/components/library/testing/BareScreen')).BareScreen,
}));

const older = makeTitle('Older', {lastViewDate: new Date(2020, 0, 1)});
const newer = makeTitle('Newer', {lastViewDate: new Date(2021, 0, 1)});
const event = makeEvent(-2, {lastViewDate: new Date(2019, 0, 1), hasTstv: true});
event.title.name = 'Event';

function install(continueWatchingList: MediaObject[]) {
  installCatalogue();
  const profile = Object.assign(new EventEmitter(), {
    continueWatchingList,
    isOnWatchList: () => false,
    getFullContinueWatchingList: vi.fn(async () => continueWatchingList),
    removeFromContinueWatchingList: vi.fn(async (_items: MediaObject[]) => {}),
  });
  Object.assign(mw.customer, {currentProfile: profile, getProfile: () => profile});
  Object.assign(mw.configuration, {
    enabledContinueWatchingManagement: true,
    showEpisodeTitleInsteadOfSeriesTitle: false,
  });
  return profile;
}

it('shows what the profile knows, the latest first, when the whole list cannot be had', async () => {
  install([older, newer]).getFullContinueWatchingList.mockRejectedValue(new Error('down'));
  await showScreen(<ContinueWatchingScreen />);
  await expectRows(['Newer', 'Older']);
});

it('leaves events out of a removal, and selects again what could not be removed', async () => {
  const {removeFromContinueWatchingList: remove} = install([older, event, newer]);
  remove.mockRejectedValueOnce(new RemoveCatalogueItemsError('refused', [older]));
  const {navigate} = await showScreen(<ContinueWatchingScreen />);
  await expectRows(['Newer', 'Older', 'Event']);
  await openDeleteMode();
  await tap('button_select_all');
  await expectText('DESELECT ALL');
  expect(findAll('checkbox', findRow('Event'))).toEqual([]);
  await tapInRow('Event', 'poster');
  expect(navigate).not.toHaveBeenCalled();

  await tap('button_delete');
  await expectText('We were unable to remove the item from your list');
  await tap('button_delete');
  await expectText('You have removed the item from your list');
  expect(remove.mock.calls).toEqual([[[newer, older]], [[older]]]);
});
