/*
 * Shows a catalogue that can be sorted, paged and, given a removeHandler, thinned out. The data is
 * filtered and sorted first, then usePages cuts from it what the layout shows. Deleting runs from
 * the selection menu through remove, which reports the outcome in a toast and reopens the menu
 * with whatever is left. The screen does not take removed items out itself: they go when the
 * parent passes new data.
 */
import {useMemo, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import type {SortOptionValue} from '@/components/kit/selectors/SortOrderSelect';
import {CatalogueLayout} from '@/components/library/CatalogueLayout';
import {getCatalogueSortComparator} from '@/components/library/getCatalogueSortComparator';
import {usePages} from '@/components/library/usePages';
import {useDeleteSelectionMenu} from '@/components/selection/useDeleteSelectionMenu';
import {Toast} from '@/components/toast/Toast';
import {ToastPosition, type ToastConfig} from '@/components/toast/ToastConfig';
import {Log} from '@/foundation/core/log';
import {isEvent, SortCatalogueBy} from '@/foundation/domain';
import {useSafeAwait} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {TestIDContext} from '@/foundation/ui/testID';
import {RemoveCatalogueItemsError} from '@/mw/customer/RemoveCatalogueItemsError';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {CatalogueSortOrderSelect} from './CatalogueSortOrderSelect';

const TAG = 'CatalogueScreen';
/**
 * The latest viewed first; also what a cleared choice falls back to.
 */
const defaultOrder: SortOptionValue<SortCatalogueBy> = {type: SortCatalogueBy.LastViewDate, ascending: false};
const toastIDs = {Toast: 'toast_delete_catalogue'};

/**
 * Events are shown in the list but cannot be selected for deletion.
 */
const isRemovable = (media: MediaObject) => !isEvent(media);

interface Props {
  title: string;
  subtitle?: string;
  data: readonly MediaObject[];
  /**
   * Should be a stable function: one made anew at each render would have the list filtered and
   * sorted again each time.
   */
  filterHandler?: (media: MediaObject) => boolean;
  contentLocation: ContentLocation;
  /** Without it there is no delete mode. */
  removeHandler?: ((items: MediaObject[]) => Promise<void>) | undefined;
  loading?: boolean;
  /** After a failure. */
  onRetry?: (() => void) | undefined;
}

/** Sorts the media that it is given, and lets the viewer remove some. */
export function CatalogueScreen(props: Props) {
  const {
    title,
    subtitle,
    data,
    filterHandler,
    contentLocation,
    removeHandler,
    loading = false,
    onRetry,
  } = props;
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [order, setOrder] = useState(defaultOrder);
  const [toast, setToast] = useState<ToastConfig>();
  // filter makes a new array, so sort does not disturb the data of the parent. Without a
  // filterHandler every item is kept.
  const sorted = useMemo(
    () => data.filter(media => filterHandler?.(media) ?? true).sort(getCatalogueSortComparator(order)),
    [data, filterHandler, order],
  );
  const {shown, requestNextPage} = usePages(TAG, sorted);

  // Takes reopen as an argument, so the function does not depend on the delete mode that is
  // declared after it.
  const remove = async (items: MediaObject[], reopen: (items: MediaObject[]) => void) => {
    try {
      await safeAwait(removeHandler?.(items));
      setToast({icon: IconType.CheckGreen, message: t('catalogue.deleteInfo', {count: items.length})});
    } catch (error) {
      Log.error(TAG, 'deleteSelectedItems: error removing items:', error);
      // A RemoveCatalogueItemsError tells which items remain; any other error counts them all as
      // remaining. If five were chosen and the error names two, the toast counts two and the menu
      // reopens with those two.
      const left = error instanceof RemoveCatalogueItemsError ? error.notRemovedItems : items;
      const message = t('catalogue.errors.itemNotRemoved', {count: left.length});
      setToast({icon: IconType.WarningCircle, message});
      reopen(left);
    }
  };
  // Takes its items from the whole sorted list, not just from the pages shown so far.
  const deleteMode = useDeleteSelectionMenu<MediaObject>({
    items: sorted.filter(isRemovable),
    // deleteMode is read when the deletion runs, by which time it has been assigned.
    deleteSelected: (items): void => void remove(items, deleteMode.openWith),
  });

  // Without a removeHandler the layout gets no delete mode. The list key joins the type and the
  // direction of the order, so reversing the direction alone also gives a new key.
  return (
    <CatalogueLayout
      testID="screen_catalogue"
      title={title}
      headline={subtitle}
      controls={
        <CatalogueSortOrderSelect
          currentSortOrder={order}
          onSortOrderSelected={chosen => setOrder(chosen ?? defaultOrder)}
        />
      }
      deleteMode={removeHandler && deleteMode}
      data={shown}
      listKey={[order.type, order.ascending].join()}
      {...{loading, onRetry, requestNextPage, contentLocation, isRemovable}}
    >
      <TestIDContext value={toastIDs}>
        <Toast
          toastConfig={toast}
          position={isMobile ? ToastPosition.Top : undefined}
          onClose={() => setToast(undefined)}
        />
      </TestIDContext>
    </CatalogueLayout>
  );
}
