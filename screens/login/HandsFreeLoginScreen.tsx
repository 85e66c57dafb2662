/*
 * Shows what went wrong with a sign-in and offers to try again. The error and its visibility come
 * from AppContext; getAllErrorPopupProps turns the error into the texts and the action of a popup,
 * whose negative button hides it. Hiding keeps the error itself, so the popup can return. An
 * unregistered device also gets the handler that deals with its registration.
 */
import {useContext} from 'react';
import {useTranslation} from 'react-i18next';
import {AppContext} from '@/components/app/AppContext';
import {useSTBMenu} from '@/components/kit/contexts';
import {FocusParent, Interactive} from '@/components/kit/focus';
import {MessagePopup} from '@/components/kit/popups';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {ErrorType} from '@/foundation/core/errors';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {DeviceRegistrationErrorHandler} from './errors/DeviceRegistrationErrorHandler';
import {getAllErrorPopupProps} from './errors/errorPopupProps';
import {firstScreenCommonProps} from './firstScreenCommonProps';
import {LoginTestIDs} from './LoginTestIDs';

const {large, xxxLarge} = dimensions.margins;

/**
 * wholeScreen lets the button that brings the error back fill the area, so that a press need not
 * hit a small target.
 */
const styles = createStyles({
  subtitle: {marginBottom: isMobile ? large : xxxLarge},
  wholeScreen: {...defaultStyles.flex1, ...defaultStyles.noOutline},
});

/** For devices that sign in by themselves: nothing to type, only what went wrong. */
export function HandsFreeLoginScreen() {
  const {t} = useTranslation();
  const {authError, appError, errorVisible, setErrorVisible, forceRelogin, reinitialize, onLoginPressed} =
    useContext(AppContext);
  const menu = useSTBMenu();
  // An error of the sign-in goes before one of the application, and one at a time is shown.
  const error = authError ?? appError;
  // There is no form to go back to: what signs out elsewhere tries again here.
  const logout = () => void onLoginPressed?.();
  // Falsy without an error, after hiding, or when no props are given for the error; the popup is
  // then left out.
  const popup =
    error && errorVisible && getAllErrorPopupProps({t, error, forceRelogin, reinitialize, logout});
  // Changes the visibility alone: the error stays, which is what lets button_show_error appear.
  // The focus goes to the menu, if there is one, since the popup is leaving the screen.
  const hide = () => {
    setErrorVisible(false);
    menu?.focusMenu();
  };

  return (
    <ZelvoScreen {...firstScreenCommonProps} testID="screen_hands_free_login">
      <LoginTestIDs>
        <FocusParent enterStrategy="byPriority" style={defaultStyles.flex1}>
          {popup && (
            <MessagePopup
              visible
              title={popup.error.title}
              subtitle={popup.error.subtitle}
              subtitleStyle={styles.subtitle}
              message={popup.error.message}
              icon={popup.error.icon}
              positiveLabel={popup.buttonLabel}
              onPositive={popup.onClose}
              onNegative={hide}
            />
          )}
          {errorVisible && error?.type === ErrorType.DeviceUnregistered && (
            <DeviceRegistrationErrorHandler error={error} />
          )}
          {/* Without a menu bar nothing else would bring the popup back. */}
          {error && !errorVisible && !menu?.hasBar() && (
            <Interactive
              testID="button_show_error"
              onPress={() => setErrorVisible(true)}
              style={styles.wholeScreen}
            />
          )}
        </FocusParent>
      </LoginTestIDs>
    </ZelvoScreen>
  );
}

export default HandsFreeLoginScreen;
