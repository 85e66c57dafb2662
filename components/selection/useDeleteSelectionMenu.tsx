/*
 * Runs the delete mode of a list: opening the menu, selecting items, asking for confirmation and
 * deleting. A press on Delete resolves the selection to items and either asks first or goes
 * straight to `finish`, which closes the menu before it deletes. If that fails, the error is shown
 * and the menu opens again with the same items. The hook returns ready elements along with the
 * state and functions that a list needs.
 */
import {useState, type ComponentProps} from 'react';
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {
  DeleteConfirmationPopup,
  DeleteSelectionMenu,
  DeleteSelectionMenuActionKey,
  hasAll,
  hasNone,
  Selection,
} from '@/components/kit/selection';
import type {Identified} from '@/components/kit/selection/Selection';
import {toError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useFunction, useSafeAwait, useSynchronizedState} from '@/foundation/hooks';

const {OpenMenu, Cancel, SelectAll, Delete} = DeleteSelectionMenuActionKey;

interface Options<Item extends Identified> {
  /** All that can be selected, also what is not drawn yet. */
  items: readonly Item[];
  /**
   * False means that `items` is the whole list; it helps decide whether none or all count as
   * selected.
   */
  hasMoreItems?: boolean;
  /** Where it fails the viewer is told, and may try again with the same items. */
  deleteSelected: (items: Item[]) => Promise<unknown> | void;
  /** Without texts nothing is asked. */
  confirmation?: (selection: Selection<Item>) => ComponentProps<typeof DeleteConfirmationPopup<Item>>['text'];
  /** Where the selection may stand for more than `items`. */
  getSelectedData?: (selection: Selection<Item>) => Promise<readonly Item[]>;
  style?: StyleProp<ViewStyle>;
}

/**
 * In "all" mode the result is drawn from the given `items`, so anything not loaded yet is missing
 * from it.
 */
export const getSelectedItems = <Item extends Identified>(
  selection: Selection<Item>,
  items: readonly Item[],
) => (selection.areAllSelected() ? selection.filterDeselectedItems(items) : selection.getSelectedItems());

/** For a text's plural: "all" has no bounds, and reads like several. */
export const countSelected = <Item extends Identified>(selection: Selection<Item>): number =>
  selection.areAllSelected() ? 2 : selection.getSelectedSize();

/** The delete mode of a list: its menu, its selection and the question before deleting. */
export function useDeleteSelectionMenu<Item extends Identified>(options: Options<Item>) {
  const {items, hasMoreItems = false, deleteSelected, confirmation, getSelectedData, style} = options;
  // `isMenuOpen` reads the current value, which the state captured by a render may lag behind.
  const [{state: selectionMenuActive, getStateSync: isMenuOpen}, setActive] = useSynchronizedState(false);
  const [selection, setSelection] = useState(() => new Selection<Item>());
  /** What the viewer is asked about: nothing that comes meanwhile is deleted with it. */
  const [asked, setAsked] = useState<readonly Item[]>();
  // A count and not a flag, because a second deletion can start during the first: from 2 it falls
  // to 1, and `isDeleting` stays true.
  const [runningDeletions, setRunningDeletions] = useState(0);
  const {t} = useTranslation();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const safeAwait = useSafeAwait();

  const clearDeletion = useFunction(() => setSelection(new Selection()));
  const closeSelectionMenu = useFunction(() => {
    setActive(false);
    setAsked(undefined);
    clearDeletion();
  });
  // Builds a selection of single items, never one in "all" mode.
  const openWith = useFunction((chosen: readonly Item[]) => {
    setActive(true);
    setSelection(chosen.reduce((all, item) => all.select(item, true), new Selection<Item>()));
  });
  // React compares state by reference, so a changed copy is needed for a new render. The updater
  // form keeps both of two quick selections.
  const onSelectItem = useFunction((item: Item, selected: boolean) =>
    setSelection(last => last.clone().select(item, selected)),
  );
  // Starts from a fresh selection, which drops any single choices made before.
  const toggleAll = (wasSelected: boolean) => {
    if (items.length > 0) setSelection(new Selection<Item>().selectAll(!wasSelected));
    else Log.debug('useDeleteSelectionMenu', 'There is no data - ignoring request to select all of them');
  };
  // The question is closed first, so it does not come back when the error popup is closed.
  const tell = (failure: unknown) => {
    setAsked(undefined);
    showError({mwError: toError(failure), message: t('common.unexpectedError')});
  };
  const findSelected =
    getSelectedData &&
    ((chosen: Selection<Item>) =>
      getSelectedData(chosen).catch((failure: unknown) => {
        tell(failure);
        // Thrown again so that the popup's own call fails too and does not go on with missing
        // data.
        throw failure;
      }));
  const finish = async (resolved: readonly Item[]) => {
    // The second of two quick presses.
    if (!isMenuOpen()) return;
    // Closing before the deletion starts makes `isMenuOpen` false for a repeated press and frees
    // the list meanwhile.
    closeSelectionMenu();
    // An empty result still closes the menu, but nothing is deleted.
    if (resolved.length === 0) return;
    setRunningDeletions(count => count + 1);
    try {
      // The callback gets its own copy, so `resolved` is intact for another try. A callback
      // without a promise works too, and its direct throw also lands in the catch.
      await safeAwait(Promise.resolve(deleteSelected([...resolved])));
    } catch (failure) {
      Log.error('useDeleteSelectionMenu', 'Failed to delete the selected items', failure);
      tell(failure);
      openWith(resolved);
    }
    // Reached after success and failure alike, since the catch does not throw again.
    setRunningDeletions(count => count - 1);
  };

  // With nothing selected, Delete is disabled and "select all" is not marked, even where an empty
  // list might count as fully selected.
  const isNone = hasNone(selection, items, hasMoreItems);
  const selectionMenu = (
    <DeleteSelectionMenu
      style={style}
      actions={selectionMenuActive ? [SelectAll, Delete, Cancel] : [OpenMenu]}
      disabledActions={isNone ? [Delete] : []}
      selectedActions={!isNone && hasAll(selection, items, hasMoreItems) ? [SelectAll] : []}
      onOpenMenuPress={() => setActive(true)}
      onCancelPress={closeSelectionMenu}
      onSelectAllPress={toggleAll}
      onDeletePress={() => {
        // Resolved at the press, so items that load while the question is open are not added.
        const chosen = getSelectedItems(selection, items);
        if (confirmation) setAsked(chosen);
        else void finish(chosen);
      }}
    />
  );
  // Confirming deletes the items that the popup hands over, or the asked ones if it gives none.
  // Cancelling closes just the question and keeps the selection.
  const question = confirmation && asked && (
    <DeleteConfirmationPopup
      visible
      selection={selection}
      getSelectedData={findSelected}
      text={confirmation(selection)}
      onConfirmation={(_, resolved = asked) => void finish(resolved)}
      onCancel={() => setAsked(undefined)}
    />
  );
  return {
    selectionMenu,
    /** Or what has become of it. */
    confirmationPopup: error ? <ErrorPopup error={error} onClose={onCloseErrorPopup} /> : question,
    selectionMenuActive,
    /** What was confirmed is still being deleted. */
    isDeleting: runningDeletions > 0,
    selection,
    onSelectItem,
    clearDeletion,
    closeSelectionMenu,
    openWith,
  };
}

/**
 * Derived from the hook, so it follows any change to what the hook returns.
 */
export type DeleteMode<Item extends Identified> = ReturnType<typeof useDeleteSelectionMenu<Item>>;
