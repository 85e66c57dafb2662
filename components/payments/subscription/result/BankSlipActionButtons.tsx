/*
 * Stacks the buttons for a bank slip that awaits payment: copy its number, print it, go back, sign
 * out, close. The platform decides about the first two, since both act through the browser page,
 * and the caller's props decide about the others. It keeps no state; the copy button looks after
 * its own.
 */
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {logout} from '@/components/kit/profiles';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {isAnyBrowser, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {BankSlipInfo} from '@/mw/model/commerce/paymentSlips';
import {browserPage} from '@/platform/payments/browserPage';
import {FormButton} from '../../shared/FormButton';
import {BankSlipNumberButton} from './BankSlipNumberButton';

/**
 * Phones get buttons as wide as the container, other devices the fixed width of the login inputs.
 */
const styles = createStyles({
  buttons: {alignItems: 'center', alignSelf: 'stretch'},
  button: {width: isPhone ? '100%' : dimensions.inputs.width.login},
});

interface Props {
  bankSlipInfo: BankSlipInfo;
  /**
   * Without this callback there is no back button, whatever label is given.
   */
  onBack?: (() => void) | undefined;
  /**
   * When left out, the button carries the text for cancelling.
   */
  backButtonLabel?: string | undefined;
  logoutAllowed: boolean;
  /**
   * Decides alone whether the close button appears; onClose merely supplies what it does.
   */
  closeAllowed?: boolean | undefined;
  onClose?: (() => void) | undefined;
  /**
   * Applied after the component's own container style, so it wins where both set the same
   * property.
   */
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * The press handler does not wait for this promise, so a failed logout is caught and logged here
 * instead of ending as an unhandled rejection.
 */
const signOut = () =>
  logout().catch((error: unknown) => Log.error('BankSlipActionButtons', 'Error signing out', error));

/** What can be done with a bank slip that is still to be paid. */
export function BankSlipActionButtons({
  bankSlipInfo,
  onBack,
  backButtonLabel,
  logoutAllowed,
  closeAllowed,
  onClose,
  containerStyle,
}: Props) {
  const {t} = useTranslation();
  // The browser check comes before hasClipboard, so the page is not asked about a clipboard on
  // other platforms.
  return (
    <FocusParent style={[styles.buttons, containerStyle]}>
      {isAnyBrowser && browserPage.hasClipboard() && (
        <BankSlipNumberButton
          bankSlipNumber={bankSlipInfo.reference}
          iconType={IconType.Copy}
          style={styles.button}
          testID="button_bank_slip_copy"
        />
      )}
      {isAnyBrowser && (
        <FormButton
          positive
          hasTvPreferredFocus
          text={t('payments.bankSlip.actions.print')}
          onPress={() => browserPage.openWindow(bankSlipInfo.downloadUrl)}
          style={styles.button}
          testID="button_bank_slip_print"
        />
      )}
      {onBack && (
        <FormButton
          text={backButtonLabel ?? t('payments.bankSlip.actions.cancel')}
          onPress={onBack}
          style={styles.button}
          testID="button_bank_slip_cancel"
        />
      )}
      {logoutAllowed && (
        <FormButton
          text={t('payments.bankSlip.actions.logout')}
          onPress={signOut}
          style={styles.button}
          testID="button_bank_slip_logout"
        />
      )}
      {closeAllowed && (
        <FormButton
          text={t('common.close')}
          onPress={onClose}
          style={styles.button}
          testID="button_bank_slip_close"
        />
      )}
    </FocusParent>
  );
}
