/*
 * Draws the folder of one series or season. The opened recording supplies the title and the tiles
 * through useFolder, while the management buttons act on topLevel. The chosen filter narrows the
 * children to one list, which the tiles and the delete selection share, so the two work on the
 * same recordings. Reading, deleting and managing are joined into one busy state that holds back
 * the buttons and the empty message.
 */
import {useMemo, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {countSelected, useDeleteSelectionMenu} from '@/components/selection/useDeleteSelectionMenu';
import {filterRecordings, RecordingsFilter, SeriesType, type RecordingStatus} from '@/foundation/domain';
import {useFunction, useNavigation} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {openRecording} from '../openRecording';
import {RecordingsFilterSelect} from '../RecordingsFilterSelect';
import {RecordingsFolderContent} from './RecordingsFolderContent';
import {RecordingsManagementButtons} from './RecordingsManagementButtons';
import {useFolder} from './useFolder';
import {useSeriesRecording} from './useSeriesRecording';

/**
 * A phone puts the season on a second line, as in "Kite\nSeason 2"; elsewhere the title stays on
 * one line, as in "Kite - Season 2".
 */
const beforeSeason = isPhone ? '\n' : ' - ';

const stylesUpdater = new StylesUpdater(({libraryScreen}) =>
  createStyles({empty: {color: libraryScreen.title, textAlign: 'center', marginVertical: 'auto'}}),
);

interface Props {
  opened: RecordingObject;
  /** The whole series, which a season's folder manages too. */
  topLevel: RecordingObject;
  status: RecordingStatus | undefined;
  onLeave: () => void;
}

export function Folder({opened, topLevel, status, onLeave}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const {seriesRecording, children, isLoading, retry, deleteChildren} = useFolder(opened, status);
  // Takes the id of the whole series, so a cancel pressed in a season's folder cancels the series
  // and not just that season.
  const management = useSeriesRecording(topLevel.id);
  const [filter, setFilter] = useState(RecordingsFilter.all);
  const recordings = useMemo(
    () => children.filter(child => filterRecordings(filter, child)),
    [children, filter],
  );

  const deleteMode = useDeleteSelectionMenu<RecordingObject>({
    items: recordings,
    confirmation: selection => ({
      title: t('recordings.deleteConfirmationTitle', {count: countSelected(selection)}),
      info: t('recordings.deleteConfirmationInfo', {count: countSelected(selection)}),
    }),
    // A failed deletion rejects before the filter is touched. After a successful one the filter
    // returns to all, since the old one might match nothing that is left.
    deleteSelected: async items => {
      await deleteChildren(items);
      setFilter(RecordingsFilter.all);
    },
  });
  const changeFilter = (chosen: RecordingsFilter) => {
    // The selection was made among the tiles of the old filter, so it is dropped before other
    // tiles take their place.
    deleteMode.clearDeletion();
    setFilter(chosen);
  };
  const onTilePress = useFunction((recording: RecordingObject) =>
    openRecording(navigation, recording, {status, topLevel}),
  );

  const {name, series} = seriesRecording;
  const isSeason = series?.seriesType === SeriesType.Season;
  // False outside a season. A missing number or 0 also leaves the title with the name alone.
  const seasonNumber = isSeason && series.seasonNumber;
  // Counts the children and not the filtered recordings: a filter that matches nothing must not
  // hide the filter control. A failed read sets retry and so does not pass for an empty folder.
  const isEmpty = children.length === 0 && !isLoading && !retry;
  const isBusy = isLoading || deleteMode.isDeleting || management.loading;

  return (
    <RecordingsFolderContent
      testID="screen_recordings_folder"
      title={seasonNumber ? name + beforeSeason + t('common.seasonNumberFull', {seasonNumber}) : name}
      controls={isSeason && !isEmpty && <RecordingsFilterSelect filter={filter} onChange={changeFilter} />}
      actions={
        !deleteMode.selectionMenuActive && (
          <RecordingsManagementButtons
            actions={management.recordingsManagementActions}
            loading={isBusy || management.isOutdated}
            isFolderEmpty={isEmpty}
          />
        )
      }
      deleteMode={isSeason && !isEmpty ? deleteMode : undefined}
      onLeave={onLeave}
      list={{recordings, deleteMode, onTilePress, isInsideFolder: true, isLoading: isBusy, onRetry: retry}}
      emptyMessage={
        isEmpty &&
        !isBusy && (
          <ZelvoText upperCase={isBigScreen} textType={TextType.Body1} style={styles.empty}>
            {t('recordings.emptyFolderMessage')}
          </ZelvoText>
        )
      }
    >
      {deleteMode.confirmationPopup}
      {management.renderRecordingPopups()}
    </RecordingsFolderContent>
  );
}
