/*
 * Asks for the current profile's PIN before a subscription action goes ahead. The typed PIN is
 * kept in local state, confirming sends it to checkPin, and success calls onSuccess while a
 * failure is translated and shown under the field. The popup does not close itself: the caller
 * decides what to render after onSuccess or onClose.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {FocusableTextInput} from '@/components/kit/inputs';
import {popupDefaultActions} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {commonPopupWidth} from '@/components/payments/shared/commonPopup';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {errorTextColor, PaymentText} from '@/components/payments/shared/PaymentText';
import {SubscriptionPopup} from '@/components/payments/shared/SubscriptionPopup';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {describeError} from '@/mw/payment/describeError';

const TAG = 'SubscriptionPinPopup';
const {icon, margins} = dimensions;

/**
 * The row for the failure has a minimum height of one small icon, so space is kept for it while
 * there is no message.
 */
const stylesUpdater = new StylesUpdater(({subscriptionPopup}) =>
  createStyles({
    content: {alignItems: 'center', gap: margins.large, marginVertical: margins.medium},
    separator: {alignSelf: 'stretch', height: 1, backgroundColor: subscriptionPopup.separator},
    field: {width: isBigScreen ? 300 : 200},
    wrong: {flexDirection: 'row', alignItems: 'center', gap: margins.small, minHeight: icon.xsmall},
  }),
);

/** Only the back office knows whether a PIN is wrong. */
function getPinFailureKey(error: unknown): string {
  // Error here is the app's own imported class, not the global one. Anything else that is thrown
  // has no type to read and ends as the unexpected error text.
  const type = error instanceof Error ? error.type : undefined;
  if (type === ErrorType.IncorrectPin) return 'subscription.pinPopup.wrongPin';
  return type === ErrorType.NetworkNoConnection
    ? 'common.noInternetConnectionMessage'
    : 'common.unexpectedError';
}

interface Props {
  visible: boolean;
  /** Above the field. */
  title: string;
  /**
   * What the confirmation will do, shown at the top of the popup, above the title.
   */
  description: string;
  /**
   * Shown in bold below the description; undefined and '' both leave it out.
   */
  warningDescription?: string | undefined;
  /**
   * Called after the PIN has been accepted, never on a mere press of the confirm button.
   */
  onSuccess: () => void;
  onClose: () => void;
}

/** Says what is about to happen and asks for the PIN of the profile. */
export function SubscriptionPinPopup({
  visible,
  title,
  description,
  warningDescription,
  onSuccess,
  onClose,
}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const safeAwait = useSafeAwait();
  const [pin, setPin] = useState('');
  // Holds the translated message itself, and '' means that there is nothing to show.
  const [failure, setFailure] = useState('');

  const [validate] = useSingleFlight(async () => {
    const profile = mw.customer.currentProfile;
    // Without a current profile there is nothing to check the PIN against, so the action is not
    // allowed to proceed.
    if (!profile) return Log.error(TAG, 'validate: currentProfile is not defined');
    try {
      await safeAwait(profile.checkPin(pin));
    } catch (error) {
      Log.info(TAG, 'validate: profile pin validation failed:', describeError(error));
      // Returning from the catch block is what keeps onSuccess from running after a rejected PIN.
      return setFailure(t(getPinFailureKey(error)));
    }
    Log.debug(TAG, 'validate: profile pin validated');
    // Called outside the try block, so an error raised by the caller's action is not reported to
    // the user as a PIN failure.
    return onSuccess();
  });

  // The PIN field takes at most four characters. Any edit clears the last failure, so an old
  // message does not stand beside a newly typed PIN.
  return (
    <SubscriptionPopup
      visible={visible}
      width={commonPopupWidth}
      actions={popupDefaultActions}
      positiveLabel={t('common.confirm')}
      onPositive={validate}
      onNegative={onClose}
      onModalClose={onClose}
    >
      <View style={styles.content}>
        <PaymentText centered textType={TextType.Subhead}>
          {description}
        </PaymentText>
        {warningDescription ? (
          <PaymentText centered textType={TextType.CalloutBold}>
            {warningDescription}
          </PaymentText>
        ) : null}
        <View style={styles.separator} />
        <PaymentText centered textType={TextType.SubheadBold}>
          {title}
        </PaymentText>
        <View style={styles.field}>
          <FocusableTextInput
            {...(isBigScreen ? {fakeSecureTextEntry: true} : {secureTextEntry: true})}
            maxLength={4}
            textAlign="center"
            inputProps={{keyboardType: 'number-pad'}}
            onChangeText={text => {
              // The whole text replaces the state on each change, so validate sends what was typed
              // last.
              setPin(text);
              setFailure('');
            }}
            onInput={() => setFailure('')}
            testID="input_pin"
          />
        </View>
        <View style={styles.wrong}>
          {failure !== '' && isBigScreen && (
            <Icon type={IconType.Warning} size={icon.xsmall} color={errorTextColor} />
          )}
          {failure !== '' && (
            <PaymentText error textType={TextType.Callout}>
              {failure}
            </PaymentText>
          )}
        </View>
      </View>
    </SubscriptionPopup>
  );
}
