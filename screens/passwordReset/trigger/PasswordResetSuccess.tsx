/*
 * Confirms that a reset link was sent, offers the way to the login and, below a fainter prompt, a
 * way to have the link sent again. It keeps no state: the name is passed through to the resending
 * part, which does its own request and waiting.
 */
import {useTranslation} from 'react-i18next';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {PageButton} from '../PageButton';
import {PageText} from '../PageText';
import {ResendLinkAction} from './ResendLinkAction';

/**
 * Overrides the vertical margin of PageText, so that the prompt stands apart from the login button
 * but close to the resend button below.
 */
const styles = createStyles({prompt: {marginTop: dimensions.margins.xxxLarge, marginBottom: 0}});

export function PasswordResetSuccess({
  emailOrUsername,
  onLogin,
}: {
  emailOrUsername: string;
  onLogin: () => void;
}) {
  const {t} = useTranslation();
  return (
    <>
      <PageText textType={TextType.ResetPasswordTriggerSuccessTitle}>
        {t('resetPassword.linkSentTitle')}
      </PageText>
      <PageText textType={TextType.ResetPasswordTriggerSuccessMessage}>
        {t('resetPassword.linkSentMessage')}
      </PageText>
      <PageButton positive label="common.login" hasTvPreferredFocus onPress={onLogin} />
      <PageText textType={TextType.ResetPasswordTriggerRetryMessage} faded style={styles.prompt}>
        {t('resetPassword.linkResendPrompt')}
      </PageText>
      <ResendLinkAction emailOrUsername={emailOrUsername} />
    </>
  );
}
