/*
 * Hosts the credentials form and decides what takes its place or stands over it. The login attempt
 * is made here and not in the form, because a spinner replaces the form while the back office
 * changes, and because the offline popup retries or gives up the same attempt. Closing that popup
 * sets wasOffline, which lets the form offer another back office; once a change is under way the
 * flag is cleared.
 */
import {useContext, useState} from 'react';
import {AppContext} from '@/components/app/AppContext';
import {MobileBackButtonManager} from '@/components/header/MobileBackButtonManager';
import {loadDialog} from '@/components/kit/conditional/loadDialog';
import {useSTBMenu} from '@/components/kit/contexts';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {defaultStyles} from '@/components/kit/styling';
import {Spinner} from '@/components/login/Spinner';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useIsScreenFocused, useLazyEffect, useNavigation} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {firstScreenCommonProps} from '../firstScreenCommonProps';
import {LoginTestIDs} from '../LoginTestIDs';
import {useIsChangingBackOffice} from '../useIsChangingBackOffice';
import {CredentialsForm} from './CredentialsForm';
import {isOfflineError} from './loginErrors';
import {OfflinePopup} from './OfflinePopup';
import {useLoginAttempt} from './useLoginAttempt';

const AppErrorPopups = loadDialog(async () => (await import('../errors/AppErrorPopups')).AppErrorPopups);

/** Signing in with a name and a password, and the ways around it. */
export function CredentialsScreen() {
  const {errorVisible} = useContext(AppContext);
  const navigation = useNavigation();
  const {isScreenFocused} = useIsScreenFocused();
  const attempt = useLoginAttempt();
  const isChangingBackOffice = useIsChangingBackOffice();
  const [onReady, focusForm] = useFocusParent();
  const [wasOffline, setWasOffline] = useState(false);
  // State is set during rendering here, and React then renders again at once. The test of
  // wasOffline is what ends this: the second pass finds it false and sets nothing.
  if (isChangingBackOffice && wasOffline) setWasOffline(false);

  useSTBMenu(() => focusForm());
  useLazyEffect(() => {
    if (isMobile && isScreenFocused) MobileBackButtonManager.show();
  });

  // Reached by cancelling or dismissing the popup, not by trying again, so the offer of another
  // back office appears only to those who stopped retrying.
  const closeOfflinePopup = () => {
    focusForm();
    setWasOffline(true);
    // This is what takes the popup away: it is rendered only while the attempt's error is an
    // offline one, and giving up dismisses that error.
    attempt.giveUp();
  };

  // One value governs both leaving by the back key and the header with its back button, so the
  // button is not offered when there is nothing to return to. Without a navigation object it is
  // false.
  const canGoBack = navigation?.canGoBack() ?? false;
  return (
    <ZelvoScreen
      {...firstScreenCommonProps}
      testID="screen_credentials"
      showLiveChat
      popStackOnBack={canGoBack}
      showBigScreenHeader={canGoBack}
      bigScreenHeaderProps={{
        showBackButton: true,
        focusBackButtonOnAppear: false,
        onBackButtonPress: () => navigation?.goBack(),
      }}
    >
      <LoginTestIDs modal="modal_backoffice_selection">
        <FocusParent
          enterStrategy="byPriority"
          focusPriority={1}
          onReady={onReady}
          style={defaultStyles.flex1}
        >
          {isChangingBackOffice ? (
            <Spinner />
          ) : (
            <CredentialsForm
              attempt={attempt}
              offersBackOfficeChange={wasOffline && mw.configuration.enabledBOSelection}
            />
          )}
        </FocusParent>
        {isOfflineError(attempt.error) && (
          <OfflinePopup onTryAgain={attempt.retry} onClose={closeOfflinePopup} />
        )}
        {isChangingBackOffice && errorVisible && <AppErrorPopups />}
      </LoginTestIDs>
    </ZelvoScreen>
  );
}

export default CredentialsScreen;
