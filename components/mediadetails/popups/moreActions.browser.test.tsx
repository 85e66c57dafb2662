/*
 * Drives the action lists and the choice of partners through real clicks, with a fake download
 * manager and system behind them. The platform import stands first because modules such as
 * WatchOnPopup read platform flags as soon as they load. Before each test a new manager is
 * installed, so downloads and changed answers do not carry over, while onClose is shared and has
 * its calls cleared.
 */
import '@/testing/platforms/phonebrowser';
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {settle} from '@/components/kit/focus/testing/remoteControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {DownloadStatus} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {DownloadEvent, type DownloadEvents} from '@/mw/downloads/DownloadEvent';
import {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {DownloadSession} from '@/mw/downloads/DownloadSession';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {fake} from '@/testing/fake';
import {EpisodeMoreActionsPopup} from '../episodes/EpisodeMoreActionsPopup';
import {click, find, mountHook} from '../testing/DetailsPage';
import {installDetailsMw} from '../testing/installDetailsMw';
import {allowedContent, makeTitle} from '../testing/madeMedia';
import {MediaMoreActionsPopup} from './MediaMoreActionsPopup';
import {useDeepLinking} from './useDeepLinking';

/**
 * An event emitter with just enough of a download manager for these tests: it holds the downloads
 * by id, and a test sends the status changes itself through notify.
 */
function makeManager() {
  const downloads = new Map<string, DownloadObject>();
  return Object.assign(new EventEmitter<DownloadEvents>(), {
    downloads,
    // An unknown id is answered with a rejection, not with undefined.
    getDownloadForMediaId: async (id: string) => downloads.get(id) ?? Promise.reject(new TypeError('none')),
    createDownloadSession: vi.fn(async ({media}: {media: MediaObject}) => fake<DownloadSession>({media})),
    startDownload: vi.fn(async () => {
      // Stored before the id is returned, so a lookup that follows the start finds the download.
      downloads.set('film', new DownloadObject('film'));
      return 'film';
    }),
    restartDownload: vi.fn(async () => Promise.reject(new TypeError('refused'))),
    removeDownloads: vi.fn(async () => {}),
  });
}

let manager: ReturnType<typeof makeManager>;
/**
 * Titles read in full are downloadable by default, whereas the listed one below is made without
 * that, so a download button shows that the full title was used.
 */
const getTitleById = vi.fn(async (id: string) => makeTitle(id, {downloadable: true}));
const onClose = vi.fn();
const listed = makeTitle('film', {contents: []});
const shows = (testID: string) => waitFor(() => expect(find(testID), testID).not.toBeNull());

beforeEach(() => {
  manager = makeManager();
  onClose.mockClear();
  installDetailsMw({
    configuration: {isDownloadEnabled: true, isLazyEntitlementCheckEnabled: true},
    catalog: {getTitleById},
    downloadManager: manager,
    system: {
      isKeyboardFocused: () => false,
      // Opening a link fails by default, which is what leads the last test to its error popup.
      openLink: () => Promise.reject(new TypeError('no app')),
      openAppStore: async () => {},
    },
  });
});

it('offers for an episode what the list knows of it when no more can be read', async () => {
  // Applies to one read only; later tests get the full title again.
  getTitleById.mockRejectedValueOnce(new Error(ErrorType.BOServerError));
  const popup = <EpisodeMoreActionsPopup media={listed} onClose={onClose} onPurchasePress={doNothing} />;
  await mountHook(doNothing, () => popup);
  await shows('button_add_to_watchlist');
});

describe.each([
  ['of a grid', <MediaMoreActionsPopup key="grid" media={listed} onClose={onClose} />],
  [
    'of an episode',
    <EpisodeMoreActionsPopup key="row" media={listed} onClose={onClose} onPurchasePress={doNothing} />,
  ],
])('the list %s', (_name, popup) => {
  it('downloads the full title, follows the download, and restarts it after a question', async () => {
    await mountHook(doNothing, () => popup);
    await click('button_download');
    await shows('button_downloading');
    manager.notify(DownloadEvent.DownloadChanged, {id: 'other', status: DownloadStatus.Complete});
    // The failure carries the id of the listed film, unlike the event before it, and turns its
    // entry into the one that offers a restart.
    manager.notify(DownloadEvent.DownloadChanged, {id: 'film', status: DownloadStatus.Failed});
    await click('button_failed_download');
    await click('button_restart');
    // The fake manager refuses the restart, yet the list is still expected to close, and just
    // once.
    await waitFor(() => expect(manager.restartDownload).toHaveBeenCalledWith('film'));
    expect(onClose).toHaveBeenCalledOnce();
  });

  it('tells why a download is refused, and closes with that', async () => {
    // Holds for all further calls in this test, but ends with it because the next test gets a new
    // manager.
    manager.createDownloadSession.mockRejectedValue(new Error(ErrorType.DownloadTitleLimit));
    await mountHook(doNothing, () => popup);
    await click('button_download');
    await waitFor(() => expect(document.body.textContent).toContain('Quota exceeded'));
    await click('button_ok');
    await waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  });
});

it('a slow answer for the previous item does not fill the list of the next', async () => {
  const slow = createPromise<TitleObject>();
  getTitleById.mockReturnValueOnce(slow.promise).mockResolvedValueOnce(makeTitle('next'));
  // The drawing function reads this variable anew, so assigning it and calling redraw swaps the
  // item in the mounted popup.
  let media = listed;
  const {redraw} = await mountHook(doNothing, () => (
    <MediaMoreActionsPopup media={media} onClose={onClose} />
  ));
  media = makeTitle('next');
  await redraw();
  await shows('button_more_info');
  // The late answer is downloadable and the next title is not made so; a download button would
  // therefore mean that the wrong answer was used.
  slow.resolve(makeTitle('film', {downloadable: true}));
  // Gives the late answer time to take effect; without the wait, the absence checked below would
  // prove nothing.
  await settle();
  expect(find('button_more_info')).not.toBeNull();
  expect(find('button_download')).toBeNull();
});

it('names the partner whose application is missing', async () => {
  const {current} = await mountHook(useDeepLinking, links => links.renderDeepLinkingModal());
  // One content of its own and one of a partner make the popup offer both choices.
  current().showDeepLinkingModal(
    makeTitle('film', {contents: [allowedContent(), allowedContent('Nordlicht')]}),
    doNothing,
  );
  await click('button_nordlicht');
  await waitFor(() => expect(document.body.textContent).toContain('Missing Nordlicht app'));
  // The store opens without failing here, so no second error popup follows the first.
  await click('button_go_to_store');
  await waitFor(() => expect(document.body.textContent).not.toContain('Missing'));
});
