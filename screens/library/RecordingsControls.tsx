/*
 * Puts the sort and filter selectors of the recordings side by side and wires them to the
 * recordings state. The section is the key of the sort selector, so a change of section mounts a
 * new one.
 */
import {RecordingsSortOrderSelect} from '@/components/library/RecordingsSortOrderSelect';
import type {LibraryLayoutProps} from './LibraryLayoutProps';
import {RecordingsFilterSelect} from './RecordingsFilterSelect';

export const RecordingsControls = ({librarySection, recordingProps}: LibraryLayoutProps) => (
  <>
    <RecordingsSortOrderSelect
      key={librarySection}
      librarySection={librarySection}
      currentSortOrder={recordingProps.recordingsSorting}
      onSortOrderSelected={recordingProps.sortRecordings}
    />
    <RecordingsFilterSelect
      filter={recordingProps.recordingsFilter}
      onChange={recordingProps.filterRecordings}
    />
  </>
);
