/*
 * Renders one button whose title and target depend on passwordResetEnabled. With it, the title is
 * a fixed translation and a press opens the reset screen; without it, both the title and the popup
 * behind the button come from help that is loaded asynchronously.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FormButton} from '@/components/payments/shared/FormButton';
import {Log} from '@/foundation/core/log';
import {useAsyncUpdater, useNavigation} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {useLocalized} from '@/i18n';
import {mw} from '@/mw/mw';
import {ForgotCredentialsPopup} from './ForgotCredentialsPopup';
import {loadForgotCredentialsHelp} from './loadForgotCredentialsHelp';

/** Leads to the password reset or, where there is none, to the operator's instructions. */
export function ForgotCredentialsButton({getUsername}: {getUsername: () => string}) {
  const {t} = useTranslation();
  const {toUpperCase, capitalize} = useLocalized();
  const navigation = useNavigation();
  const {passwordResetEnabled} = mw.configuration;
  const [isHelpVisible, setHelpVisible] = useState(false);
  // When the reset is enabled nothing is loaded and help stays undefined; open relies on that to
  // choose between popup and navigation.
  const {state: help} = useAsyncUpdater(
    async () => (passwordResetEnabled ? undefined : loadForgotCredentialsHelp()),
    error => Log.debug('CredentialsScreen', 'No help for forgotten credentials', error),
  );

  const title = passwordResetEnabled ? t('resetPassword.goToResetPassword') : help?.title;
  // No title means no button: that is the case while the help is loading and when the operator has
  // none.
  if (title === undefined) return null;
  // The name is asked for at the press and not passed as a prop, since it sits in the form's ref
  // and typing need not render this button again.
  const open = () => {
    if (help) setHelpVisible(true);
    else navigation?.navigate(AppRoutes.PasswordResetTriggerScreen, {username: getUsername()});
  };
  return (
    <>
      <FormButton
        testID="button_forgot_credentials"
        text={isBigScreen ? toUpperCase(title) : capitalize(title)}
        onPress={open}
      />
      {help && isHelpVisible && <ForgotCredentialsPopup {...help} onClose={() => setHelpVisible(false)} />}
    </>
  );
}
