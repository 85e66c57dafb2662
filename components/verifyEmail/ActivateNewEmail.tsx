import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {defaultStyles} from '@/components/kit/styling';
import {AppBackground} from '@/components/screen/AppBackground';
import {Log} from '@/foundation/core/log';
import {useAsyncRequest} from '@/foundation/hooks';
import {Customer} from '@/mw/customer/Customer';
import {VerifyEmailResult} from './VerifyEmailResult';

const texts = 'settings.personalData.emailChange';

// A token works once, and the screen is mounted anew whenever the application changes its state.
let lastConfirmation: {token: string | undefined; succeeded: Promise<boolean>} | undefined;

async function send(token: string | undefined): Promise<boolean> {
  try {
    if (!token) throw new TypeError('The link has no token');
    await Customer.confirmChangeEmail(token);
    return true;
  } catch (error) {
    Log.error('ActivateNewEmail', 'Sending request to activate new email failed', error);
    // The link may be tried again.
    lastConfirmation = undefined;
    return false;
  }
}

function confirmOnce(token: string | undefined): Promise<boolean> {
  if (!lastConfirmation || lastConfirmation.token !== token)
    lastConfirmation = {token, succeeded: send(token)};
  return lastConfirmation.succeeded;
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
  const {isLoading, data: success = false} = useAsyncRequest(() => confirmOnce(token), [token]);
  return (
    <View testID="screen_activate_new_email" style={defaultStyles.view}>
      <AppBackground />
      {isLoading ? (
        <FullscreenActivityIndicator visible />
      ) : (
        <VerifyEmailResult
          success={success}
          title={t(success ? `${texts}.successTitle` : 'common.error')}
          subtitle={t(`${texts}.${success ? 'success' : 'tokenInvalid'}`)}
          buttonText={t(success ? 'common.continue' : 'common.close')}
          onClosePopup={onClosePopup}
        />
      )}
    </View>
  );
}
