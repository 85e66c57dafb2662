/*
 * Holds the chosen section and the recordings state of the library, and hands both to a layout
 * that is loaded on demand for big or small screens. A tab press in the layout comes back here,
 * resets the recordings state and then switches the section, which useRecordingsSection receives
 * on the next render.
 */
import {useState} from 'react';
import {LibrarySection} from '@/components/library/LibrarySection';
import {loadPlace} from '@/components/pages/loadPlace';
import {Log} from '@/foundation/core/log';
import {isBigScreen} from '@/foundation/platform';
import type {LibraryLayoutProps} from './LibraryLayoutProps';
import {useRecordingsSection} from './useRecordingsSection';

const Layout = loadPlace<LibraryLayoutProps>(async () =>
  isBigScreen
    ? (await import('./LibraryScreenGrosso')).LibraryScreenGrosso
    : (await import('./LibraryScreenPiccolo')).LibraryScreenPiccolo,
);

/** The profile's recordings and, on phones and tablets, the downloads. */
export function LibraryScreen() {
  const [librarySection, setSection] = useState(LibrarySection.Recorded);
  const recordingProps = useRecordingsSection(librarySection);
  const changeLibrarySection = (section: LibrarySection) => {
    if (section !== LibrarySection.Download)
      Log.info('LibraryScreen', 'Changing recordings status to ', section);
    // Runs on every change, the one to downloads included, though that one is not logged.
    recordingProps.reset();
    setSection(section);
  };
  return <Layout {...{librarySection, changeLibrarySection, recordingProps}} />;
}

export default LibraryScreen;
