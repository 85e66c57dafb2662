/*
 * Draws one round arrow button whose colours follow the focus. Interactive reports each focus
 * change into local state, and that state picks the key under which the colours are looked up in
 * the big-screen part of the theme.
 */
import {useState} from 'react';
import {FocusParent, Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {arrowSelector, ArrowButtonTheme, ArrowButtonType} from './arrowSelector';

const {arrowSize, height, width} = arrowSelector;
/**
 * Padding on one side moves a centred arrow by half of its amount: an arrow size of 20 would give
 * an inset of 4 and a shift of 2.
 */
const inset = arrowSize / 5;

const styles = createStyles({
  button: {
    ...defaultStyles.noOutline,
    width,
    height,
    borderRadius: height / 2,
    borderWidth: dimensions.buttons.selectedBorderWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // An arrow looks centred when it is moved towards its tip.
  [ArrowButtonType.Left]: {paddingEnd: inset},
  [ArrowButtonType.Right]: {paddingStart: inset},
  disabled: {opacity: dimensions.opacity.low},
});

const colorsUpdater = new StylesUpdater(({arrowSelector: {bigScreen}}) => bigScreen);

interface Props {
  type: ArrowButtonType;
  theme?: ArrowButtonTheme | undefined;
  disabled?: boolean | undefined;
  onPress?: (() => void) | undefined;
}

/** A round button with an arrow. */
export function ArrowButtonGrosso({
  type,
  theme = ArrowButtonTheme.Primary,
  disabled = false,
  onPress,
}: Props) {
  const {icon, iconBackground, border} = useStyles(colorsUpdater);
  const [focused, setFocused] = useState(false);
  // Focus takes the place of the theme for the background and the icon only. The border is looked
  // up by theme in both states, so a focused Primary button keeps its Primary border.
  const look = focused ? 'focused' : theme;
  return (
    <FocusParent style={disabled && styles.disabled}>
      <Interactive
        activeOpacity={1}
        disabled={disabled}
        onPress={onPress}
        onFocusStateChanged={setFocused}
        style={[
          styles.button,
          styles[type],
          {backgroundColor: iconBackground[look], borderColor: border[theme]},
        ]}
        testID={`button_arrow_${type}`}
      >
        <Icon
          type={type === ArrowButtonType.Left ? IconType.ArrowLeft : IconType.ArrowRight}
          size={arrowSize}
          color={icon[look]}
        />
      </Interactive>
    </FocusParent>
  );
}
