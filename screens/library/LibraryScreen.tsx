import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {LibrarySection} from '@/components/library/LibrarySection';
import {ListScreen} from '@/components/library/ListScreen';
import {useIsScreenFocused} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {useDownloadsSection} from './downloads/useDownloadsSection';
import {useRecordingsSection} from './useRecordingsSection';

const sections = [
  [LibrarySection.Recorded, 'recordings.recorded', IconType.RecordDot],
  [LibrarySection.Planned, 'recordings.planned', IconType.ChannelsList],
  [LibrarySection.Download, 'download.downloadSection', IconType.Downloaded],
] as const;

/** The profile's recordings and, on phones and tablets, the downloads. */
export default function LibraryScreen() {
  const {t} = useTranslation();
  const isFocused = !useIsScreenFocused().isScreenBlurred;
  const [section, setSection] = useState(LibrarySection.Recorded);
  const recordings = useRecordingsSection(section, isFocused);
  const downloads = useDownloadsSection(isFocused && section === LibrarySection.Download);
  const {summary, controls, list, deleteMode} = section === LibrarySection.Download ? downloads : recordings;

  const changeLibrarySection = (chosen: LibrarySection) => {
    // The delete mode stays on; its selection does not.
    const next = chosen === LibrarySection.Download ? downloads : recordings;
    if (deleteMode.selectionMenuActive) {
      deleteMode.closeSelectionMenu();
      next.deleteMode.openWith([]);
    }
    recordings.reset();
    setSection(chosen);
  };
  const hasDownloads = isMobile && mw.configuration.isDownloadEnabled;
  const tabs = sections
    .filter(([id]) => id !== LibrarySection.Download || hasDownloads)
    .map(([id, labelKey, leftIcon]) => ({
      id: LibrarySection[id],
      label: t(labelKey),
      leftIcon,
      selected: id === section,
      onPress: () => changeLibrarySection(id),
    }));

  return (
    <ListScreen
      testID="screen_library"
      title={t('common.library')}
      onScreenFocused={recordings.refreshPVRQuota}
      {...{tabs, summary, controls, deleteMode}}
    >
      {list}
      {deleteMode.confirmationPopup}
    </ListScreen>
  );
}
