/*
 * Supplies the downloads section with its delete mode, filter control and list. The loaded
 * downloads pass through the filter first, and both the list and the delete mode get the result,
 * so selecting all reaches only what is shown. Deleting, cancelling and restarting end in a
 * reload, which brings the new state back down the same path.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {FilterSelect} from '@/components/kit/selectors/FilterSelect';
import {getSelectedItems, useDeleteSelectionMenu} from '@/components/selection/useDeleteSelectionMenu';
import {Log} from '@/foundation/core/log';
import {DownloadsFilter} from '@/foundation/domain';
import {useIsScreenFocused, useLazyEffect} from '@/foundation/hooks';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {mw} from '@/mw/mw';
import {createDownloadFilterOptions, filterDownloads} from './downloadFilters';
import {DownloadList} from './DownloadList';

const TAG = 'LibraryScreen';
/**
 * One shared array, so that renders before the data arrives do not each get a new empty list.
 */
const nothing: readonly DownloadObject[] = [];

/** The titles on this device; loaded afresh each time the section comes into view. */
export function useDownloadsSection(isChosen: boolean) {
  // Needs both: the tab chosen and the screen not blurred. Loading depends on the tab alone.
  const isShown = !useIsScreenFocused().isScreenBlurred && isChosen;
  const {t} = useTranslation();
  const {data: loaded = nothing, reload} = useScreenData(() => mw.downloadManager.getDownloads(), undefined, {
    enabled: isChosen,
  });
  const [filter, setFilter] = useState(DownloadsFilter.All);
  const downloads = loaded.filter(download => filterDownloads(filter, download));

  const remove = async (ids: string[]) => {
    // A failed removal is logged and the reload still follows, so the list shows what is left on
    // the device.
    await mw.downloadManager
      .removeDownloads(ids)
      .catch((error: unknown) =>
        Log.error(TAG, `deleteSelectedData: failed to remove downloads: ${ids.join()} reason: `, error),
      );
    await reload();
  };
  const deleteMode = useDeleteSelectionMenu<DownloadObject>({
    items: downloads,
    confirmation: selection => {
      // Counted among the filtered downloads, so the popup names the number the viewer can see.
      const count = getSelectedItems(selection, downloads).length;
      return {
        title: t('download.deletePopup.title', {count}),
        info: t('download.deletePopup.subtitle', {count}),
      };
    },
    deleteSelected: items => void remove(items.map(({id}) => id)),
  });
  const changeFilter = (chosen: DownloadsFilter) => {
    // The selection was made among the downloads of the old filter, so it is dropped before others
    // appear.
    deleteMode.clearDeletion();
    setFilter(chosen);
  };
  useLazyEffect(() => {
    // Coming back to the section starts with all downloads again; going through changeFilter also
    // clears an old selection.
    if (isShown) changeFilter(DownloadsFilter.All);
  }, [isShown]);

  return {
    deleteMode,
    controls: (
      <FilterSelect
        label={t('filter.show')}
        filterOptions={createDownloadFilterOptions(t)}
        currentFilter={filter}
        onFilterSelected={changeFilter}
      />
    ),
    list: <DownloadList data={downloads} deleteMode={deleteMode} onChanged={() => void reload()} />,
  };
}
