/*
 * Turns actions into the options of a ModalSelect and runs the one chosen. A choice calls nothing
 * but that action's onPress, so an action that should close the list must see to it itself.
 */
import type {IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers/ModalSelect';
import {dimensions} from '@/foundation/ui/dimensions';

const maxRows = 8;

export interface MoreAction {
  key: string;
  text: string;
  icon?: IconType | undefined;
  /** Closes the list where it wants to. */
  onPress: () => void;
  loading?: boolean | undefined;
}

interface Props {
  actions: readonly MoreAction[];
  visible?: boolean | undefined;
  loading?: boolean | undefined;
  onClose: () => void;
}

/** A sheet with a short list of things to do. */
export function MoreActionsPopup({actions, visible = false, loading, onClose}: Props) {
  // The whole action is the option's value, which lets onChange call its onPress without a lookup
  // by key.
  const options = actions.map(action => ({
    key: action.key,
    value: action,
    label: action.text,
    loading: action.loading,
    buttonIcon: action.icon && {type: action.icon, size: dimensions.icon.xxsmall, overrideSize: true},
  }));
  return (
    <ModalSelect
      visible={visible}
      loading={loading}
      options={options}
      maxRows={maxRows}
      onChange={({onPress}) => onPress()}
      onClose={() => onClose()}
    />
  );
}
