/*
 * Runs the steps of entering a voucher code: a button opens the field, the code is cleaned and
 * given to the owner, and the outcome is shown beneath. The owner holds the voucher itself, while
 * this component keeps only its type, the typed text and the error text. An applied type turns the
 * field's button from applying to removing, and removal brings back the first button.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import type {VoucherType} from '@/mw/commerce/Voucher';
import {describeVoucherError} from '@/mw/payment/describeError';
import {useSingleFlight} from '../../../shared/hooks/useSingleFlight';
import {clearVoucherCode, getVoucherApplicationErrorMessage} from '../../../shared/texts/voucherTexts';
import {VoucherInputResultDescription} from '../VoucherInputResultDescription';
import {VoucherCodeInput} from './VoucherCodeInput';

const styles = createStyles({button: {width: '100%', alignSelf: 'center'}});

/**
 * Typed by the voucher types, so a new type doesn't compile until it has a message here.
 */
const appliedKeys: Record<`${VoucherType}`, string> = {
  discount: 'payments.vouchers.promoCodeActivated',
  gift: 'payments.vouchers.giftCodeActivated',
};

interface Props {
  /** Rejects with the reason why the code cannot be applied. */
  onApplyVoucher: (code: string) => Promise<`${VoucherType}`>;
  onDeleteVoucher: () => void;
  initialButtonStyle?: StyleProp<ViewStyle>;
}

/** A button that turns into the field for a code. Its owner applies the code. */
export function VoucherCodeEntry({onApplyVoucher, onDeleteVoucher, initialButtonStyle}: Props) {
  const {t} = useTranslation();
  const safeAwait = useSafeAwait();
  const [isOpen, setOpen] = useState(false);
  const [code, setCode] = useState('');
  const [errorText, setErrorText] = useState('');
  const [appliedType, setAppliedType] = useState<`${VoucherType}`>();

  const [apply, loading] = useSingleFlight(async () => {
    // The cleaned code is written back, so the field shows what was sent. A code with nothing left
    // after cleaning ends here, without a call to the owner and without an error.
    const trimmed = clearVoucherCode(code);
    setCode(trimmed);
    if (!trimmed) return;
    try {
      // The type is set only once the owner's promise resolves; a rejection skips both setters and
      // leaves the voucher unapplied, with the reason as the message.
      setAppliedType(await safeAwait(onApplyVoucher(trimmed)));
      setErrorText('');
    } catch (error) {
      Log.error('VoucherInput', 'applyVoucher: error applying voucher', describeVoucherError(error));
      setErrorText(getVoucherApplicationErrorMessage(error, t));
    }
  });
  // Needs no reset of the error text, because the successful apply that made removal possible has
  // emptied it. It's async to fit the promise that `onButtonPress` must return.
  const remove = async () => {
    onDeleteVoucher();
    setCode('');
    setOpen(false);
    setAppliedType(undefined);
  };

  if (!isOpen) {
    return (
      <ZelvoButton
        text={t('payments.vouchers.redeemCode')}
        icon={{type: IconType.VoucherSidebar}}
        isCornerIcon
        loading={loading}
        onPress={() => setOpen(true)}
        style={[styles.button, initialButtonStyle]}
      />
    );
  }
  // An applied voucher's message takes precedence over the error text; with neither, this is empty
  // and no result is drawn.
  const message = appliedType ? t(appliedKeys[appliedType]) : errorText;
  // Closing the dialog keeps the field open while there is a message to read, and otherwise
  // returns to the button. The typed code stays in state either way, so it's there again on
  // reopening.
  return (
    <VoucherCodeInput
      voucherCode={code}
      loading={loading}
      voucherApplied={appliedType !== undefined}
      error={errorText !== ''}
      onChangeVoucherCode={text => {
        // Cleaned codes are compared, so an edit that cleaning undoes keeps the error: it still
        // refers to the same code.
        if (clearVoucherCode(text) !== clearVoucherCode(code)) setErrorText('');
        setCode(text);
      }}
      onButtonPress={appliedType ? remove : apply}
      onClose={() => setOpen(message !== '')}
      resultMessage={
        message !== '' && <VoucherInputResultDescription message={message} error={!appliedType} />
      }
    />
  );
}
