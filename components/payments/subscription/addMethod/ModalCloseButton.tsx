/*
 * Draws a round exit button for a popup: a pressable ring in theme colours with an exit icon
 * inside it. `stylesUpdater` takes the colours from the theme, and the caller can only disable the
 * button, adjust its style and handle the press.
 */
import {Interactive, type InteractiveProps} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {IconRound} from '@/components/kit/profiles';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const {icon, margins} = dimensions;

/**
 * One small icon plus one medium margin. It is also the corner radius below, so a new value
 * changes the rounding too.
 */
export const closeButtonSize = icon.small + margins.medium;

/**
 * The border keeps its width of 4 without focus as well, so gaining focus changes only its colour
 * and moves nothing.
 */
const stylesUpdater = new StylesUpdater(({paymentMethodModal: {closeButton}, button}) =>
  createStyles({
    button: {
      ...defaultStyles.noOutline,
      padding: margins.medium,
      borderRadius: closeButtonSize,
      borderWidth: 4,
      borderColor: closeButton.border,
      backgroundColor: closeButton.background,
    },
    focused: {borderColor: button.secondary.background.focused},
    circle: {backgroundColor: closeButton.background},
    icon: closeButton.icon,
  }),
);

/**
 * `style` is taken out of the props so that it is merged after the button's own style and wins
 * over it, instead of replacing it.
 */
export function ModalCloseButton({
  style,
  ...props
}: Pick<InteractiveProps, 'disabled' | 'style' | 'onPress'>) {
  const styles = useStyles(stylesUpdater);
  return (
    <Interactive
      {...props}
      activeOpacity={1}
      style={[styles.button, style]}
      styleFocused={styles.focused}
      testID="button_close"
    >
      <IconRound
        type={IconType.Exit}
        size={icon.small}
        iconContainerRatio={0.8}
        color={styles.icon}
        style={styles.circle}
      />
    </Interactive>
  );
}
