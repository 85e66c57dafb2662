/*
 * Names the sections of the library and maps each to a recording status; Download has none, so
 * callers must handle undefined.
 */
import {RecordingStatus} from '@/foundation/domain';

export enum LibrarySection {
  Recorded = 0,
  Planned = 1,
  Download = 2,
}

export const mapLibrarySectionToRecordingStatus = (section: LibrarySection): RecordingStatus | undefined =>
  ({
    [LibrarySection.Recorded]: RecordingStatus.Recorded,
    [LibrarySection.Planned]: RecordingStatus.Scheduled,
    [LibrarySection.Download]: undefined,
  })[section];
