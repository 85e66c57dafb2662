/*
 * Drives the folder screen in a phone browser against a library held in memory. Each test starts
 * from the series Kite with one season, adds the episodes it needs, and then acts through taps,
 * PVR notifications and changes of focus. Many of them check when the folder goes back: once after
 * it has been emptied, and not when it was empty from the start or a deletion failed.
 */
import '@/testing/platforms/phonebrowser';
import {beforeEach, expect, it, vi} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {expectText, findAll, showScreen, tap} from '@/components/library/testing/showScreen';
import {expectRows, findRow, openDeleteMode} from '@/components/library/testing/wideRows';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {PVREvent, RecordingStatus} from '@/foundation/domain';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {folder, installLibrary, single} from '../testing/installLibrary';
import {RecordingsFolder} from './RecordingsFolder';
// Its code is then there before a test begins to wait.
import './RecordingsFolderContentPiccolo';

// The factory is async because it imports its replacement inside; vi.mock is hoisted above the
// imports of this file.
vi.mock('@/components/screen/ZelvoScreen', async () => ({
  ZelvoScreen: (await import('@/components/library/testing/BareScreen')).BareScreen,
}));

let library: ReturnType<typeof installLibrary>;
let series: RecordingObject;
let season: RecordingObject;
// The order matters: the series is entry 0 and the season entry 1, so episodes begin at 2 and
// pop() takes the newest entry.
beforeEach(() => {
  library = installLibrary();
  series = folder('Kite');
  season = folder('Kite', 2, {parentRecordingId: series.id});
  library.recordings.push(series, season);
});

/**
 * The episode belongs to the season and not directly to the series. It is only pushed to the
 * library, so a screen that is already open learns of it through a notification.
 */
function addEpisode(number: number) {
  const title = `Episode ${number}`;
  const recording = single(title, {parentRecordingId: season.id});
  Object.assign(recording.event?.title ?? {}, {
    name: 'Kite',
    episode: {number, title, seriesName: 'Kite', seriesId: series.id, seasonId: season.id},
  });
  library.recordings.push(recording);
  return recording;
}

/**
 * Passes the recordings themselves, so the folder is drawn at once and not rebuilt from ids.
 */
const showSeason = () =>
  showScreen(<RecordingsFolder />, {
    seriesRecording: season,
    topLevelSeriesRecording: series,
    status: RecordingStatus.Recorded,
  });

it('lists a season by episode, and leaves once when all of it is deleted', async () => {
  // Pushed in the wrong order on purpose. Sorting by number gives 2, 10, where sorting by text
  // would give 10, 2.
  [10, 2].forEach(addEpisode);
  const {goBack} = await showSeason();
  await expectRows(['Episode 2', 'Episode 10']);
  expect(findAll('screen_title')[0]?.textContent).toBe('Kite\nSeason 2');

  await openDeleteMode();
  await tap('button_select_all');
  await expectText('DESELECT ALL');
  await tap('button_delete');
  await expectText('Delete recordings');
  await tap('button_delete');
  await expectText('There are no upcoming episodes available');
  // Both the finished deletion and a re-read that finds no children may ask to leave, yet only one
  // goBack may follow, or the viewer would lose a second screen.
  expect(goBack).toHaveBeenCalledOnce();
});

it('leaves an episode that came while the viewer was asked about the others', async () => {
  [1, 2].forEach(addEpisode);
  const {goBack} = await showSeason();
  await expectRows(['Episode 1', 'Episode 2']);
  await openDeleteMode();
  await tap('button_select_all');
  await expectText('DESELECT ALL');
  await tap('button_delete');
  await expectText('Delete recordings');
  // The selection holds episodes 1 and 2 when the third arrives. Waiting for its row ensures that
  // the folder knows three children before two are deleted, so the deletion does not count as
  // emptying it.
  addEpisode(3);
  library.pvr.notify(PVREvent.PVRRecordingsChanged);
  await waitFor(() => expect(findRow('Episode 3')).toBeDefined());
  await tap('button_delete');
  await expectRows(['Episode 3']);
  expect(goBack).not.toHaveBeenCalled();
});

it('says so when a recording cannot be deleted, and stays', async () => {
  [1, 2].forEach(addEpisode);
  // The rejection passes through deleteChildren before it can leave, so the rows stay and an error
  // is shown.
  library.pvr.deleteRecordings = () => Promise.reject(new TypeError('down'));
  const {goBack} = await showSeason();
  await expectRows(['Episode 1', 'Episode 2']);
  await openDeleteMode();
  await tap('button_select_all');
  await expectText('DESELECT ALL');
  await tap('button_delete');
  await expectText('Delete recordings');
  await tap('button_delete');
  await expectText('An error has occurred');
  await expectRows(['Episode 1', 'Episode 2']);
  expect(goBack).not.toHaveBeenCalled();
});

it('is left on the return when it became empty behind the folder of its last season', async () => {
  const {goBack, setFocused} = await showScreen(<RecordingsFolder />, {
    seriesRecording: series,
    topLevelSeriesRecording: series,
    status: RecordingStatus.Recorded,
  });
  await expectText('Season 2');
  await setFocused(false);
  // Removes the season, the last entry, and so empties the series while another screen is in
  // front. A folder without focus must not go back, as that would close the wrong screen; it
  // leaves once the focus returns.
  library.recordings.pop();
  library.pvr.notify(PVREvent.PVRRecordingsChanged);
  await setFocused(true);
  await waitFor(() => expect(goBack).toHaveBeenCalledOnce());
});

it('does not call itself empty when it could not be read, and fills by itself', async () => {
  addEpisode(1);
  // A TypeError is not HttpNotFound, so readRecordings passes it on and the screen shows a failure
  // where an empty list would show the empty message.
  library.pvr.getRecordings.mockImplementation(() => Promise.reject(new TypeError('down')));
  await showSeason();
  await waitFor(() => expect(findAll('page_failure')).toHaveLength(1));
  expect(document.body.textContent).not.toContain('There are no upcoming episodes');
  // A query with an id asks for the folder itself, one without for its children; slice(2) skips
  // the series and the season. Nothing is tapped afterwards, so the rows must appear without the
  // viewer's help.
  library.pvr.getRecordings.mockImplementation(async ({id}) => (id ? [season] : library.recordings.slice(2)));
  await expectRows(['Episode 1']);
});

it('empties and closes when the series is cancelled and the folder is no more', async () => {
  addEpisode(1);
  const {goBack} = await showSeason();
  await expectRows(['Episode 1']);
  // After the cancel, reads answer HttpNotFound, which readRecordings turns into an empty list.
  // The folder had an episode before, so it is now seen as emptied and leaves. Error is the
  // imported class here and not the global one.
  library.pvr.cancelRecordings.mockImplementation(async () => {
    library.pvr.getRecordings.mockRejectedValue(new Error(ErrorType.HttpNotFound));
    library.pvr.notify(PVREvent.PVRRecordingsChanged);
  });
  await tap('button_cancel_series');
  await tap('button_ok');
  await waitFor(() => expect(goBack).toHaveBeenCalledOnce());
  await expectText('There are no upcoming episodes available');
});

it('does not bring a deleted recording back by an answer that comes late', async () => {
  const before = [addEpisode(1), addEpisode(2)];
  const late = createPromise<RecordingObject[]>();
  // Only the first read is held back. The reload after the notification overtakes it and shows one
  // episode.
  library.pvr.getRecordings.mockImplementationOnce(() => late.promise);
  const {setFocused} = await showSeason();
  library.recordings.pop();
  library.pvr.notify(PVREvent.PVRRecordingsChanged);
  await expectRows(['Episode 1']);
  // The old answer still holds both episodes. It must be dropped, or the deleted Episode 2 would
  // return.
  late.resolve(before);
  await setFocused(true);
  await expectRows(['Episode 1']);
});

it('stays open when it is empty from the start, and cancels and resumes the whole series', async () => {
  // No episode was added, so the folder was never filled and finding it empty is no reason to
  // leave.
  const {goBack} = await showSeason();
  await expectText('There are no upcoming episodes available');
  library.pvr.cancelRecordings.mockImplementation(async () => {
    // The status is changed on the shared object before the notification, so the next read finds
    // the series suspended and offers to resume it.
    series.status = RecordingStatus.Suspended;
    library.pvr.notify(PVREvent.PVRRecordingsChanged);
  });
  await tap('button_cancel_series');
  await tap('button_ok');
  await expectText('RESUME SERIES');
  // The season is open, but the series is what gets cancelled.
  expect(library.pvr.cancelRecordings).toHaveBeenCalledExactlyOnceWith([series]);

  library.pvr.resumeRecordings.mockRejectedValue(new TypeError('down'));
  await tap('button_resume_series');
  await expectText('Failed to schedule a new recording');
  expect(goBack).not.toHaveBeenCalled();
});

// Each row pairs the opened id with the folders pushed for it. A season brings the series first
// and then itself, the series brings one folder, and an unknown id brings none but still closes
// the waiting screen.
it.each([
  ['Kite2', ['Kite', 'Kite2']],
  ['Kite', ['Kite']],
  ['unknown', []],
])('opened by the id %s gives way to the folders %j', async (seriesRecordingId, opened) => {
  const {goBack, dispatch} = await showScreen(<RecordingsFolder />, {
    seriesRecordingId,
    topLevelSeriesRecordingId: series.id,
    status: RecordingStatus.Scheduled,
  });
  await waitFor(() => expect(goBack).toHaveBeenCalledOnce());
  expect(dispatch.mock.calls.map(([action]) => action.payload.params)).toMatchObject(
    opened.map(id => ({
      seriesRecordingId: id,
      topLevelSeriesRecording: series,
      status: RecordingStatus.Scheduled,
    })),
  );
});
