/*
 * Builds the menu of a list in delete mode: the caller names the actions and their order, and each
 * name is matched here with a look and a handler. The result goes to `SelectionMenu`, which
 * settles selected and disabled states. Big screens get text buttons drawn by a component of their
 * own; elsewhere opening and cancelling are icons and the usual button is used.
 */
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {ZelvoButtonTheme} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {SelectionMenu, type ActionLook, type SelectionMenuAction} from './SelectionMenu';
import {SelectionMenuBigScreenButton} from './SelectionMenuBigScreenButton';

export enum DeleteSelectionMenuActionKey {
  OpenMenu = 'OpenMenu',
  Cancel = 'Cancel',
  SelectAll = 'SelectAll',
  Delete = 'Delete',
}
const {OpenMenu, Cancel, SelectAll, Delete} = DeleteSelectionMenuActionKey;

const styles = createStyles({bigScreen: {height: 'auto'}});

/**
 * Receives whether the action was selected when it was pressed, not the state that should follow.
 */
type OnPress = ((selected: boolean) => void) | undefined;

interface Props {
  actions: readonly DeleteSelectionMenuActionKey[];
  selectedActions?: readonly DeleteSelectionMenuActionKey[] | undefined;
  disabledActions?: readonly DeleteSelectionMenuActionKey[] | undefined;
  style?: StyleProp<ViewStyle>;
  onOpenMenuPress?: OnPress;
  onCancelPress?: OnPress;
  onSelectAllPress?: OnPress;
  onDeletePress?: OnPress;
}

/**
 * Only the text of the look is used here, so a theme set below has no effect on a big screen.
 */
const renderBigScreenButton = (key: string, {text}: ActionLook, press: () => void) => (
  <SelectionMenuBigScreenButton text={text} onPress={press} />
);

/** The actions of a list from which several items can be deleted together. */
export const DeleteSelectionMenu = ({
  actions,
  selectedActions,
  disabledActions,
  style,
  onOpenMenuPress,
  onCancelPress,
  onSelectAllPress,
  onDeletePress,
}: Props) => {
  const {t} = useTranslation();
  const iconAction = (type: IconType, label: string): ActionLook =>
    isBigScreen ? {text: t(label)} : {icon: {type, filled: true}, theme: ZelvoButtonTheme.Icon};

  // The record type demands an entry for each key of the enum, so a new key without one does not
  // compile. While select all is selected, its label turns into deselect all.
  const all: Record<DeleteSelectionMenuActionKey, Omit<SelectionMenuAction, 'key'>> = {
    [OpenMenu]: {...iconAction(IconType.CircledTrash, 'common.delete'), onPress: onOpenMenuPress},
    [Cancel]: {...iconAction(IconType.CircledClose, 'common.cancel'), onPress: onCancelPress},
    [SelectAll]: {
      text: t('common.selectAll'),
      theme: ZelvoButtonTheme.Quinary,
      selectedProps: {text: t('common.deselectAll')},
      onPress: onSelectAllPress,
    },
    [Delete]: {text: t('common.delete'), theme: ZelvoButtonTheme.Destructive, onPress: onDeletePress},
  };
  const shown = actions.map(key => {
    // Types do not hold at run time: a key such as `Archive` from an untyped caller throws here,
    // rather than giving a button without look or handler.
    if (!(key in all)) throw new TypeError(`Unsupported action ${key}`);
    return {...all[key], key, renderCustomComponent: isBigScreen ? renderBigScreenButton : undefined};
  });
  return (
    <SelectionMenu
      {...{selectedActions, disabledActions}}
      actions={shown}
      style={[isBigScreen && styles.bigScreen, style]}
    />
  );
};
DeleteSelectionMenu.displayName = 'DeleteSelectionMenu';
