/*
 * Offers the payment methods in a settings row whose button opens a selection popup. The options
 * come from usePaymentMethodSelector, which also receives the function that closes the popup; only
 * the open state is kept here.
 */
import {useState} from 'react';
import {SelectionPopup} from '@/components/kit/selectors';
import {SettingsClickableOptionContent} from '@/components/settings/SettingsClickableOptionContent';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {usePaymentMethodSelector} from './usePaymentMethodSelector';

const title = 'Change payment method';

export function PaymentMethodSelector() {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  const section = usePaymentMethodSelector(close);
  // With one option or none there is nothing to choose. The return has to stay below the hooks,
  // which must run in every render.
  if (section.options.length <= 1) return null;
  return (
    <>
      <SettingsClickableOptionContent
        title={title}
        buttonLabel="Payment methods"
        onPress={() => setOpen(true)}
      />
      <SelectionPopup
        visible={isOpen}
        title={title}
        sections={[section]}
        onClose={close}
        {...(isBigScreen && {buttonWidth: dimensions.popup.button.language.minWidth})}
      />
    </>
  );
}
