/*
 * Turns one message or a list of them into centred texts inside Popup and works out which buttons
 * go below. The choice of buttons is read from the full props, while Popup gets what is left after
 * this component's own options are taken out.
 */
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {Popup} from './Popup';
import {popupDefaultActions, popupPositiveActions, popupReversedActions} from './PopupAction';
import type {PopupProps} from './PopupProps';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    messages: {alignItems: 'center'},
    message: {color: popup.text, textAlign: 'center', marginBottom: dimensions.margins.medium},
  }),
);

interface Props extends Pick<
  PopupProps,
  | 'visible'
  | 'title'
  | 'subtitle'
  | 'subtitleStyle'
  | 'icon'
  | 'containerStyle'
  | 'onPositive'
  | 'positiveLabel'
  | 'onNegative'
  | 'negativeLabel'
  | 'onClose'
  | 'onModalClose'
> {
  /** Several are numbered. */
  message?: string | readonly string[] | undefined;
  actionsVisible?: boolean | undefined;
  /** The negative button first. */
  reverseActions?: boolean | undefined;
}

function getActions({actionsVisible = true, reverseActions = false, onNegative}: Props) {
  if (!actionsVisible) return [];
  // The onNegative handler alone makes it a question: a negativeLabel without it still yields just
  // the positive button.
  if (!onNegative) return popupPositiveActions;
  return reverseActions ? popupDefaultActions : popupReversedActions;
}

/** A notice or a question. */
export function MessagePopup(props: Props) {
  const {message = '', actionsVisible: _visible, reverseActions: _reverse, ...popupProps} = props;
  const styles = useStyles(stylesUpdater);
  // An omitted message becomes a list of one blank text, which is still drawn; an empty array
  // draws none.
  const messages = typeof message === 'string' ? [message] : message;
  return (
    <Popup {...popupProps} menuHasPreferredFocus actions={getActions(props)}>
      <View style={styles.messages}>
        {messages.map((text, index) => {
          // Counts from 1: ['A', 'B'] reads "1. A" and "2. B" under popup_message_1 and
          // popup_message_2, while ['A'] stays a plain "A".
          const position = index + 1;
          return (
            <ZelvoText
              key={position}
              textType={TextType.DialogMessage}
              style={styles.message}
              testID={`popup_message_${position}`}
            >
              {messages.length > 1 ? `${position}. ${text}` : text}
            </ZelvoText>
          );
        })}
      </View>
    </Popup>
  );
}
MessagePopup.displayName = 'MessagePopup';
