/*
 * Opens a popup with one section of payment methods from a button; the section and its options
 * come from usePaymentMethodSelector.
 */
import {useState} from 'react';
import {usePaymentMethodSelector} from '@/components/developer/usePaymentMethodSelector';
import {SelectionPopup} from '@/components/kit/selectors';
import {FormButton} from '@/components/payments/shared/FormButton';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/** For developers, and so not translated. */
export default function SettingsPaymentMethodSelector() {
  const [visible, setVisible] = useState(false);
  const close = () => setVisible(false);
  // The hook and the popup are given the same close, so both ways of closing end in the same
  // state.
  const section = usePaymentMethodSelector(close);
  // With one option or none there is nothing to switch, so the button needs at least two. The
  // hooks above must run before this return.
  if (section.options.length <= 1) return null;
  return (
    <>
      <FormButton
        testID="button_payment_method_selection"
        text="Payment methods"
        onPress={() => setVisible(true)}
      />
      <SelectionPopup
        visible={visible}
        title="Change payment method"
        sections={[section]}
        buttonWidth={isBigScreen ? dimensions.popup.button.language.minWidth : undefined}
        onClose={close}
      />
    </>
  );
}
