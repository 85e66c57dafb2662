/*
 * Offers the button that starts the account deletion and hosts what follows from it. A press asks
 * for the profile's PIN where one is required, then requests the deletion, and opens the wizard
 * only if that request succeeds. A refused request is turned into popup data, with an extra button
 * if the refusal calls for one.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ZelvoButton} from '@/components/kit/buttons';
import {useUnlockModal} from '@/components/kit/parentalControl/useUnlockModal';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {useStyles} from '@/components/kit/styling';
import {useSingleFlight} from '@/components/payments/shared/hooks/useSingleFlight';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {personalDataStyles} from '../personalDataStyles';
import {AccountDeletionWizard} from './AccountDeletionWizard';
import {mapAccountDeletionErrorToPopupError} from './mapAccountDeletionErrorToPopupError';
import {useAccountDeletionErrorPopupAction} from './useAccountDeletionErrorPopupAction';

export function DeleteAccountButton({email, disabled = false}: {email: string; disabled?: boolean}) {
  const {t} = useTranslation();
  const styles = useStyles(personalDataStyles);
  const safeAwait = useSafeAwait();
  const {authorizeProfile, renderModal} = useUnlockModal();
  const {error, showError, onCloseErrorPopup} = useErrorPopup();
  // Usually an empty object, which leaves the popup's buttons as they are. It is spread after the
  // other props, so what it holds takes precedence.
  const extraAction = useAccountDeletionErrorPopupAction(error?.mwError);
  const [wizardVisible, setWizardVisible] = useState(false);

  const [start] = useSingleFlight(async () => {
    const {mainProfile} = mw.customer;
    try {
      // With no main profile, or one without a PIN, the flow goes straight on to the request.
      if (mainProfile?.isPinRequired) await authorizeProfile(mainProfile);
    } catch (rejection) {
      Log.error('SettingsPersonalData', 'Authorizing profile with pin failed', rejection);
      // A failed or abandoned PIN check ends the flow with a log entry and no popup, and no
      // deletion is requested.
      return;
    }
    // The wizard opens at the code input, so the request has to succeed first.
    await safeAwait(mw.customer.requestAccountDelete()).then(
      () => setWizardVisible(true),
      (failure: unknown) => showError(mapAccountDeletionErrorToPopupError(failure, t)),
    );
  });

  return (
    <>
      <ZelvoButton
        text={t('settings.accountDeletion.deleteAccount')}
        disabled={disabled}
        onPress={() => void start()}
        style={styles.button}
      />
      <ErrorPopup error={error} onClose={onCloseErrorPopup} {...extraAction} />
      {wizardVisible && <AccountDeletionWizard email={email} close={() => setWizardVisible(false)} />}
      {renderModal()}
    </>
  );
}
