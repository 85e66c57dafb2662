import {useEffect} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {buttonStyle, RegistrationStageResult} from '@/components/form/RegistrationStageResult';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {buttonTextPostProcessor, FormButton} from '@/components/payments/shared/FormButton';
import {Log} from '@/foundation/core/log';
import {useAsyncCallback} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {awaitedActivation} from './awaitedActivation';

const TAG = 'CreateAccountStageResult';
const {icon, margins} = dimensions;

const stylesUpdater = new StylesUpdater(({registration}) =>
  createStyles({
    banner: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      marginVertical: margins.large,
    },
    text: {color: registration.accountActivation.title, marginStart: margins.small, flexShrink: 1},
  }),
);

const texts = {
  awaitsActivation: {message: 'message', button: 'common.login'},
  hasFurtherSteps: {message: 'accountCreated', button: 'common.login'},
  complete: {message: 'startWatchingMessage', button: 'registration.registrationResult.startWatching'},
};

async function resendActivation(username: string | undefined): Promise<void> {
  try {
    if (!username) throw new TypeError('due to empty email or username field');
    await mw.customer.sendAccountActivationNotification(username);
    Log.info(TAG, 'Account activation notification has been sent');
  } catch (error) {
    Log.error(TAG, 'Failed to send account activation notification', error);
    throw error;
  }
}

interface Props {
  hasFurtherSteps: boolean;
  autoActivation: boolean;
  username?: string | undefined;
  onLogin: () => Promise<void>;
}

export function CreateAccountStageResult({hasFurtherSteps, autoActivation, username, onLogin}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const resend = useAsyncCallback(resendActivation);
  const awaited = autoActivation ? undefined : username;
  useEffect(() => (awaited ? awaitedActivation.keep(awaited) : undefined), [awaited]);
  // Who is then asked for a plan cannot start watching.
  const mustSubscribe = hasFurtherSteps || mw.configuration.isCheckSubscriptionStateEnabled;
  const {message, button} =
    texts[autoActivation ? (mustSubscribe ? 'hasFurtherSteps' : 'complete') : 'awaitsActivation'];

  return (
    <RegistrationStageResult
      title={t('registration.registrationResult.success.title')}
      message={t(`registration.registrationResult.success.${message}`)}
      buttonText={t(button, {postProcess: buttonTextPostProcessor})}
      onButtonPress={() => {
        resend.resetState();
        return onLogin();
      }}
      confirmComponent={
        resend.isSuccess && (
          <View style={styles.banner}>
            <Icon type={IconType.Downloaded} size={icon.xsmall} color={styles.text.color} />
            <ZelvoText textType={TextType.AccountRegistrationResend} style={styles.text}>
              {t('registration.accountActivation.success.resend')}
            </ZelvoText>
          </View>
        )
      }
      additionalButton={
        !autoActivation && (
          <FormButton
            text={t('registration.resend', {postProcess: buttonTextPostProcessor})}
            loading={resend.isLoading}
            onPress={() => void resend.callback(username)}
            style={buttonStyle}
          />
        )
      }
    />
  );
}
