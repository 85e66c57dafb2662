/*
 * Tells how a password reset has ended and offers the ways on from there. The outcome picks the
 * illustration, the texts and the buttons, and the login state decides whether a new link can be
 * asked for. Presses go through one redirect function, where null stands for the start of the
 * application.
 */
import {useTranslation} from 'react-i18next';
import {TextType} from '@/components/kit/text';
import {WebOnlyRoutes} from '@/components/payments/subscription/addMethod/WebOnlyRoutes';
import {verifyEmailFailureSvg, verifyEmailSuccessSvg} from '@/components/verifyEmail/illustrations';
import {ResultIllustration} from '@/components/verifyEmail/ResultIllustration';
import {ErrorType, type Error} from '@/foundation/core/errors';
import {isMobile, isMobileBrowser} from '@/foundation/platform';
import {isAnswerLost} from '@/mw/bo-proxy/bo/isAnswerLost';
import {mw} from '@/mw/mw';
import {PageButton} from './PageButton';
import {PageText} from './PageText';
import {useRouteRedirection} from './useRouteRedirection';

/**
 * A failure may come without an error, namely when there was no token to send.
 */
export interface PasswordResetOutcome {
  success: boolean;
  error?: Error | undefined;
}

/**
 * Builds the common stem of two translation keys. A failure without an error gives
 * "resetPassword.errors.token.invalid.title" and the matching ".message"; a success on mobile
 * gives "resetPassword.proceedInApp.title".
 */
function getTexts({success, error}: PasswordResetOutcome): {title: string; message: string} {
  // Comes first because a lost answer says nothing about the token, so neither of the token texts
  // would be true.
  if (isAnswerLost(error)) return {title: 'common.error', message: 'common.unexpectedError'};
  const failure =
    error?.type === ErrorType.HttpUnauthorized ? 'errors.token.expired' : 'errors.token.invalid';
  const texts = `resetPassword.${success ? (isMobile ? 'proceedInApp' : 'resetSuccess') : failure}`;
  return {title: `${texts}.title`, message: `${texts}.message`};
}

/**
 * The first button asks for a new link after a failure while logged out, and otherwise continues
 * to the start. After a lost answer a logged-out user gets the login as a second button.
 */
export function PasswordResetSummary(outcome: PasswordResetOutcome) {
  const {t} = useTranslation();
  const redirect = useRouteRedirection();
  const {success} = outcome;
  // Only the login area has the screen that asks for a new link.
  const offersNewLink = !success && !mw.bo.isLoggedIn;
  const {title, message} = getTexts(outcome);
  return (
    <>
      <ResultIllustration svg={success ? verifyEmailSuccessSvg : verifyEmailFailureSvg} />
      <PageText testID="status_title" textType={TextType.ResetPasswordStatusTitle}>
        {t(title)}
      </PageText>
      <PageText testID="status_message" textType={TextType.ResetPasswordStatusMessage}>
        {t(message)}
      </PageText>
      {/* In a phone's browser the page is just closed. */}
      {!(success && isMobileBrowser) && (
        <PageButton
          positive
          label={offersNewLink ? 'resetPassword.resetPassword' : 'common.continue'}
          hasTvPreferredFocus
          onPress={() => redirect(offersNewLink ? WebOnlyRoutes.PasswordResetTrigger : null)}
        />
      )}
      {/* Nobody knows which password holds: the new one may. */}
      {offersNewLink && isAnswerLost(outcome.error) && (
        <PageButton label="common.login" onPress={() => redirect(null)} />
      )}
    </>
  );
}
