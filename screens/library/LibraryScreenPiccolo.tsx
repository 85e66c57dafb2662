/*
 * Lays out the library for small screens, where downloads stand beside the recordings. Both kinds
 * of section are brought into one shape of delete mode, controls and list, and the chosen one
 * fills the shared frame. Tab presses pass through a local handler before they reach the parent.
 */
import {useTranslation} from 'react-i18next';
import {LibrarySection} from '@/components/library/LibrarySection';
import {ListScreenPiccolo} from '@/components/library/piccolo/ListScreenPiccolo';
import {RecordingsList} from '@/components/library/piccolo/RecordingsList';
import {QuotaBar} from '@/components/library/QuotaBar';
import {isTablet} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {useDownloadsSection} from './downloads/useDownloadsSection';
import {getLibraryTabs, type LibraryLayoutProps} from './LibraryLayoutProps';
import {RecordingsControls} from './RecordingsControls';

export function LibraryScreenPiccolo(props: LibraryLayoutProps) {
  const {librarySection, recordingProps} = props;
  const {t} = useTranslation();
  // Called for every section, as hooks must run in the same order on each render; the flag tells
  // it whether downloads are chosen.
  const downloads = useDownloadsSection(librarySection === LibrarySection.Download);
  const recordings = {
    deleteMode: recordingProps.list.deleteMode,
    summary: <QuotaBar {...recordingProps.quota} />,
    controls: <RecordingsControls {...props} />,
    list: <RecordingsList key={recordingProps.listKey} {...recordingProps.list} />,
  };
  // Recorded and planned share one entry and so one delete mode; the parent's section tells them
  // apart.
  const getSection = (section: LibrarySection) =>
    section === LibrarySection.Download ? downloads : recordings;
  const {list, ...frame} = getSection(librarySection);

  const changeLibrarySection = (section: LibrarySection) => {
    // The delete mode stays on; its selection does not.
    if (frame.deleteMode.selectionMenuActive) {
      // Closing must come before opening: between recorded and planned both calls reach the same
      // delete mode, and the other order would leave it closed.
      frame.deleteMode.closeSelectionMenu();
      getSection(section).deleteMode.openWith([]);
    }
    props.changeLibrarySection(section);
  };

  return (
    <ListScreenPiccolo
      {...frame}
      testID="screen_library"
      title={t('common.library')}
      tabs={getLibraryTabs({librarySection, changeLibrarySection}, t, mw.configuration.isDownloadEnabled)}
      showOperatorLogo={isTablet}
      onScreenFocused={recordingProps.refreshPVRQuota}
    >
      {list}
      {frame.deleteMode.confirmationPopup}
    </ListScreenPiccolo>
  );
}
