/*
 * Draws a row of buttons for the actions it is given and decides for each which look it has and
 * whether a press counts. It keeps no state: the owner passes the selected and disabled keys and
 * hears of presses through `onPress`. An action can bring its own component, which receives the
 * look and press handler already worked out.
 */
import {Fragment, type ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ButtonSize, ZelvoButton, type ZelvoButtonProps} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {dimensions} from '@/foundation/ui/dimensions';

const TAG = 'SelectionMenu';

const styles = createStyles({
  menu: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    height: dimensions.screen.header.height,
  },
  following: {marginStart: dimensions.margins.small},
});

export type ActionLook = Pick<ZelvoButtonProps, 'text' | 'icon' | 'theme'>;

export interface SelectionMenuAction<Key extends string = string> extends ActionLook {
  /**
   * Must be unique within the menu, as it is also the React key.
   */
  key: Key;
  /** In place of the usual look. */
  selectedProps?: ActionLook | undefined;
  /** Without it a disabled action looks as ever, but does nothing. */
  disabledProps?: ActionLook | undefined;
  /**
   * Called with the state at the time of the press, and not at all while the action is disabled.
   */
  onPress?: ((selected: boolean) => void) | undefined;
  renderCustomComponent?: ((key: Key, look: ActionLook, press: () => void) => ReactNode) | undefined;
}

interface Props<Key extends string> {
  actions: readonly SelectionMenuAction<Key>[];
  selectedActions?: readonly Key[] | undefined;
  disabledActions?: readonly Key[] | undefined;
  style?: StyleProp<ViewStyle>;
}

/** What can be done with a list whose items are being selected. */
export const SelectionMenu = <Key extends string>({
  actions,
  selectedActions = [],
  disabledActions = [],
  style,
}: Props<Key>) => (
  <View testID="selection_menu" style={[styles.menu, style]}>
    {actions.map((action, index) => {
      const {key, text, icon, theme, selectedProps, disabledProps, renderCustomComponent} = action;
      const isSelected = selectedActions.includes(key);
      const isDisabled = disabledActions.includes(key);
      // Disabled goes before selected, and selected before usual. A look replaces the usual one as
      // a whole: `selectedProps` with only a text leaves out icon and theme.
      const look = (isDisabled && disabledProps) || (isSelected && selectedProps) || {text, icon, theme};
      // The button is not told that it is disabled; the press is stopped here, for custom
      // components too.
      const press = (): void => {
        if (isDisabled) Log.debug(TAG, `Action with key ${key} is disabled - ignoring request to toggle it`);
        else action.onPress?.(isSelected);
      };
      // The fragment carries the key, since the rendered node may have none.
      if (renderCustomComponent)
        return <Fragment key={key}>{renderCustomComponent(key, look, press)}</Fragment>;
      return (
        <ZelvoButton
          {...look}
          key={key}
          size={ButtonSize.S}
          style={index > 0 && styles.following}
          onPress={press}
        />
      );
    })}
  </View>
);
SelectionMenu.displayName = 'SelectionMenu';
