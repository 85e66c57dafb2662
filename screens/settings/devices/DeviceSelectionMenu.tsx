/*
 * Turns the state of the device list into the header menu: outside selection mode it offers just
 * the entry that starts it, inside it Select All, Delete and Cancel. Delete stays disabled until
 * `list.canRemove` holds, and its press goes to the caller's `onDelete` instead of removing by
 * itself.
 */
import {DeleteSelectionMenu, DeleteSelectionMenuActionKey} from '@/components/kit/selection';
import type {RegisteredDevices} from './useRegisteredDevices';

const {Cancel, Delete, OpenMenu, SelectAll} = DeleteSelectionMenuActionKey;

/** In the header of phones and tablets. */
export const DeviceSelectionMenu = ({list, onDelete}: {list: RegisteredDevices; onDelete: () => void}) => (
  <DeleteSelectionMenu
    actions={list.isSelecting ? [SelectAll, Delete, Cancel] : [OpenMenu]}
    selectedActions={list.areAllChosen ? [SelectAll] : []}
    disabledActions={list.canRemove ? [] : [Delete]}
    onOpenMenuPress={list.startSelecting}
    onSelectAllPress={list.toggleAll}
    onDeletePress={onDelete}
    onCancelPress={list.stopSelecting}
  />
);
