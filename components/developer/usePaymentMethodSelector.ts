/*
 * Loads the supported primary payment methods and offers each as a popup option, marking the one
 * in use. Until there is a list to show, the section has no options.
 */
import {useTranslation} from 'react-i18next';
import type {OptionSection} from '@/components/kit/selectors/SelectionPopupProps';
import {Log} from '@/foundation/core/log';
import {useAsyncUpdater} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

const TAG = 'PaymentMethodSelector';

/** The payment methods that a developer can switch between, as the section of a selection popup. */
export function usePaymentMethodSelector(onSelected: () => void): OptionSection {
  const {t} = useTranslation();
  const {state: methods = []} = useAsyncUpdater(
    () => mw.payment.getSupportedPrimaryPaymentMethods(),
    error => Log.error(TAG, 'Failed to get the payment methods', error),
  );
  return {
    options: methods.map(({id}) => ({
      key: id,
      text: t(`payments.method.${id}`),
      selected: id === mw.payment.paymentMethod?.id,
      onPress: () => {
        mw.payment
          .initialize(mw.configuration, id)
          .catch((error: unknown) => Log.error(TAG, 'Failed to change the payment method', error));
        // Called without waiting for the initialization, so the caller is told of the choice even
        // if the switch fails later, which is then only logged.
        onSelected();
      },
    })),
  };
}
