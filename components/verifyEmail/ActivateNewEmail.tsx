import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {defaultStyles} from '@/components/kit/styling';
import {AppBackground} from '@/components/screen/AppBackground';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {md5} from '@/foundation/core/md5';
import {useAsyncRequest} from '@/foundation/hooks';
import {createLocalSettings} from '@/foundation/storage';
import {isAnswerLost} from '@/mw/bo-proxy/bo/isAnswerLost';
import {Customer} from '@/mw/customer/Customer';
import {VerifyEmailResult} from './VerifyEmailResult';

const texts = 'settings.personalData.emailChange';
const success = `${texts}.success`;

// A token works once, and the screen is mounted anew whenever the application changes its state.
let lastConfirmation: {token: string | undefined; outcome: Promise<string>} | undefined;
/** The letter may be opened again, and in another tab. */
const memory = createLocalSettings(() => 'emailChange.');
const remember = (what: 'sent' | 'confirmed', mark: string) => memory.set(what, mark).catch(doNothing);

/** Gives the text that tells how it went. */
async function send(token: string | undefined): Promise<string> {
  let isInDoubt = false;
  try {
    if (!token) throw new TypeError('The link has no token');
    const mark = md5(token);
    if ((await memory.get('confirmed')) === mark) return success;
    // Until it is answered: that a token is refused after a lost answer says nothing.
    isInDoubt = (await memory.get('sent')) === mark;
    await remember('sent', mark);
    await Customer.confirmChangeEmail(token);
    await remember('confirmed', mark);
    return success;
  } catch (error) {
    Log.error('ActivateNewEmail', 'Sending request to activate new email failed', error);
    // The link may be tried again.
    lastConfirmation = undefined;
    if (isInDoubt || isAnswerLost(error)) return 'common.unexpectedError';
    await memory.remove('sent');
    return `${texts}.tokenInvalid`;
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
