/*
 * Asks for confirmation before a deletion, after looking up the selected items if a way to do so
 * is given. Opening starts the look-up and an indicator covers the screen until it answers; then
 * the dialog appears, and confirming hands over the selection with the items. The owner controls
 * `visible`, so both cancelling and a failed look-up only call `onCancel` and rely on it to close.
 */
import {useEffect, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Popup, popupReversedActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import {FullscreenActivityIndicator} from './FullscreenActivityIndicator';
import type {Identified, Selection} from './Selection';

const TAG = 'DeleteConfirmationPopup';
const styles = createStyles({space: {height: dimensions.margins.medium}});

interface Texts {
  title: string;
  info: string;
}
const noTexts: Texts = {title: '', info: ''};

interface Props<Item extends Identified> {
  visible: boolean;
  selection: Selection<Item>;
  /** The items that the selection stands for. */
  getSelectedData?: ((selection: Selection<Item>) => Promise<readonly Item[]>) | undefined;
  /**
   * A function is called only once the items are there; without a look-up the title and info stay
   * empty.
   */
  text: Texts | ((items: readonly Item[]) => Texts);
  /**
   * `items` is undefined when no `getSelectedData` was given.
   */
  onConfirmation: (selection: Selection<Item>, items: readonly Item[] | undefined) => void;
  onCancel: () => void;
}

/** Asks before the selected items are deleted. */
export const DeleteConfirmationPopup = <Item extends Identified>({
  visible,
  selection,
  getSelectedData,
  text,
  onConfirmation,
  onCancel,
}: Props<Item>) => {
  const {t} = useTranslation();
  const [items, setItems] = useState<readonly Item[] | undefined>(undefined);

  // `isWanted` is asked after the wait, because the dialog may have been closed meanwhile; a late
  // answer or failure then changes nothing, though a failure is still logged.
  const load = useFunction(async (isWanted: () => boolean) => {
    try {
      const answer = await getSelectedData?.(selection);
      if (isWanted()) setItems(answer);
    } catch (failure) {
      Log.error(TAG, 'Failed to get the selected items', failure);
      // Nobody can tell what would be deleted.
      if (isWanted()) onCancel();
    }
  });
  useEffect(() => {
    if (!visible) return undefined;
    let isWanted = true;
    void load(() => isWanted);
    // Runs on closing and on unmounting. Dropping the items makes the next opening wait for its
    // own answer instead of showing the former one.
    return () => {
      isWanted = false;
      setItems(undefined);
    };
  }, [visible, load]);

  if (visible && getSelectedData && !items) return <FullscreenActivityIndicator visible />;
  const {title, info} = typeof text === 'function' ? (items ? text(items) : noTexts) : text;
  const translate = (key: string) => t(key, {postProcess: PostProcessors.ToUpperCase});
  return (
    <Popup
      visible={visible}
      title={title}
      subtitle={info}
      actions={popupReversedActions}
      positiveLabel={translate('common.delete')}
      negativeLabel={translate('common.cancel')}
      onPositive={() => onConfirmation(selection, items)}
      onNegative={onCancel}
      onModalClose={onCancel}
    >
      <View style={styles.space} />
    </Popup>
  );
};
DeleteConfirmationPopup.displayName = 'DeleteConfirmationPopup';
