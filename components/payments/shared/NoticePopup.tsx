import {popupPositiveActions, type PopupProps} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from './PaymentText';
import {SubscriptionPopup} from './SubscriptionPopup';

const styles = createStyles({message: {marginVertical: dimensions.margins.large}});

interface Props extends Partial<PopupProps> {
  message?: string | undefined;
  messageType?: TextType | undefined;
}

/** A text and, unless told otherwise, the one button "Ok". `onClose` hears of every way out. */
export const NoticePopup = ({message, messageType = TextType.DialogMessage, children, ...props}: Props) => (
  <SubscriptionPopup actions={popupPositiveActions} menuHasPreferredFocus {...props}>
    {message ? (
      <PaymentText centered textType={messageType} style={styles.message} testID="popup_message_1">
        {message}
      </PaymentText>
    ) : null}
    {children}
  </SubscriptionPopup>
);
