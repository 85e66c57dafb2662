/*
 * Shows a popup with a centred message whose buttons depend on what the caller passes. A button
 * needs both its label and its handler, and the resulting list of actions goes to Popup beside the
 * title, labels and handlers. The message is taken out of these props and drawn as the popup's
 * child.
 */
import {Popup, PopupAction} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    message: {color: popup.text, textAlign: 'center', marginBottom: dimensions.margins.xxLarge},
    menu: {justifyContent: 'center'},
    /** As wide as its text. */
    button: isBigScreen ? {minWidth: 0} : {},
  }),
);

interface PinResetPopupProps {
  title: string;
  message: string;
  negativeLabel?: string | undefined;
  onNegative?: (() => void) | undefined;
  positiveLabel?: string | undefined;
  onPositive?: (() => void) | undefined;
  /** Closed without a choice. */
  onModalClose: () => void;
}

export function PinResetPopup({message, ...props}: PinResetPopupProps) {
  const styles = useStyles(stylesUpdater);
  // A label without a handler gives no button, nor does an empty label. A caller that passes just
  // positiveLabel and onPositive gets the one action POSITIVE.
  const actions = [
    ...(props.negativeLabel && props.onNegative ? [PopupAction.NEGATIVE] : []),
    ...(props.positiveLabel && props.onPositive ? [PopupAction.POSITIVE] : []),
  ];
  return (
    <Popup
      {...props}
      visible
      menuHasPreferredFocus
      actions={actions}
      menuStyle={styles.menu}
      menuButtonStyle={styles.button}
    >
      <ZelvoText textType={TextType.DialogMessage} style={styles.message} testID="popup_message">
        {message}
      </ZelvoText>
    </Popup>
  );
}
PinResetPopup.displayName = 'PinResetPopup';
