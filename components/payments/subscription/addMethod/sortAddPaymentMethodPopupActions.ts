import {PopupAction} from '@/components/kit/popups';
import {isMobile} from '@/foundation/platform';

/** Takes the positive action first; big screens show it last. */
export function sortAddPaymentMethodPopupActions(list: readonly {action: PopupAction; disabled: boolean}[]) {
  const sorted = isMobile ? list : [...list].reverse();
  return {actions: sorted.map(({action}) => action), disabled: sorted.map(({disabled}) => disabled)};
}

/** The properties of a popup that confirms or cancels a payment step. */
export function getPaymentActions({positiveDisabled = false, negativeDisabled = false} = {}) {
  const {actions, disabled} = sortAddPaymentMethodPopupActions([
    {action: PopupAction.POSITIVE, disabled: positiveDisabled},
    {action: PopupAction.NEGATIVE, disabled: negativeDisabled},
  ]);
  return {actions, menuButtonDisabled: disabled};
}
