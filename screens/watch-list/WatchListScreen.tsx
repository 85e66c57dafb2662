/*
 * Shows the profile's watch list as tiles under tabs, with a choice of order and a mode for
 * deleting several items. The list is narrowed to the current tab, sorted, and then handed to
 * usePages, which decides how much of it is drawn. The delete mode gets the whole sorted list, so
 * its items are not limited to the pages shown so far.
 */
import {useMemo, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useWatchList} from '@/components/kit/mwHooks';
import {ModalTestID} from '@/components/kit/popups';
import {SortOrderSelect, type SortOptionValue} from '@/components/kit/selectors/SortOrderSelect';
import {CatalogueTile} from '@/components/library/CatalogueTile';
import {createSortOptions} from '@/components/library/createSortOptions';
import {getCatalogueSortComparator} from '@/components/library/getCatalogueSortComparator';
import {ListScreen} from '@/components/library/ListScreen';
import {TileList} from '@/components/library/TileList';
import {usePages} from '@/components/library/usePages';
import {countSelected, useDeleteSelectionMenu} from '@/components/selection/useDeleteSelectionMenu';
import {SortWatchListBy} from '@/foundation/domain';
import {removeFromWatchList} from '@/foundation/media';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {getWatchListTabs} from './watchListTabs';

/**
 * Stands outside the component, so it stays the same object between renders. It also steps in when
 * the order control reports no choice.
 */
const defaultOrder: SortOptionValue<SortWatchListBy> = {type: SortWatchListBy.title, ascending: true};

/** What the profile has put aside, by kind. */
export default function WatchListScreen() {
  const {t} = useTranslation();
  const watchList = useWatchList();
  const tabs = getWatchListTabs(mw.configuration.watchlistTabs);
  // Undefined when the configuration yields no tabs; the filter below then holds nothing and the
  // list is empty. The selected mark compares tab objects by identity, so it depends on
  // getWatchListTabs giving the same ones on each render.
  const [currentTab, setCurrentTab] = useState(tabs[0]);
  const [order, setOrder] = useState(defaultOrder);
  // filter makes a new array, so sorting in place leaves the array from useWatchList as it was.
  const sorted = useMemo(
    () => watchList.filter(media => currentTab?.holds(media)).sort(getCatalogueSortComparator(order)),
    [watchList, currentTab, order],
  );
  const {shown, requestNextPage} = usePages(sorted);
  const deleteMode = useDeleteSelectionMenu({
    items: sorted,
    // The promise is dropped, so the delete mode does not learn when the removal ends.
    deleteSelected: items => void removeFromWatchList(items),
    confirmation: selection => ({
      title: t('watchList.deleteConfirmationTitle', {count: countSelected(selection)}),
      info: t('watchList.deleteConfirmationInfo', {count: countSelected(selection)}),
    }),
  });

  return (
    <ListScreen
      testID="screen_watchlist"
      title={t('common.watchList')}
      tabs={tabs.map(tab => ({
        id: tab.id,
        label: t(tab.labelKey),
        leftIcon: tab.leftIcon,
        selected: tab === currentTab,
        // The selection was made among the old tab's items, so it is closed before the tab
        // changes.
        onPress: () => {
          deleteMode.closeSelectionMenu();
          setCurrentTab(tab);
        },
      }))}
      controls={
        <SortOrderSelect
          columnCount={2}
          options={createSortOptions([
            [SortWatchListBy.title, t('sorting.name')],
            [SortWatchListBy.productionYear, t('sorting.year')],
          ])}
          currentSortOrder={order}
          onSortOrderSelected={chosen => setOrder(chosen ?? defaultOrder)}
        />
      }
      deleteMode={deleteMode}
    >
      <TileList
        key={currentTab?.id}
        items={shown}
        isLoading={false}
        onEndReached={requestNextPage}
        renderTile={media => (
          <CatalogueTile
            media={media}
            contentLocation={ContentLocation.Watchlist}
            selectable={deleteMode.selectionMenuActive}
            selected={deleteMode.selection.isSelected(media)}
            onSelect={deleteMode.onSelectItem}
          />
        )}
      />
      <ModalTestID id="modal_delete_watchlist">{deleteMode.confirmationPopup}</ModalTestID>
    </ListScreen>
  );
}
