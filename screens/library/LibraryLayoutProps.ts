/*
 * Defines what the library screen hands to either of its layouts, and builds the tabs that both
 * show. A tab's press handler passes its own section to the given callback, so a layout can wrap
 * that callback to do more on a change.
 */
import type {TFunction} from 'i18next';
import {IconType} from '@/components/kit/icons';
import {LibrarySection} from '@/components/library/LibrarySection';
import type {ListTab} from '@/components/library/ListScreenProps';
import type {RecordingProps} from './useRecordingsSection';

export interface LibraryLayoutProps {
  librarySection: LibrarySection;
  changeLibrarySection: (section: LibrarySection) => void;
  recordingProps: RecordingProps;
}

/**
 * The order here is the order of the tabs on screen.
 */
const sections = [
  [LibrarySection.Recorded, 'recordings.recorded', IconType.RecordDot],
  [LibrarySection.Planned, 'recordings.planned', IconType.ChannelsList],
  [LibrarySection.Download, 'download.downloadSection', IconType.Downloaded],
] as const;

/**
 * Without the third argument the download tab is left out and two tabs remain.
 */
export const getLibraryTabs = (
  {librarySection, changeLibrarySection}: Omit<LibraryLayoutProps, 'recordingProps'>,
  t: TFunction,
  hasDownloads = false,
): ListTab[] =>
  sections
    .filter(([id]) => id !== LibrarySection.Download || hasDownloads)
    .map(([id, labelKey, leftIcon]) => ({
      id: LibrarySection[id],
      label: t(labelKey),
      leftIcon,
      selected: id === librarySection,
      onPress: () => changeLibrarySection(id),
    }));
