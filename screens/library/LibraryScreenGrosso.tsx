/*
 * Lays out the library for big screens: tabs, quota and recordings controls around a grid, all fed
 * from the props of the parent screen. It keeps no state of its own.
 */
import {useTranslation} from 'react-i18next';
import {ListScreenGrosso} from '@/components/library/grosso/ListScreenGrosso';
import {RecordingsGrid} from '@/components/library/grosso/RecordingsGrid';
import {QuotaBar} from '@/components/library/QuotaBar';
import {getLibraryTabs, type LibraryLayoutProps} from './LibraryLayoutProps';
import {RecordingsControls} from './RecordingsControls';

export function LibraryScreenGrosso(props: LibraryLayoutProps) {
  const {t} = useTranslation();
  // The list key becomes the React key of the grid: when it changes, the old grid is thrown away
  // with its inner state.
  const {quota, refreshPVRQuota, listKey, list} = props.recordingProps;
  return (
    <ListScreenGrosso
      showOperatorLogo
      testID="screen_library"
      title={t('common.library')}
      tabs={getLibraryTabs(props, t)}
      summary={<QuotaBar {...quota} />}
      controls={<RecordingsControls {...props} />}
      deleteMode={list.deleteMode}
      onScreenFocused={refreshPVRQuota}
    >
      <RecordingsGrid key={listKey} {...list} />
      {list.deleteMode.confirmationPopup}
    </ListScreenGrosso>
  );
}
