/*
 * Shows the password form until it reports an end, then the summary of that end in the same frame.
 * The outcome is the only state, and its fields become the summary's props.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {defaultStyles} from '@/components/kit/styling';
import {useLinkedScreenExits} from '@/components/login/navigation/useLinkedScreenExits';
import {useLoginAreaBackPressCapture} from '@/components/login/navigation/useLoginAreaBackPressCapture';
import {AppBackground} from '@/components/screen/AppBackground';
import {getHashQueryParams} from '@/foundation/core/urls';
import {passwordResetToken} from '@/screens/links/passwordResetToken';
import {PasswordForm} from './PasswordForm';
import {PasswordPage} from './PasswordPage';
import {PasswordResetSummary, type PasswordResetOutcome} from './PasswordResetSummary';

/** Where the link of a password reset leads. */
export function PasswordResetScreen() {
  // Undefined as long as the form is in use. Nothing sets it back, so a finished form does not
  // return while the screen stays mounted.
  const [outcome, setOutcome] = useState<PasswordResetOutcome | undefined>(undefined);
  useLoginAreaBackPressCapture(useLinkedScreenExits().onBackPress);
  // The form calls getToken when it submits. The stored token goes first, and the one in the
  // address's hash is used only where the stored one is null or undefined.
  return (
    <View testID="screen_password_reset" style={defaultStyles.flex1}>
      <AppBackground />
      <PasswordPage>
        {outcome ? (
          <PasswordResetSummary {...outcome} />
        ) : (
          <PasswordForm
            getToken={() => passwordResetToken.get() ?? getHashQueryParams().token}
            onSuccess={() => setOutcome({success: true})}
            onFail={error => setOutcome({success: false, error})}
          />
        )}
      </PasswordPage>
    </View>
  );
}

export default PasswordResetScreen;
