/*
 * Shows the profile's watch list in the catalogue layout, by tab and in a chosen order, with a
 * mode for deleting several items. It reads the list afresh while the films already known stay
 * visible: loading is reported only as long as the list is empty. The list is narrowed, sorted and
 * paged in that order. The layout's listKey is made of the tab and both parts of the order, so it
 * changes with either.
 */
import {useMemo, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {useScreenData} from '@/components/kit/data/useScreenData';
import {useWatchList} from '@/components/kit/mwHooks';
import {ModalTestID} from '@/components/kit/popups';
import type {SortOptionValue} from '@/components/kit/selectors/SortOrderSelect';
import {CatalogueLayout} from '@/components/library/CatalogueLayout';
import {getCatalogueSortComparator} from '@/components/library/getCatalogueSortComparator';
import {usePages} from '@/components/library/usePages';
import {countSelected, useDeleteSelectionMenu} from '@/components/selection/useDeleteSelectionMenu';
import {SortWatchListBy} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {WatchListSortOrderSelect} from './WatchListSortOrderSelect';
import {getWatchListTabs} from './watchListTabs';

/**
 * Used at the start and again whenever the order control reports no choice.
 */
const defaultOrder: SortOptionValue<SortWatchListBy> = {type: SortWatchListBy.title, ascending: true};

/** What the profile has put aside, by kind. */
export function WatchListScreen() {
  const {t} = useTranslation();
  const watchList = useWatchList();
  // Another device may have changed it.
  const reading = useScreenData(async () => {
    const profile = mw.customer.currentProfile;
    // Asks for the refresh past the cache, then waits for the list itself. Without a profile both
    // steps are skipped and the reading simply ends.
    await profile?.refreshWatchlist({noCache: true});
    await profile?.awaitWatchList();
  });
  const tabs = getWatchListTabs(mw.configuration.watchlistTabs);
  // Undefined if no tabs are configured, in which case the filter below lets nothing through.
  const [currentTab, setCurrentTab] = useState(tabs[0]);
  const [order, setOrder] = useState(defaultOrder);
  // The sort works in place, but on the new array made by filter, so the one from useWatchList
  // keeps its order.
  const sorted = useMemo(
    () => watchList.filter(media => currentTab?.holds(media)).sort(getCatalogueSortComparator(order)),
    [watchList, currentTab, order],
  );
  const {shown, requestNextPage} = usePages('WatchListScreen', sorted);
  const deleteMode = useDeleteSelectionMenu({
    items: sorted,
    // Returns the promise of the removal, so the delete mode can follow how it goes.
    deleteSelected: items => mw.customer.getProfile().removeFromWatchList(items),
    confirmation: selection => ({
      title: t('watchList.deleteConfirmationTitle', {count: countSelected(selection)}),
      info: t('watchList.deleteConfirmationInfo', {count: countSelected(selection)}),
    }),
  });

  return (
    <CatalogueLayout
      testID="screen_watchlist"
      title={t('common.watchList')}
      tabs={tabs.map(tab => ({
        id: tab.id,
        label: t(tab.labelKey),
        leftIcon: tab.leftIcon,
        selected: tab === currentTab,
        // Closes the selection first, since it was made among the items of the tab being left.
        onPress: () => {
          deleteMode.closeSelectionMenu();
          setCurrentTab(tab);
        },
      }))}
      controls={
        <WatchListSortOrderSelect
          currentSortOrder={order}
          onSortOrderSelected={chosen => setOrder(chosen ?? defaultOrder)}
        />
      }
      deleteMode={deleteMode}
      data={shown}
      listKey={[currentTab?.id, order.type, order.ascending].join()}
      loading={reading.isLoading && watchList.length === 0}
      onRetry={reading.error && (() => void reading.reload())}
      requestNextPage={requestNextPage}
      contentLocation={ContentLocation.Watchlist}
    >
      <ModalTestID id="modal_delete_watchlist">{deleteMode.confirmationPopup}</ModalTestID>
    </CatalogueLayout>
  );
}

export default WatchListScreen;
