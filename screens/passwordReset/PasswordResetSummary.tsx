import {useTranslation} from 'react-i18next';
import {TextType} from '@/components/kit/text';
import {WebOnlyRoutes} from '@/components/payments/subscription/addMethod/WebOnlyRoutes';
import {verifyEmailFailureSvg, verifyEmailSuccessSvg} from '@/components/verifyEmail/illustrations';
import {ResultIllustration} from '@/components/verifyEmail/ResultIllustration';
import {ErrorType, type Error} from '@/foundation/core/errors';
import {isMobile, isMobileBrowser} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {PageButton} from './PageButton';
import {PageText} from './PageText';
import {useRouteRedirection} from './useRouteRedirection';

export interface PasswordResetOutcome {
  success: boolean;
  error?: Error | undefined;
}

function getTextGroup({success, error}: PasswordResetOutcome): string {
  if (success) return isMobile ? 'proceedInApp' : 'resetSuccess';
  return error?.type === ErrorType.HttpUnauthorized ? 'errors.token.expired' : 'errors.token.invalid';
}

export function PasswordResetSummary(outcome: PasswordResetOutcome) {
  const {t} = useTranslation();
  const redirect = useRouteRedirection();
  const {success} = outcome;
  // Only the login area has the screen that asks for a new link.
  const offersNewLink = !success && !mw.bo.isLoggedIn;
  const texts = `resetPassword.${getTextGroup(outcome)}`;
  return (
    <>
      <ResultIllustration svg={success ? verifyEmailSuccessSvg : verifyEmailFailureSvg} />
      <PageText testID="status_title" textType={TextType.ResetPasswordStatusTitle}>
        {t(`${texts}.title`)}
      </PageText>
      <PageText testID="status_message" textType={TextType.ResetPasswordStatusMessage}>
        {t(`${texts}.message`)}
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
    </>
  );
}
