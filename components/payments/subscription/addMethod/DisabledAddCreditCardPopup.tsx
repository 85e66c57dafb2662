import {PaymentMethodAddingNotAllowedPopup} from './PaymentMethodAddingNotAllowedPopup';

/** Stands in for the card forms wherever none can be shown. */
export const DisabledAddCreditCardPopup = ({visible, onCancel}: {visible: boolean; onCancel: () => void}) => (
  <PaymentMethodAddingNotAllowedPopup visible={visible} onClose={onCancel} />
);
