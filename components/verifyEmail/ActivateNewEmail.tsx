import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {defaultStyles} from '@/components/kit/styling';
import {AppBackground} from '@/components/screen/AppBackground';
import {Log} from '@/foundation/core/log';
import {useAsyncRequest} from '@/foundation/hooks';
import {isAnswerLost} from '@/mw/bo-proxy/bo/isAnswerLost';
import {Customer} from '@/mw/customer/Customer';
import {VerifyEmailResult} from './VerifyEmailResult';

const texts = 'settings.personalData.emailChange';
const success = `${texts}.success`;

// A token works once, and the screen is mounted anew whenever the application changes its state.
let lastConfirmation: {token: string | undefined; outcome: Promise<string>} | undefined;
/** Its answer was lost: that it is refused afterwards says nothing. */
let tokenInDoubt: string | undefined;

/** Gives the text that tells how it went. */
async function send(token: string | undefined): Promise<string> {
  try {
    if (!token) throw new TypeError('The link has no token');
    await Customer.confirmChangeEmail(token);
    return success;
  } catch (error) {
    Log.error('ActivateNewEmail', 'Sending request to activate new email failed', error);
    // The link may be tried again.
    lastConfirmation = undefined;
    if (isAnswerLost(error)) tokenInDoubt = token;
    return token && token === tokenInDoubt ? 'common.unexpectedError' : `${texts}.tokenInvalid`;
  }
}

function confirmOnce(token: string | undefined): Promise<string> {
  if (!lastConfirmation || lastConfirmation.token !== token) lastConfirmation = {token, outcome: send(token)};
  return lastConfirmation.outcome;
}

/** Confirms a changed e-mail address with the token of its letter. */
export function ActivateNewEmail({
  token,
  onClosePopup,
}: {
  token: string | undefined;
  onClosePopup: () => void;
}) {
  const {t} = useTranslation();
  const {isLoading, data: outcome = ''} = useAsyncRequest(() => confirmOnce(token), [token]);
  const isConfirmed = outcome === success;
  return (
    <View testID="screen_activate_new_email" style={defaultStyles.view}>
      <AppBackground />
      {isLoading ? (
        <FullscreenActivityIndicator visible />
      ) : (
        <VerifyEmailResult
          success={isConfirmed}
          title={t(isConfirmed ? `${texts}.successTitle` : 'common.error')}
          subtitle={t(outcome)}
          buttonText={t(isConfirmed ? 'common.continue' : 'common.close')}
          onClosePopup={onClosePopup}
        />
      )}
    </View>
  );
}
