import {useState, type ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Interactive, type InteractiveProps} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isDark} from '@/foundation/ui/colors';
import {StringUtils} from '@/foundation/utils';

/** Of the pictures in such buttons, and of menus that line up with them. */
export const menuIconSize = 35;

const stylesUpdater = new StylesUpdater(({mainMenu: {button}}) =>
  createStyles({
    button: {...defaultStyles.noOutline, alignItems: 'center', justifyContent: 'center'},
    centered: {position: 'absolute', alignItems: 'center', justifyContent: 'center', pointerEvents: 'none'},
    overlay: {width: menuIconSize, height: menuIconSize},
    disc: {backgroundColor: button.background.focused},
    ring: {borderColor: button.selectionIndicator},
    focusedRing: isDark(button.selectionIndicator) ? {borderColor: button.text.active} : {},
  }),
);

interface Props extends Pick<InteractiveProps, 'onPress' | 'focusPriority' | 'disabled' | 'debugName'> {
  iconComponent: ReactNode;
  renderImageOverlay?: (() => ReactNode) | undefined;
  /** Diameter of the icon's area. */
  buttonSize: number;
  /** Width of the ring around it. */
  menuIconSelectionBorderSize: number;
  selected?: boolean | undefined;
  /** What the button does, for those who cannot see it. */
  description?: string | undefined;
  buttonStyle?: StyleProp<ViewStyle>;
  testID?: string | undefined;
}

/** A round button: a disc under the icon shows the focus, a ring around it the selection as well. */
export function IconButton({
  iconComponent,
  renderImageOverlay,
  buttonSize,
  menuIconSelectionBorderSize,
  selected = false,
  description,
  buttonStyle,
  testID,
  ...interactiveProps
}: Props) {
  const styles = useStyles(stylesUpdater);
  const [focused, setFocused] = useState(false);
  const diameter = buttonSize + menuIconSelectionBorderSize;
  const circle = {width: diameter, height: diameter, borderRadius: Math.floor(diameter / 2)};
  return (
    <Interactive
      {...interactiveProps}
      activeOpacity={1}
      accessibilityLabel={description}
      onFocusStateChanged={setFocused}
      style={[styles.button, {width: diameter, height: diameter}, buttonStyle]}
      testID={`button_${StringUtils.humanCaseToSnakeCase(testID || description || 'icon')}`}
    >
      {focused && <View style={[styles.centered, circle, styles.disc]} />}
      {iconComponent}
      {renderImageOverlay && <View style={[styles.centered, styles.overlay]}>{renderImageOverlay()}</View>}
      {(selected || focused) && (
        <View
          style={[
            styles.centered,
            circle,
            styles.ring,
            focused && styles.focusedRing,
            {borderWidth: menuIconSelectionBorderSize},
          ]}
        />
      )}
    </Interactive>
  );
}
IconButton.displayName = 'IconButton';
