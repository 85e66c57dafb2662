/*
 * Builds recordings and series folders for library tests and installs a middleware that answers
 * from two arrays in memory. A test fills the returned `recordings` and `downloads` in place; the
 * queries read those same arrays at call time, so a later push shows up without another install.
 * Deleting edits the arrays in place too, and for recordings it also notifies the listeners on the
 * PVR.
 */
import {vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {
  Metadata,
  PVREvent,
  RecordingStatus,
  RecordingType,
  RecordOption,
  SeriesType,
} from '@/foundation/domain';
import type {RecordingsQuery} from '@/mw/bo-proxy/bo/BOAdapter';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {EventObject} from '@/mw/model/media/EventObject';
import {RecordingObject} from '@/mw/model/media/RecordingObject';
import {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mw} from '@/mw/mw';
import {PVR} from '@/mw/pvr/PVR';
import {installMw} from '@/testing/installMw';

type Fields = Partial<RecordingObject>;

export function single(name: string, fields: Fields = {}): RecordingObject {
  // Months count from zero in `Date`, so these are 00:00 and 01:00 on 3 May 2020, local time.
  const event = new EventObject(name, name, undefined, new Date(2020, 4, 3), new Date(2020, 4, 3, 1), 'one');
  event.title.name = name;
  const recording = new RecordingObject(name, RecordingType.Single, name);
  // `fields` comes last, so a test can replace even the event and the status set here.
  return Object.assign(recording, {event, status: RecordingStatus.Recorded}, fields);
}

/** With a number it is the folder of that season. */
export function folder(name: string, seasonNumber?: number, fields: Fields = {}): RecordingObject {
  const type = seasonNumber ? SeriesType.Season : SeriesType.Series;
  const series = new SeriesObject(name, name, new Metadata(), type, seasonNumber);
  // `folder('Show', 2)` passes "Show2" first and plain "Show" last, which keeps a season apart
  // from its series while both keep the same name.
  const recording = new RecordingObject(`${name}${seasonNumber ?? ''}`, RecordingType.Series, name);
  return Object.assign(recording, {series, status: RecordingStatus.Active}, fields);
}

/** A middleware whose recordings and downloads are the lists that it answers with. */
export function installLibrary() {
  const recordings: RecordingObject[] = [];
  const downloads: DownloadObject[] = [];
  // Empties and refills the same array. A new array would cut the link to the one that the test
  // holds.
  const remove = <Item>(list: Item[], isGone: (item: Item) => boolean) =>
    list.splice(0, Infinity, ...list.filter(item => !isGone(item)));

  // With an `id`, `getRecordings` matches that id alone and skips the status test. Without one it
  // lists the children of `parentRecording`, or what has no parent id if none is given, and
  // folders pass whatever their status. The cut comes last: of 45 matches, offset 40 and limit 20
  // give the final five.
  const pvr = Object.assign(new PVR(), {
    getRecordings: vi.fn(
      async ({id, parentRecording, status, offset = 0, limit = Infinity}: RecordingsQuery) =>
        recordings
          .filter(one => (id ? one.id === id : one.parentRecordingId === parentRecording?.id))
          .filter(one => id || one.recordingType === RecordingType.Series || one.status === status)
          .slice(offset, offset + limit),
    ),
    getPVRQuota: async () => ({available: 600, remaining: 100}),
    getAvailableGuardTimes: () => ({start: [], end: []}),
    cancelRecordings: vi.fn(async () => {}),
    resumeRecordings: vi.fn(async () => {}),
    async deleteRecordings(gone: RecordingObject[]) {
      // Compares by identity: an equal copy of a recording removes nothing.
      remove(recordings, one => gone.includes(one));
      // Sent after the removal, so that a listener that reads again gets the shorter list.
      pvr.notify(PVREvent.PVRRecordingsChanged);
    },
  });

  installCatalogue();
  const downloadManager = Object.assign(mw.downloadManager, {
    // A copy, so a later removal does not change a list already handed out.
    getDownloads: async () => [...downloads],
    removeDownloads: async (ids: string[]) => void remove(downloads, ({id}) => ids.includes(id)),
    restartDownload: vi.fn(async () => {}),
  });
  Object.assign(mw.customer, {profiles: []});
  Object.assign(mw.catalog, {getSeriesSeasonsById: async () => []});
  Object.assign(mw.configuration, {
    isDownloadEnabled: true,
    isKeepFromExpiringEnabled: true,
    showEpisodeTitleInsteadOfSeriesTitle: false,
    newOrNextEpisodesRecordOption: RecordOption.New,
  });
  installMw({...mw, pvr});
  return {recordings, downloads, pvr, downloadManager};
}
