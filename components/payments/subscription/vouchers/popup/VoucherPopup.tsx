/*
 * Takes a voucher code through two modes with one button: Redeem checks it and shows its effect,
 * Activate spends it. The typed text, mode and error live here, while the voucher lives with the
 * owner and returns as a prop. Changing the code undoes the check, so only a code whose effect was
 * shown can be activated. `goOn` runs the step for the current mode and handles the failures of
 * both.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {popupReversedActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {describeVoucherError} from '@/mw/payment/describeError';
import {unknownToError} from '@/mw/payment/unknownToError';
import {useSingleFlight} from '../../../shared/hooks/useSingleFlight';
import {PaymentText} from '../../../shared/PaymentText';
import {SubscriptionPopup} from '../../../shared/SubscriptionPopup';
import {clearVoucherCode} from '../../../shared/texts/voucherTexts';
import {VoucherDescription} from '../VoucherDescription';
import {VoucherPopupField} from './VoucherPopupField';

const TAG = 'VoucherPopup';
const {margins, payments} = dimensions;

const styles = createStyles({content: {gap: margins.medium, marginVertical: margins.large}});

export enum VoucherPopupMode {
  Redeem,
  Activate,
}

interface Props<Voucher> {
  voucher: Voucher | undefined;
  additionalMessage?: string | undefined;
  /**
   * Called with the voucher after a successful check, and with `undefined` when the code changes
   * or a check fails.
   */
  onVoucherChange: (voucher: Voucher | undefined) => void;
  /**
   * Should only look the code up and reject if it can't be used; spending it is left to
   * `onActivateVoucher`.
   */
  onApplyVoucher: (code: string) => Promise<Voucher>;
  /** The owner closes the popup after it. */
  onActivateVoucher: (code: string) => Promise<unknown>;
  onClose: () => void;
}

/** First shows what a code will do, then activates it. */
export function VoucherPopup<
  Voucher extends ProductVoucherInfo & {currentSubscriptionEndDate?: Date | undefined},
>(props: Props<Voucher>) {
  const {voucher, additionalMessage, onVoucherChange, onClose} = props;
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [mode, setMode] = useState(VoucherPopupMode.Redeem);
  const [text, setText] = useState('');
  const [error, setError] = useState<globalThis.Error>();
  // Derived on each render, so the text stays as typed while requests and comparisons use the
  // cleaned code.
  const code = clearVoucherCode(text);
  const isActivating = mode === VoucherPopupMode.Activate;

  // An edit that leaves the cleaned code the same changes just the text. Any other edit drops the
  // voucher, the mode and the error together, since all three belong to the old code.
  const changeCode = (next: string) => {
    setText(next);
    if (clearVoucherCode(next) === code) return;
    onVoucherChange(undefined);
    setMode(VoucherPopupMode.Redeem);
    setError(undefined);
  };
  // The mode changes only after the owner has the voucher. If the check rejects, none of the
  // following lines run and `goOn` deals with the failure.
  const apply = async () => {
    Log.debug(TAG, 'applyVoucher: applying voucher code');
    onVoucherChange(await safeAwait(props.onApplyVoucher(code)));
    Log.debug(TAG, 'applyVoucher: voucher applied');
    setMode(VoucherPopupMode.Activate);
    setError(undefined);
  };
  // Sets no state on success, because by then the owner may have closed the popup.
  const activate = async () => {
    Log.debug(TAG, 'activateVoucher: activating voucher');
    await safeAwait(props.onActivateVoucher(code));
    Log.debug(TAG, 'activateVoucher: voucher activated');
  };
  // The field is disabled while this is busy, so the code can't change between the request and its
  // answer.
  const [goOn, busy] = useSingleFlight(async () => {
    if (!code) return;
    try {
      await (isActivating ? activate() : apply());
    } catch (failure) {
      Log.error(
        TAG,
        isActivating ? 'activateVoucher: error activating voucher' : 'applyVoucher: error applying voucher',
        describeVoucherError(failure),
      );
      // A failed check drops the voucher. A failed activation keeps both voucher and mode, so the
      // description stays and the next press tries the activation again, not the check.
      if (!isActivating) onVoucherChange(undefined);
      setError(unknownToError(failure));
    }
  });

  // Used in Redeem mode only; after a failed activation the button keeps its activation label.
  const applyKey = error ? 'common.tryAgain' : 'payments.vouchers.add';
  // A running activation withholds the modal's close handler, so the popup isn't dismissed before
  // the outcome is known. A check spends nothing and can be left at any time that way.
  return (
    <SubscriptionPopup
      width={isBigScreen ? payments.voucher.popup.width : undefined}
      title={t(isActivating ? 'payments.vouchers.activateCode' : 'payments.vouchers.redeemCode')}
      subtitle={t('payments.vouchers.enterCode')}
      subtitleType={TextType.VoucherPopupSubtitle}
      actions={popupReversedActions}
      positiveLabel={t(isActivating ? 'voucherRedemption.buttons.activate' : applyKey)}
      menuButtonDisabled={[!code || busy, busy]}
      menuButtonLoading={[busy]}
      onPositive={goOn}
      onNegative={onClose}
      onModalClose={busy && isActivating ? undefined : onClose}
    >
      <View style={styles.content}>
        <VoucherPopupField
          voucherCode={text}
          disabled={busy}
          success={voucher !== undefined}
          error={error}
          onVoucherCodeChange={changeCode}
        />
        {!error && additionalMessage ? (
          <PaymentText centered textType={TextType.SubheadBold}>
            {additionalMessage}
          </PaymentText>
        ) : null}
        {voucher && (
          <VoucherDescription
            voucher={voucher.details}
            voucherReference={voucher.reference}
            currentSubscriptionEndDate={voucher.currentSubscriptionEndDate}
          />
        )}
      </View>
    </SubscriptionPopup>
  );
}
