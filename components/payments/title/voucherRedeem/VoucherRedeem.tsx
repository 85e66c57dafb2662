import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ActivityIndicator, View} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {FocusableTextInput} from '@/components/kit/inputs/FocusableTextInput';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {ErrorPopup, Popup, popupNegativeActions, popupReversedActions} from '@/components/kit/popups';
import {logout} from '@/components/kit/profiles/logout';
import {useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {isEvent, isSeries, isTitle} from '@/foundation/domain';
import {useKeyboardHeight, useNavigation} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {
  getErrorCodeMessage,
  getPurchaseErrorMessage,
  getTransactionErrorMessage,
} from '../../shared/texts/paymentErrors';
import {clearVoucherCode} from '../../shared/texts/voucherTexts';
import {AccountNeededPopup} from './AccountNeededPopup';
import {UnlockedRow} from './UnlockedRow';
import {useVoucherRedemption} from './useVoucherRedemption';
import {popupWidth, voucherRedeemStyles as styles, voucherRedeemStylesUpdater} from './voucherRedeemStyles';
import {VoucherState} from './VoucherState';

/** The popup must have given the focus back before another screen takes it. */
const detailsDelay = 100;

/** The keys of each state's texts. */
const wordings = {
  [VoucherState.Redeem]: {
    title: 'redeem',
    subtitle: 'voucherRedemption.subtitles.redeem',
    button: 'activate',
  },
  [VoucherState.Loading]: {title: 'redeem', subtitle: undefined, button: undefined},
  [VoucherState.Activated]: {
    title: 'activated',
    subtitle: 'voucherRedemption.subtitles.activated',
    button: undefined,
  },
  [VoucherState.RedeemError]: {
    title: 'error',
    subtitle: 'voucherRedemption.subtitles.error',
    button: 'tryAgain',
  },
};

/** Takes the code of a voucher and shows what it has unlocked. */
export function VoucherRedeem({onClose}: {onClose: () => void}) {
  const {t} = useTranslation();
  const colors = useStyles(voucherRedeemStylesUpdater);
  const navigation = useNavigation();
  const keyboardHeight = useKeyboardHeight();
  const [code, setCode] = useState('');
  const {redemption, redeem, startOver} = useVoucherRedemption();

  if (redemption.state === VoucherState.ForbiddenTransactionError) {
    const {error} = redemption;
    const isLocation = error.type === ErrorType.TransactionLocationForbidden;
    const shown = {
      mwError: error,
      title: t('voucherRedemption.titles.forbiddenTransactionError'),
      subtitle: getErrorCodeMessage(error, t),
      message: getTransactionErrorMessage(t, error),
      icon: isLocation ? IconType.ErrorGeographic : IconType.ErrorConfiguration,
    };
    return <ErrorPopup error={shown} onClose={onClose} />;
  }
  if (mw.customer.isAnonymous)
    return <AccountNeededPopup onPositive={() => void logout().catch(doNothing)} onClose={onClose} />;

  const open = (media: MediaObject) => {
    onClose();
    if (!isTitle(media) && !isEvent(media) && !isSeries(media)) return;
    setTimeout(
      () => openMediaDetails(navigation, media.id, media.getType(), ContentLocation.VoucherRedemption),
      detailsDelay,
    );
  };

  const {title, subtitle, button} = wordings[redemption.state];
  const error = redemption.state === VoucherState.RedeemError ? redemption.error : undefined;
  const isUnexpected = error && error.type !== ErrorType.HttpUnprocessableEntity;
  return (
    <Popup
      // Anew after the wait, so that the focus starts on the first button again.
      key={button ? 'entry' : 'answer'}
      visible
      menuHasPreferredFocus
      width={popupWidth}
      title={t(`voucherRedemption.titles.${title}`)}
      subtitle={subtitle && (isUnexpected ? getPurchaseErrorMessage(error, t) : t(subtitle))}
      subtitleType={isBigScreen ? TextType.Callout : TextType.OptionsTexts}
      subtitleStyle={colors.subtitle}
      actions={button ? popupReversedActions : popupNegativeActions}
      positiveLabel={button && t(`voucherRedemption.buttons.${button}`)}
      negativeLabel={t('voucherRedemption.buttons.close')}
      menuStyle={[styles.menuStyle, isBigScreen && {marginBottom: keyboardHeight}]}
      menuButtonStyle={styles.menuButtonStyle}
      onPositive={error ? startOver : () => void redeem(code)}
      onNegative={onClose}
      onModalClose={onClose}
    >
      <View style={styles.container}>
        {button && (
          <View style={isPhone ? styles.inputContainerMobile : styles.inputContainer}>
            <FocusableTextInput
              testID="input_voucher_code"
              initialValue={code}
              textAlign="center"
              validationError={error}
              onChangeText={setCode}
              onFocus={startOver}
              onBlurTextProcessor={clearVoucherCode}
            />
          </View>
        )}
        {redemption.state === VoucherState.Loading && (
          <ActivityIndicator size="large" color={colors.subtitle.color} />
        )}
        {redemption.state === VoucherState.Activated && redemption.unlocked && (
          <UnlockedRow {...redemption.unlocked} onPress={open} />
        )}
      </View>
    </Popup>
  );
}
