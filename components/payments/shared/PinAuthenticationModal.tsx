import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {PinKeyboard} from '@/components/kit/parentalControl/PinKeyboard';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {PurchaseAuthorizationMethod} from '@/foundation/domain';
import {useSafeAwait} from '@/foundation/hooks';
import {unknownToMWError} from '@/mw/model/commerce/transactionErrors';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';
import {useSingleFlight} from './hooks/useSingleFlight';

const TAG = 'PinAuthenticationModal';

async function checkPin(pin: string): Promise<unknown> {
  const method = mw.configuration.purchaseAuthorizationMethod;
  if (method === PurchaseAuthorizationMethod.PurchasePin) return mw.customer.checkPurchasePin(pin);
  if (method !== PurchaseAuthorizationMethod.MasterPin)
    throw new Error(ErrorType.NotSupported, `Unsupported purchase authorization method: ${method}`);
  const {mainProfile} = mw.customer;
  if (!mainProfile) throw new Error(ErrorType.UnknownError, 'Main profile not found');
  return mainProfile.checkPin(pin);
}

interface Props {
  visible: boolean;
  onSuccess: (pin: string) => void;
  onClose: () => void;
  /** Hears of every failed check. */
  onError?: ((error: Error) => void) | undefined;
}

function PinRequest({onSuccess, onClose, onError}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  const [wasWrong, setWrong] = useState(false);

  const explain = (mwError: Error) => {
    if (mwError.type === ErrorType.IncorrectPin) return setWrong(true);
    if (mwError.type === ErrorType.NetworkNoConnection) {
      Log.info(TAG, 'Unable to validate pin due to lack of network connection');
      return showError({mwError});
    }
    Log.error(TAG, 'Error validating purchase pin', describeError(mwError));
    return showError({mwError, message: t('common.unexpectedError')});
  };
  const [submit] = useSingleFlight(async (pin: string) => {
    try {
      await safeAwait(checkPin(pin));
    } catch (failure) {
      const mwError = unknownToMWError(failure);
      explain(mwError);
      return onError?.(mwError);
    }
    setWrong(false);
    return onSuccess(pin);
  });

  if (error) {
    const close = () => {
      onCloseErrorPopup();
      if (error.mwError?.type === ErrorType.NetworkNoConnection) onClose();
    };
    return <ErrorPopup error={error} onClose={close} />;
  }
  return (
    <PinKeyboard
      visible
      title={t(wasWrong ? 'purchase.wrongPin' : 'purchase.title')}
      onClose={onClose}
      onSubmit={pin => void submit(pin)}
    />
  );
}

/** Asks for the PIN that allows a purchase. A check that ends after it was hidden allows nothing. */
export const PinAuthenticationModal = (props: Props) => props.visible && <PinRequest {...props} />;
