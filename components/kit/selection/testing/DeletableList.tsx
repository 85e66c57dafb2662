/*
 * Ties the selection menu, the rows and the confirmation popup to one set of state: whether the
 * menu is open, whether the popup is asking, and what is selected. A press on a row or on "select
 * all" replaces the selection with a changed clone, so React sees a new object and redraws. Delete
 * only opens the popup; the owner is told after the confirmation. Cancelling the popup keeps the
 * menu open and the selection as it was.
 */
import {useState} from 'react';
import {Interactive} from '@/components/kit/focus';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {
  DeleteConfirmationPopup,
  DeleteSelectionMenu,
  DeleteSelectionMenuActionKey,
  hasAll,
  hasNone,
  Selection,
} from '..';

const {OpenMenu, SelectAll, Delete, Cancel} = DeleteSelectionMenuActionKey;

export interface Item {
  id: string;
}

interface Props {
  items: readonly Item[];
  getSelectedData?: ((selection: Selection<Item>) => Promise<readonly Item[]>) | undefined;
  onDelete: (selection: Selection<Item>, items: readonly Item[] | undefined) => void;
}

/** A list with a delete mode, as screens have it. */
export const DeletableList = ({items, getSelectedData, onDelete}: Props) => {
  const [isOpen, setOpen] = useState(false);
  const [isAsking, setAsking] = useState(false);
  const [selection, setSelection] = useState(() => new Selection<Item>());
  const close = () => {
    setOpen(false);
    setAsking(false);
    setSelection(new Selection());
  };
  return (
    <DialogPage>
      <DeleteSelectionMenu
        actions={isOpen ? [SelectAll, Delete, Cancel] : [OpenMenu]}
        selectedActions={hasAll(selection, items) ? [SelectAll] : []}
        disabledActions={hasNone(selection, items) ? [Delete] : []}
        onOpenMenuPress={() => setOpen(true)}
        onSelectAllPress={selected => setSelection(selection.clone().selectAll(!selected))}
        onDeletePress={() => setAsking(true)}
        onCancelPress={close}
      />
      {items.map(item => (
        <Interactive
          key={item.id}
          testID={item.id}
          style={{width: 300, height: 40}}
          onPress={() => setSelection(selection.clone().select(item, !selection.isSelected(item)))}
        />
      ))}
      <DeleteConfirmationPopup
        visible={isAsking}
        selection={selection}
        getSelectedData={getSelectedData}
        text={chosen => ({title: 'Delete?', info: `${chosen.length} items`})}
        onConfirmation={(confirmed, chosen) => {
          // The reset puts a new Selection into the state instead of emptying the old one, so the
          // confirmed selection still holds its items when the owner receives it.
          close();
          onDelete(confirmed, chosen);
        }}
        onCancel={() => setAsking(false)}
      />
    </DialogPage>
  );
};
