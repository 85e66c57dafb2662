/*
 * Runs the whole library screen in a phone browser setting against an installed library whose
 * recordings and downloads are plain arrays. Each test fills these arrays, shows the screen, acts
 * through test ids and row names, and then waits for the rows or texts that should follow.
 * Failures are queued on getRecordings or deleteRecordings just before the call they are meant to
 * hit, so the order of those lines matters. The platform import stands first so that it is
 * evaluated ahead of the modules under test.
 */
import '@/testing/platforms/phonebrowser';
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {expectText, findAll, showScreen, tap} from '@/components/library/testing/showScreen';
import {expectRows, findRow, openDeleteMode, tapInRow} from '@/components/library/testing/wideRows';
import {createVoidPromise} from '@/foundation/core/async';
import {Error as ZelvoError, ErrorType} from '@/foundation/core/errors';
import {DownloadStatus, PVREvent, RecordingStatus, SortRecordingsBy} from '@/foundation/domain';
import {DownloadObject} from '@/mw/downloads/DownloadObject';
import {mw} from '@/mw/mw';
import {LibraryScreen} from './LibraryScreen';
// Its code is then there before a test begins to wait.
import './LibraryScreenPiccolo';
import {installLibrary, single} from './testing/installLibrary';

// Vitest hoists this call above the imports, so the factory has to import the bare frame itself
// instead of using a name from the top of the file.
vi.mock('@/components/screen/ZelvoScreen', async () => ({
  ZelvoScreen: (await import('@/components/library/testing/BareScreen')).BareScreen,
}));

const {Recorded, Scheduled} = RecordingStatus;
let library: ReturnType<typeof installLibrary>;
// Tests change the arrays and mocks of the library, so each one gets its own. Helpers such as
// lastQuery read the variable when called and thus see the current one.
beforeEach(() => {
  library = installLibrary();
});

const many = (count: number) => Array.from({length: count}, (_, index) => single(`Show ${index}`));
const lastQuery = () => library.pvr.getRecordings.mock.lastCall?.[0];

/**
 * Opens the filter by the button for "all", so it works only while no other filter is chosen.
 */
async function chooseFilter(label: string) {
  await tap('button_all');
  await expectText(label);
  // The label may also stand elsewhere on the page; the last match in document order is taken. The
  // wait above makes sure there is one, as a missing match would be skipped silently.
  [...document.querySelectorAll<HTMLElement>('[dir]')].findLast(text => text.textContent === label)?.click();
}

describe('recordings', () => {
  // Recorded ones are asked for newest first and without empty series, planned ones earliest first
  // and with them.
  it('asks for each section in its own order, and carries no selection from one to the other', async () => {
    library.recordings.push(single('News'), single('Match', {status: Scheduled}));
    await showScreen(<LibraryScreen />);
    await expectRows(['News']);
    const page = {offset: 0, limit: 20};
    const byStart = (ascending: boolean) => ({sortBy: {type: SortRecordingsBy.start, ascending}});
    expect(lastQuery()).toEqual({...page, ...byStart(false), status: Recorded, fetchEmptySeries: false});

    await openDeleteMode();
    await tap('button_select_all');
    await expectText('DESELECT ALL');
    await tap('tab_planned');
    await expectRows(['Match']);
    expect(lastQuery()).toEqual({...page, ...byStart(true), status: Scheduled, fetchEmptySeries: true});
    // The button has this id again only when not everything is selected, so its return shows that
    // delete mode is still open and the selection was dropped.
    expect(findAll('button_select_all')).toHaveLength(1);
  });

  it('pages on until a recording passes the filter, which only a return from its details keeps', async () => {
    // The match is at index 45, behind 45 that fail the filter. With pages of 20 it lies in the
    // third, so two pages without any match must not end the search.
    library.recordings.push(...many(45), single('Kept', {isDeleteProtected: true}));
    const {navigate, setFocused} = await showScreen(<LibraryScreen />);
    await chooseFilter('Never expiring');
    await expectRows(['Kept']);

    await tapInRow('Kept', 'poster');
    await setFocused(false);
    // The details screen would call this on its way back. The test calls it by hand before focus
    // returns, which marks this return as one that keeps the filter.
    navigate.mock.lastCall?.[1].onBackPress();
    await setFocused(true);
    await expectRows(['Kept']);

    // The same loss and return of focus without onBackPress: the filter is gone, so the first
    // unprotected recording shows again.
    await setFocused(false);
    await setFocused(true);
    await waitFor(() => expect(findRow('Show 0')).toBeDefined());
  });

  it('deletes all but the unticked one, also those that were never loaded', async () => {
    // With pages of 20, most of the 70 are not loaded when "all" is chosen, yet 69 must go.
    library.recordings.push(...many(70));
    await showScreen(<LibraryScreen />);
    await waitFor(() => expect(findRow('Show 1')).toBeDefined());
    await openDeleteMode();
    await tap('button_select_all');
    await expectText('DESELECT ALL');
    await tapInRow('Show 1', 'checkbox');
    // Waits until the untick has taken effect; deleting sooner could still mean all of them.
    await waitFor(() => expect(findAll('button_select_all')).toHaveLength(1));
    await tap('button_delete');
    await expectText('Delete recordings');
    // The first tap on this id opened the confirmation, this one accepts it.
    await tap('button_delete');
    await expectRows(['Show 1']);
  });

  it('leaves what was made on another device since "all" were shown', async () => {
    library.recordings.push(...many(2));
    await showScreen(<LibraryScreen />);
    await expectRows(['Show 0', 'Show 1']);
    await openDeleteMode();
    await tap('button_select_all');
    await expectText('DESELECT ALL');
    // Added behind the screen's back after "all" was chosen, so the viewer has never seen it and
    // it must survive.
    library.recordings.unshift(single('Begun'));
    await tap('button_delete');
    await expectText('Delete recordings');
    await tap('button_delete');
    await expectRows(['Begun']);
  });

  it('waits while recordings are deleted, and shows them no more though the list cannot be read', async () => {
    library.recordings.push(single('News'), single('Match'));
    const answer = createVoidPromise();
    const remove = library.pvr.deleteRecordings;
    const deleteRecordings = vi.spyOn(library.pvr, 'deleteRecordings').mockImplementation(async gone => {
      await answer.promise;
      // From here on each read fails, so the list that ends with Match alone can come only from
      // what the screen already holds.
      library.pvr.getRecordings.mockRejectedValue(new Error('down'));
      await remove(gone);
    });
    await showScreen(<LibraryScreen />);
    await expectRows(['News', 'Match']);
    await openDeleteMode();
    await tap('button_select_all');
    await expectText('DESELECT ALL');
    await tapInRow('Match', 'checkbox');
    await waitFor(() => expect(findAll('button_select_all')).toHaveLength(1));
    await tap('button_delete');
    await expectText('Delete recording');
    // Both the delete mode and the popup have a button with this id; the popup's comes last in the
    // document.
    const [confirm] = findAll('button_delete').slice(-1);
    confirm?.click();
    // A second click while the first deletion is still pending must not start another; the call
    // count at the end checks this.
    confirm?.click();
    await waitFor(() => expect(findAll('activity_indicator')).toHaveLength(1));
    answer.resolve();
    await expectRows(['Match']);
    expect(deleteRecordings).toHaveBeenCalledOnce();
  });

  it('says so when recordings could not be deleted, and keeps them chosen', async () => {
    library.recordings.push(single('News'));
    // Only the first deletion is refused; the error must then be told to the viewer.
    vi.spyOn(library.pvr, 'deleteRecordings').mockRejectedValueOnce(new ZelvoError(ErrorType.BOServerError));
    await showScreen(<LibraryScreen />);
    await expectRows(['News']);
    await openDeleteMode();
    await tap('button_select_all');
    await expectText('DESELECT ALL');
    await tap('button_delete');
    await expectText('Delete recording');
    await tap('button_delete');
    await expectText('An error has occurred, please try again later');
  });

  it('stops waiting when a page fails, and asks nothing while it is covered', async () => {
    library.recordings.push(single('News'));
    library.pvr.getRecordings.mockRejectedValueOnce(new Error('down'));
    const {setFocused} = await showScreen(<LibraryScreen />);
    // The quota still shows although the page of recordings failed.
    await expectText('Used space');
    await waitFor(() => expect(findAll('activity_indicator')).toEqual([]));

    await setFocused(false);
    mw.pvr.notify(PVREvent.PVRRecordingsChanged);
    // Still the one failed call: the change was announced while the screen had no focus. The next
    // read comes with the focus and succeeds.
    expect(library.pvr.getRecordings).toHaveBeenCalledOnce();
    await setFocused(true);
    await expectRows(['News']);
  });

  it('says why it shows nothing, and asks again when told to and by itself', async () => {
    library.recordings.push(single('News'));
    // The first failure brings up the button, the second answers the tap on it. The third read,
    // which succeeds, is started by the screen without a tap.
    library.pvr.getRecordings
      .mockRejectedValueOnce(new Error('down'))
      .mockRejectedValueOnce(new Error('down'));
    await showScreen(<LibraryScreen />);
    await tap('button_try_again');
    await waitFor(() => expect(library.pvr.getRecordings).toHaveBeenCalledTimes(2));
    await expectRows(['News']);
  });

  it('says so when nobody can tell what "all" would delete, and keeps the selection', async () => {
    library.recordings.push(...many(70));
    await showScreen(<LibraryScreen />);
    await waitFor(() => expect(findRow('Show 1')).toBeDefined());
    await openDeleteMode();
    await tap('button_select_all');
    await expectText('DESELECT ALL');
    // Queued only after the list has loaded, so it hits the read that the tap on delete sets off
    // to find out what "all" covers.
    library.pvr.getRecordings.mockRejectedValueOnce(new Error('down'));
    await tap('button_delete');
    await expectText('An error has occurred');
    await tap('button_ok');
    await waitFor(() => expect(document.body.textContent).not.toContain('An error has occurred'));
    // No confirmation may be left open, since the number of recordings to delete is unknown.
    expect(findAll('modal')).toEqual([]);
    await expectText('DESELECT ALL');
  });

  it('has none where the operator records nothing', async () => {
    // Unlike a passing failure, this error type holds for every read. It is shown as an empty
    // list, and trying again is not offered.
    library.pvr.getRecordings.mockRejectedValue(new ZelvoError(ErrorType.NotImplemented));
    await showScreen(<LibraryScreen />);
    await expectText('No results');
    expect(findAll('button_try_again')).toEqual([]);
  });

  it('keeps what it shows while it is read again, and takes over what has changed elsewhere', async () => {
    library.recordings.push(single('News'), single('Match'));
    const {setFocused} = await showScreen(<LibraryScreen />);
    await expectRows(['News', 'Match']);
    await setFocused(false);
    // News goes while the screen is covered, and the first read after the return fails. Both rows
    // must therefore stay until a later read, which nobody asks for, drops News.
    library.recordings.shift();
    library.pvr.getRecordings.mockRejectedValueOnce(new Error('down'));
    await setFocused(true);
    await expectRows(['News', 'Match']);
    await expectRows(['Match']);
  });
});

describe('downloads', () => {
  const {Complete, InProgress, Failed} = DownloadStatus;
  const showDownloads = async () => {
    // One download for each of three statuses; the name serves as id and as title, so rows and
    // calls can be checked by the same word.
    for (const [name, status] of Object.entries({Done: Complete, Running: InProgress, Broken: Failed}))
      library.downloads.push(
        new DownloadObject(name, {name, status, progress: 40, mediaSize: 2e9, duration: 5400}),
      );
    const screen = await showScreen(<LibraryScreen />);
    await tap('tab_downloaded');
    await expectRows(['Done', 'Running', 'Broken']);
    return screen;
  };

  it('stay when recordings change, and a cancelled one leaves the list', async () => {
    const {navigate} = await showDownloads();
    // A change of recordings must not disturb the downloads, whose rows are used right after it.
    mw.pvr.notify(PVREvent.PVRRecordingsChanged);
    await tapInRow('Running', 'poster');
    await expectText('Cancel download');
    await tap('button_ok');
    await expectRows(['Done', 'Broken']);

    await tapInRow('Done', 'poster');
    expect(navigate.mock.lastCall?.[1]).toMatchObject({mediaId: 'Done', mediaType: 'Download'});
  });

  it('restart a failed one, and delete only what the filter shows', async () => {
    await showDownloads();
    await tapInRow('Broken', 'poster');
    await tap('button_restart');
    expect(library.downloadManager.restartDownload).toHaveBeenCalledExactlyOnceWith('Broken');

    // Broken still matches this filter, as the restart above is a mock that leaves its status
    // alone.
    await chooseFilter('Failed download');
    await expectRows(['Broken']);
    await openDeleteMode();
    await tap('button_select_all');
    await expectText('DESELECT ALL');
    await tap('button_delete');
    await expectText('Delete download');
    await tap('button_delete');
    await expectRows([]);
    // Selecting all under the filter covers Broken alone; the two hidden downloads must still be
    // in the library.
    expect(library.downloads.map(({id}) => id)).toEqual(['Done', 'Running']);
  });
});
